/*
 * Makes one button stand for a level or for the entrance to a mode. AwakeSet decides whether it is
 * open, loads the level's data and then draws the lock, stars and hourly income from both. A press
 * uses that stored result: it refuses a locked level or opens the mode's panel and hands the data
 * on. Story buttons depend on the difficulty and lastKey of UI_Level, which must be set before
 * they are refreshed.
 */
#include "lobby/ui_level_btn_select.h"

#include <algorithm>

#include "battle/field/level_start.h"
#include "data/save_manager.h"
#include "engine/base/palette.h"
#include "features/season/ui_season.h"
#include "lobby/lobby_manager.h"
#include "lobby/modes/ui_chong_tu_pane.h"
#include "lobby/modes/ui_pata_layers.h"
#include "lobby/ui_level.h"
#include "lobby/ui_level_pop.h"
#include "rules/battle_result.h"
#include "rules/drops.h"
#include "rules/loop_layers.h"
#include "rules/modes.h"
#include "rules/rewards.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

constexpr int kStars = 3;
const Color kWon = Color::hex(palette::kGold), kMissed = Color::hex(0x3A4D66);

/// The pop-up that shows the levels of a mode.
Ref<Object> popOf(LevelMode mode) {
  const LobbyManager& lobby = *LobbyManager::me;
  switch (mode) {
    case LevelMode::ChongTu:
      return lobby.lv_chongTuPannel;
    case LevelMode::PaTa:
      return lobby.lv_paTaPannel;
    case LevelMode::XunHuan:
      return lobby.lv_xunHuanPannel;
    case LevelMode::Season:
      return lobby.lv_seasonPannel;
    case LevelMode::JinJi:
      return lobby.lv_jinjiMoWuPannel;
    default:
      return UI_Level::me->pannel_PopLevel;
  }
}

/// Others are places with a look of their own.
bool NotSpecialMode(LevelMode mode) {
  return mode == LevelMode::Normal || mode == LevelMode::TuYang || mode == LevelMode::Challenge;
}

// The challenge has no keys for other difficulties here: what opens or marks a level is its win on
// normal.
std::string challengeID(int row) {
  return "1|" + std::to_string(kChallenge.first + row);
}

std::string levelID(int line) {
  return std::to_string(UI_Level::me->_selectDifficulty) + '|' + std::to_string(line);
}

}  // namespace

BEHAVIOUR(UI_LevelBtnSelect) {
  FIELD(levelMode);
  FIELD(_dataLevelLine);
  // These parts are missing on some buttons, so AwakeSet tests each before use.
  FIELD(tx_lv).optional();
  FIELD(im_lock).optional();
  FIELD(autoItemBox).optional();
  ACTION(DoPointer);
}

void UI_LevelBtnSelect::started() {
  // Those of the story wait for the chapter map, those of the challenge for a harbour
  if (levelMode != LevelMode::Normal && levelMode != LevelMode::Challenge) AwakeSet();
}

void UI_LevelBtnSelect::AwakeSet() {
  // SetMeDetail comes second because it may still close a story level that has no row on this
  // difficulty. For the challenge it also sets _dataLevelLine, which the key below is made from.
  openLevel = ThisCanOpen();
  SetMeDetail();
  if (!NotSpecialMode(levelMode)) return;
  if (tx_lv) tx_lv->setActive(openLevel);
  if (im_lock) im_lock->setActive(!openLevel);
  if (levelMode == LevelMode::TuYang) return;
  const bool isChallenge = levelMode == LevelMode::Challenge;
  const std::string id = isChallenge ? challengeID(_dataLevelLine) : levelID(_dataLevelLine);
  const bool isWon = SaveManager::me->dic_levelOpen.contains(id);
  // Three looks: locked, won, and open but not yet won.
  object().get<Image>()->shape = !openLevel ? "level locked" : isWon ? "level" : "level next";
  if (autoItemBox) ShowAutoItem();
  if (levelMode != LevelMode::Normal) return;
  // Looked up by the level's line and kept afterwards. A level without stones is allowed.
  if (!frontLine) frontLine = world().find("stones_" + std::to_string(_dataLevelLine), true);
  if (frontLine) frontLine->setActive(openLevel);
  ShowStar();
  if (NowLightToThis()) UI_Level::me->CreatLightToMe(*this);
}

bool UI_LevelBtnSelect::NowLightToThis() const {
  // Level 0 has no level before it, and lastKey is empty while nothing is won, so the comparison
  // below could not find it.
  if (_dataLevelLine == 0) return !SaveManager::me->dic_levelOpen.contains(levelID(0));
  return levelID(_dataLevelLine - 1) == UI_Level::me->lastKey;
}

bool UI_LevelBtnSelect::ThisCanOpen() const {
  // Entrances to the other modes have no lock here; what they lead to is decided in SetMeDetail.
  if (!NotSpecialMode(levelMode)) return true;
  if (levelMode == LevelMode::Challenge) return ChallCanOpen();
  // The level before must be won on the same difficulty.
  return _dataLevelLine < 1 || SaveManager::me->dic_levelOpen.contains(levelID(_dataLevelLine - 1));
}

bool UI_LevelBtnSelect::ChallCanOpen() const {
  return _chllPreviousLevel < 0 || SaveManager::me->dic_levelOpen.contains(challengeID(_chllPreviousLevel));
}

