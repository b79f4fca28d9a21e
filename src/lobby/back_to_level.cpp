// Back to where the player was: from the team screen to the level, and from a battle to its place.
#include <algorithm>

#include "data/state/items_state.h"
#include "data/state/levels_state.h"
#include "features/harbour/ui_auto_income.h"
#include "features/invasion/ui_jin_ji_mo_wu.h"
#include "lobby/lobby_guide_point.h"
#include "lobby/lobby_manager.h"
#include "lobby/ui_level.h"
#include "lobby/ui_level_pop.h"
#include "ui/ui_manager.h"

namespace game {

// Keeps the way back to a level for openLevelAgain to press again: one button, or the place and
// then the level while the harbour's map is open. A button already in the list changes nothing, so
// pressing a stored one again leaves the way as it is.
void LobbyManager::SaveLevelButton(const Ref<Button>& button) {
  std::vector<Ref<Button>>& pressed = levelInOtherButtons;
  if (std::ranges::find(pressed, button) != pressed.end()) return;
  // On the harbour's map the place comes before its level
  const bool isOnMap = UI_AutoIncome::me->iAmOpen && !pressed.empty();
  // With place A and level B stored on the map, pressing C leaves A and C. Anywhere else only C
  // stays.
  pressed.resize(isOnMap ? 1 : 0);
  pressed.push_back(button);
}

void LobbyManager::CloselevelModePannel() {
  for (const Ref<Object>& pop :
       {UI_Level::me->pannel_PopLevel, lv_paTaPannel, lv_xunHuanPannel, lv_chongTuPannel, lv_seasonPannel}) {
    if (pop) UIManager::uiManager->SetClosePannel(pop);
  }
  if (UI_AutoIncome::me->iAmOpen) UI_AutoIncome::me->BtnCloseSet();
  if (UI_JinJiMoWu::me->iAmOpen) UI_JinJiMoWu::me->BtnCloseSet();
}

void LobbyManager::LevelToTeamEdit() {
  CloselevelModePannel();
  b_frmLevelOpenTeamEdit = true;
  btn_TeamEdit->press();
}

// Goes back only if LevelToTeamEdit opened the team screen. The flag is dropped either way, so a
// later visit from elsewhere doesn't reopen a level.
void LobbyManager::TeamEditExitAndGoLevel() {
  if (b_frmLevelOpenTeamEdit) start(openLevelAgain());
  b_frmLevelOpenTeamEdit = false;
}

Routine LobbyManager::openLevelAgain() {
  if (LevelsState::me->levelMode == LevelMode::JinJi) {
    UI_JinJiMoWu::me->CallMe();
    UI_JinJiMoWu::me->DoPointer(LevelsState::me->_jinjiMode_EnemyPointID);
    co_return;
  }
  // Difficulty and buttons are copied before the first press, because a press may choose another
  // difficulty or rewrite the stored list while this routine waits.
  const int difficulty = LevelsState::me->_difficult;
  const std::vector<Ref<Button>> pressed = levelInOtherButtons;
  if (LevelsState::me->levelMode == LevelMode::Challenge) {
    // The stored place lies on the harbour's map, so pressing waits until that is shown.
    UI_AutoIncome::me->GetCheckAutoIncome();
    while (!UI_AutoIncome::me->isShown()) co_await nextFrame();
  }
  for (const Ref<Button>& button : pressed) {
    co_await nextStep();
    button->press();
  }
  if (difficulty != LevelsState::me->_difficult) {
    UI_Level::me->pannel_PopLevel->getBelow<UI_LevelPop>()->SelectHighMode(difficulty);
  }
}

void LobbyManager::GuideToPreviousLevel(LevelMode mode) {
  const LevelsState& save = *LevelsState::me;
  // Keys are difficulty and row, and rows count from 0, so this is the tenth battle of difficulty
  // 1.
  const bool isBeginner = !save.dic_levelOpen.contains("1|9");
  const bool hasNews = LobbyGuidePoint::guideDoing || !ItemsState::me->dic_tipBillboards_guideID.empty();
  if (isBeginner || hasNews || save._failGuideID > 0) return;
  GuideTolevelModePannel(mode);
}

void LobbyManager::GuideTolevelModePannel(LevelMode levelMode) {
  const OrderedMap<LevelMode, std::vector<GuideTarget>> ways{
      {LevelMode::Challenge, {"btn_harbour", "btn_goKaiTuo"}},
      {LevelMode::ChongTu, {"btn_clash"}},
      {LevelMode::PaTa, {"btn_tower"}},
      {LevelMode::XunHuan, {"btn_loop"}},
      {LevelMode::Season, {"btn_season"}},
      {LevelMode::JinJi, {"btn_invasion"}}};
  // A mode without an entry, such as Normal, starts no guide.
  if (const std::vector<GuideTarget>* const way = ways.find(levelMode)) LobbyGuidePoint::me->Go(*way);
}

}  // namespace game
