/*
 * Ends a battle through victory or failure and keeps the result in the static `_victoryID`. A win
 * can come in two steps: tellVictory() reports it early, and VictorySet() later marks it and opens
 * the panel. Once it is told, isDecided() holds, so a later Failure() does nothing. Both endings
 * set the time scale back to 1 and put a hold on `Standstill::battle`.
 */
#include "battle/field/battle_outcome.h"

#include <algorithm>

#include "battle/enemies/enemy_open.h"
#include "battle/field/battle_reports.h"
#include "battle/field/game_manager.h"
#include "battle/field/home.h"
#include "battle/field/standstill.h"
#include "battle/field/ty_mode_data_manager.h"
#include "battle/hud/setting_panel.h"
#include "battle/hud/tank_status.h"
#include "battle/hud/ui_victory.h"
#include "data/battle_layout.h"
#include "data/state/levels_state.h"
#include "data/state/run_state.h"
#include "engine/sound/sound.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

void BattleOutcome::tellVictory() {
  if (isDecided() || Home::hasFallen()) return;
  isVictoryTold = true;
  reportVictory(victoryPanel->get<UI_Victory>()->ShowStar(LevelsState::me->_difficult == 1));
}

void BattleOutcome::VictorySet() {
  // Checks `_victoryID` rather than isDecided(), which is already true when the victory was told
  // beforehand and would keep the panel from opening.
  if (_victoryID > 0 || Home::hasFallen()) return;
  tellVictory();
  _victoryID = 1;
  SettingPanel::me->ReadyLoadLoading();
  UI_Victory& panel = *victoryPanel->get<UI_Victory>();
  if (RunState::battleMode == kEndlessLoop) panel.SetXHShowItem();
  gameClock().setTimeScale(1);
  if (enmeyInfo) enmeyInfo->setActive(false);
  panel.CallMe();
  Standstill::battle.hold(GameManager::gameManager->object());
}

void BattleOutcome::Failure() {
  if (isDecided() || Home::hasFallen()) return;
  gameClock().setTimeScale(1);
  _victoryID = 2;
  Home::me->Failure();
  Standstill::battle.hold(Home::me->object());
}

void BattleOutcome::TestFailure() {
  EnemyOpen& waves = *EnemyOpen::me;
  // Rounds down: of 7 waves, 5 count as over.
  waves._waveOver = int(float(waves._waveMax) * 0.8f);
  Failure();
}

void BattleOutcome::CheckXHToOver() {
  // Passes by the checks in Failure() and doesn't set `_victoryID` itself.
  Home::me->Failure();
}

void BattleOutcome::SetFailGuideID(int guideID) {
  LevelsState::me->_failGuideID = guideID;
}

void BattleOutcome::ChonTuGoBattle() {
  const GameManager& battle = *GameManager::gameManager;
  if (battle.mapCubeList.empty()) {
    return UIManager::uiManager->CallPrompt(LG::St("L_newg_tuozhuai"), kStrongToast);
  }
  b_chongTuStartBattle = true;
  btn_chongtuGoBattle->object().setActive(false);
  if (LevelsState::me->levelMode != LevelMode::ChongTu) return;
  const std::vector<Ref<TankStatus>> waiting = battle.selectTankPanel->allBelow<TankStatus>();
  for (const Ref<TankStatus>& head : waiting) head->SetOFFMask();
  // With no head left in the bar, the team isn't saved here.
  if (!waiting.empty()) TYMode_DataManager::me->Cloud_SaveNowChongTuTeam();
}

}  // namespace game
