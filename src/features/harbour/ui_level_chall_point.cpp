/*
 * Dresses one harbour of the weekly challenge and opens its levels. Picture and name are looked up
 * once at the start, while the lock can be switched at any time by Lock. A press runs OpenSet,
 * which hands each level button its row and then lets SetDownRoles rewrite list_DownPopRoles in
 * RosterState. That list is shared state, so it describes the harbour opened last.
 */
#include "features/harbour/ui_level_chall_point.h"

#include <algorithm>

#include "backend/client/questions.h"
#include "data/state/roster_state.h"
#include "data/tables.h"
#include "engine/base/log.h"
#include "engine/content/description.h"
#include "features/harbour/ui_auto_income.h"
#include "features/roster/ui_ch_head.h"
#include "lobby/lobby_manager.h"
#include "lobby/ui_level_btn_select.h"
#include "rules/challenge.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

/// Whoever is on the team, as that hero's weapon takes population, too; else any of them.
std::string heroOf(int row) {
  // A team entry keeps more than the row, so it is returned whole when one matches; otherwise the
  // bare row serves as text.
  const std::vector<std::string>& team = RosterState::me->inTeamList;
  const auto own = std::ranges::find(team, row, KeyStrings::GetTankLine);
  return own == team.end() ? std::to_string(row) : *own;
}

}  // namespace

BEHAVIOUR(UI_LevelChallPoint) {
  FIELD(_startLevelLine);
  FIELD(_lastLevelLine);
  FIELD(_enemyLine);
  FIELD(_myOpenWeekID);
  FIELD(lockRoles);
  FIELD(myLevels).optional();  // bound by the map
  FIELD(im_enemy);
  FIELD(tx_name);
  FIELD(tx_lv);
  FIELD(lockBox);
  ACTION(OpenSet);
}

void UI_LevelChallPoint::started() {
  const Tables& tables = *Tables::me;
  im_enemy->sprite = Lookups::GetMonsterSprite((*tables.dataEnemyM)[_enemyLine].icon);
  tx_name->text = LG::St((*tables.dataLevelChallengeM)[_startLevelLine].name);
}

void UI_LevelChallPoint::Lock(bool locked) {
  b_lock = locked;
  lockBox->setActive(locked);
  tx_lv->object().setActive(!locked);
}

bool UI_LevelChallPoint::IsOpenToday() {
  return isChallengeDay(gameClock().utcNow());
}

void UI_LevelChallPoint::OpenSet() {
  // b_lock starts as true, so a harbour refuses until Lock(false) has been called, even on a
  // challenge day.
  if (b_lock || !IsOpenToday()) return showRefusal("L_notopentoday");
  UIManager::uiManager->ActiveTrue(UI_AutoIncome::me->allChap);
  UIManager::uiManager->ActiveTrue(myLevels);
  const std::vector<Ref<UI_LevelBtnSelect>> levels = myLevels->allBelow<UI_LevelBtnSelect>();
  // Both ends count: rows 20 to 24 are five levels, enough for five buttons but not for six.
  // Stopping here keeps a button from getting a row beyond the range.
  if (_lastLevelLine - _startLevelLine + 1 < int(levels.size()))
    return log::error("航海挑战的关卡line范围填写有误，区间数少于【已有关卡点数量】");
  LobbyManager::me->SaveLevelButton(object().get<Button>());
  for (int i = 0; i < int(levels.size()); ++i) {
    UI_LevelBtnSelect& level = *levels[std::size_t(i)];
    level._chllLevelLine = _startLevelLine + i;
    // With a start row of 20 the buttons get 20, 21, 22 and the previous rows -1, 20, 21; -1 marks
    // the first, which has none before it.
    level._chllPreviousLevel = i == 0 ? -1 : level._chllLevelLine - 1;
    level.AwakeSet();
  }
  SetDownRoles();
}

void UI_LevelChallPoint::SetDownRoles() {
  OrderedMap<int, int>& dearer = RosterState::me->list_DownPopRoles;
  const UI_AutoIncome& harbour = *UI_AutoIncome::me;
  // Emptied first, so heroes of the harbour opened before don't stay dearer. A row named twice in
  // lockRoles still makes one entry.
  dearer.clear();
  for (const int hero : KeyLists::StringToIntList(lockRoles)) dearer[hero] = kDearerHero;
  harbour.downRoleHeadGrid->setActive(!dearer.empty());
  for (std::size_t i = 0; i < harbour.downRoleHeads.size(); ++i) {
    const Object& slot = *harbour.downRoleHeads[i];
    // Slots beyond the number of heroes are hidden; heroes beyond the number of slots still cost
    // more but aren't shown.
    harbour.downRoleHeads[i]->setActive(i < dearer.size());
    if (i >= dearer.size()) continue;
    const auto& [row, added] = dearer.begin()[std::ptrdiff_t(i)];
    const TankDataClass& hero = (*Tables::me->dataTankM)[row];
    const Ref<Image> head = slot.find("head")->get<Image>();
    head->sprite = Lookups::GetHeroSmallSprite(hero.headCath);
    UIManager::HeroHeadScriptsCanClickDes(head, row, 0);
    slot.find("tx_Cost")->get<Label>()->text = std::to_string(UI_ChHead::PopulationOf(heroOf(row)) + added);
  }
}

}  // namespace game
