// Raising positions, and what the heroes on them cost.
#include "backend/play_fab_manager.h"
#include "data/save_manager.h"
#include "engine/base/palette.h"
#include "features/roster/ui_ch_head_point.h"
#include "features/roster/ui_role_set.h"
#include "features/roster/ui_team_edit.h"
#include "lobby/lobby_manager.h"
#include "lobby/ways_to_grow.h"
#include "rules/general_rows.h"
#include "rules/item_rows.h"
#include "rules/modes.h"
#include "rules/positions.h"
#include "ui/audio_control.h"
#include "ui/box_parts.h"
#include "ui/lg.h"
#include "ui/sounds.h"
#include "ui/ui_get_way.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

/// Why `canBeRaised` says no.
void tellWhyNotRaised(const std::string& hero, int neededExperience) {
  const SaveManager& save = *SaveManager::me;
  UIManager& ui = *UIManager::uiManager;
  if (!save.dic_levelOpen.contains(kClearedToRaise)) {
    return ui.CallPrompt(KeyStrings::ReplaceF1(LG::St("L_team_tongguanf1"), "1-5"), kPlainToast);
  }
  if (owned(kExperience) < neededExperience) {
    UI_GetWay::me->CallSetMe(kExperience);
    return ui.CallPrompt(LG::St("L_noexp"), kPlainToast);
  }
  if ((*save.dataMyM)[kHighestHeroLevel]._count <= float(save.dic_ChKey_Level.at(hero))) {
    return ui.CallPrompt(LG::St("L_team_levelisfull"), kPlainToast);
  }
  ui.CallPrompt(LG::St("L_team_lvbiger20"), kLongToast);
}

}  // namespace

// Raises the selected hero and his position by one level, pays for it and refreshes what shows the
// level. Relies on _needExp and _selectChPoint belonging to selectChKey.
void UI_TeamEdit::LevelUp() {
  SaveManager& save = *SaveManager::me;
  if (!canBeRaised(selectChKey)) return tellWhyNotRaised(selectChKey, _needExp);
  int& heroLevel = save.dic_ChKey_Level.at(selectChKey);
  const int level = heroLevel + 1;
  // Hero and position end on the same number: a hero at 7 sets both to 8.
  heroLevel = save.dic_ChPoint_Level[_selectChPoint] = level;
  CallLevelUpEffect();
  AudioControl::me->GoGUIAudioFormChild(sounds::kRisen);
  // Paid before ResetNeedExp runs below, because that overwrites _needExp with the price of the
  // following level.
  save.SetItemToLocal(kExperience, _needExp, false, false);
  // The head holds its own copy of the level, by which the choice list is sorted.
  chHeadDic.at(selectChKey)->_level = level;
  ResetChPoint(_selectChPoint);
  ResetNeedExp(selectChKey);
  RefereshAverageLevelShow();
  UI_RoleSet::me->ShowHideLevelUpBox(true);
  PlayFabManager::me->AddChkeyLevelToReadyDic(_selectChPoint, level, save._selectTeamID);
}

void UI_TeamEdit::CallLevelUpEffect() {
  // Clears a trigger that may still be pending, so the animation is asked for once.
  needExp->resetTrigger("Awake");
  needExp->setTrigger("Awake");
  ResetAtt(selectChKey);
  // A timer left from the previous raise would otherwise switch the new effects off too early.
  co_callEffect.stop();
  for (const Ref<Object>& effect : efLevelUps) {
    // Off and on again restarts an effect that is still showing.
    effect->setActive(false);
    effect->setActive(true);
  }
  co_callEffect = later(1, [this] {
    for (const Ref<Object>& effect : efLevelUps) effect->setActive(false);
  });
}

void UI_TeamEdit::ResetNeedExp(const std::string& chKey) {
  const int next = SaveManager::me->dic_ChKey_Level.at(chKey) + 1;
  // Both parts are taken for the level to be reached: at level 4 they are asked for 5.
  _needExp = GetBaseExp(next) + GetOneUpExp(next);
  const bool isPayable = SaveManager::me->dic_HaveItems[kExperience] >= _needExp;
  tx_needExp->text = std::to_string(_needExp);
  tx_needExp->color = isPayable ? Color() : Color::hex(palette::kWarning);
  // Experience alone decides the colour of the number, while the button follows canBeRaised. The
  // number can thus look affordable while the button isn't ready.
  if (const Ref<Button> button = tx_needExp->object().getAbove<Button>())
    showReady(button, canBeRaised(chKey));
}

int UI_TeamEdit::AverageChPointLevel() {
  SaveManager& save = *SaveManager::me;
  // Also stores the result in the save, so calling this is more than a query.
  return save._teamLevel = teamLevel(save.dic_ChPoint_Level);
}

void UI_TeamEdit::RefereshAverageLevelShow() {
  tx_averageLevel->text = std::to_string(AverageChPointLevel());
}

void UI_TeamEdit::ResetAllCostShow() {
  int cost = 0;
  // Adds up what the heads currently hold, including costs changed for a level. It has to run
  // again after such a change.
  for (const Ref<UI_ChHead>& head : team->allBelow<UI_ChHead>()) cost += head->_cost;
  tx_allPop->text = std::to_string(cost);
}

void UI_TeamEdit::ResetCost(const std::string& chKey) {
  teamOneCost->text = std::to_string(UI_ChHead::PopulationOf(chKey));
  // Resetting the head here would undo a cost that ChallModeDownCost has set.
  if (LobbyManager::me->b_frmLevelOpenTeamEdit) return;  // the head shows what the level takes
  if (const Ref<UI_ChHead>* const head = chHeadDic.find(chKey)) (*head)->CostReback();
}

void UI_TeamEdit::ResetDesAndCost(const std::string& chKey) {
  ResetCost(chKey);
  ResetNeedExp(chKey);
}

// Applies a change to the heads whose table row is listed in list_DownPopRoles, then renews the
// total. Two heroes of the same row are both changed. Outside a team screen opened from a level,
// or in a mode that leaves costs alone, nothing happens.
template <class Change>
void UI_TeamEdit::forDearerHeroes(const Change& change) {
  SaveManager& save = *SaveManager::me;
  if (!LobbyManager::me->b_frmLevelOpenTeamEdit || !modeRow(save.levelMode).changesCosts) return;
  for (const auto& [hero, head] : chHeadDic) {
    if (const int* const added = save.list_DownPopRoles.find(head->_myDataLine)) change(*head, *added);
  }
  ResetAllCostShow();
}

void UI_TeamEdit::ChallModeDownCost() {
  forDearerHeroes([](UI_ChHead& head, int added) { head.CostToDown(added); });
}

// Has to run while the mode and the flag for the level are still set; otherwise forDearerHeroes
// returns before any cost is put back.
void UI_TeamEdit::ChallModeReBackCost() {
  forDearerHeroes([](UI_ChHead& head, int) { head.CostReback(); });
}

}  // namespace game