// A level that isn't won has 0. Up to kLastEasyLevel a victory on normal counts as three stars
// whatever was saved; otherwise the saved number holds.
int UI_LevelBtnSelect::GetStar(const std::string& levelKey) const {
  const int* const won = SaveManager::me->dic_levelOpen.find(levelKey);
  if (!won) return 0;
  return UI_Level::me->_selectDifficulty == 1 && _dataLevelLine <= kLastEasyLevel ? kStars : *won;
}

void UI_LevelBtnSelect::ShowStar() {
  const std::string levelKey = levelID(_dataLevelLine);
  _haveStar = GetStar(levelKey);
  // Copied once, below this button; later refreshes only recolour it.
  if (!starIcons) starIcons = world().copy(UI_Level::me->pannel_Star, object());
  starIcons->setActive(openLevel && SaveManager::me->dic_levelOpen.contains(levelKey));
  SetStarImage();
}

void UI_LevelBtnSelect::SetStarImage() {
  const bool isNormal = UI_Level::me->_selectDifficulty == 1;
  for (int i = 0; i < kStars; ++i) {
    const Ref<Object> star = starIcons->child(i);
    star->setActive(isNormal || i == 0);  // the other difficulties have one star
    // With two stars, children 0 and 1 are gold and child 2 stays dark.
    star->get<Image>()->tint = i < _haveStar ? kWon : kMissed;
  }
}

// Reads levelData, so SetMeDetail must have run. The children of the box serve as fixed lines:
// with three lines and two hourly rewards, 0 and 1 are filled and 2 is hidden.
void UI_LevelBtnSelect::ShowAutoItem() {
  autoItemBox->setActive(!openLevel);
  const auto& items = *SaveManager::me->dataItemM;
  int shown = 0;
  for (const Reward& reward : rewardsIn(levelData.items)) {
    // Rewards that aren't earned by the hour are skipped, and so are those for which no line is
    // left.
    if (reward.mark != kHourlyIncome || shown == autoItemBox->childCount()) continue;
    const Ref<Object> line = autoItemBox->child(shown++);
    line->find("im_item")->get<Image>()->sprite = items[reward.row].icon;
    line->find("tx_item")->get<Label>()->text =
        KeyStrings::ReplaceF1(LG::St("L_timeonexiaos"), std::to_string(reward.number));
  }
  for (int i = 0; i < autoItemBox->childCount(); ++i) autoItemBox->child(i)->setActive(i < shown);
}

void UI_LevelBtnSelect::SetMeDetail() {
  SaveManager& save = *SaveManager::me;
  if (levelMode != LevelMode::Challenge) save.list_DownPopRoles.clear();  // a harbour names them
  switch (levelMode) {
    case LevelMode::Challenge:
      _dataLevelLine = _chllLevelLine;
      break;
    case LevelMode::ChongTu:
      return;  // the pop-up finds an opponent instead
    case LevelMode::Normal:
      if (const LevelDataClass* row = findStoryLevel(UI_Level::me->_selectDifficulty, _dataLevelLine)) {
        levelData = *row;
      } else {
        // levelData keeps its former content, but DoPointer refuses a closed level and so doesn't
        // pass it on.
        openLevel = false;
      }
      return;
    case LevelMode::PaTa:
      save.GetNextPataLayer();
      // After the top floor there is no next one, so the last row stays: with 50 rows, layer 50
      // becomes 49.
      _dataLevelLine = std::min(save._pataNextLayer, save.dataLevelPataM->Count() - 1);
      break;
    case LevelMode::XunHuan:
      save.GetNextXunHuanLayer();
      _dataLevelLine = save._xunhuanNextLayer;
      // The loop's level is worked out from its layer, so the layer isn't held to the table's end
      // as in the tower.
      levelData = loopLevel(*save.dataLevelXunHuanM, _dataLevelLine);
      return;
    case LevelMode::Season:
      save.GetNextSeasonLayer();
      _dataLevelLine = save._seasonNextLayer;
      break;
    default:
      break;
  }
  const ModeRow& mode = modeRow(levelMode);
  // The mode's row names the member of the save that holds its table and turns the layer or line
  // into a row of it.
  levelData = (*(save.*mode.table))[mode.rowOf(_dataLevelLine)];
}

// The panel's parts decide how it is filled. Clash and season fill themselves and end here; the
// tower first prepares its layers and then goes on to the level pop-up like the rest.
void UI_LevelBtnSelect::DoPointer() {
  if (!openLevel) return UIManager::uiManager->CallPrompt(LG::St("L_gknotopen"), kPlainToast);
  const Ref<Object> panel = popOf(levelMode);
  LobbyManager::me->SetBattleMode(modeRow(levelMode).layout);
  UIManager::uiManager->SetOpenPannel_LastSibling(panel);
  LobbyManager::me->SaveLevelButton(object().get<Button>());
  if (const Ref<UI_ChongTuPane> clash = panel->get<UI_ChongTuPane>()) return clash->GetSetChongTuData();
  if (const Ref<UI_Season> season = panel->get<UI_Season>()) return season->OpenSet();
  if (const Ref<UI_PataLayers> layers = panel->get<UI_PataLayers>()) layers->AwakeSetPata();
  const Ref<UI_LevelPop> pop = panel->getBelow<UI_LevelPop>();
  if (pop->btn_selectLevelPage) {
    pop->btn_selectLevelPage->press();  // the layer that was looked at last
  } else {
    // Modes outside the story are played on difficulty 1 when opened from here, whatever tab the
    // map shows.
    const int difficulty = levelMode == LevelMode::Normal ? UI_Level::me->_selectDifficulty : 1;
    pop->SetPopPannel(levelData, _dataLevelLine, difficulty, levelMode);
  }
}

}  // namespace game
