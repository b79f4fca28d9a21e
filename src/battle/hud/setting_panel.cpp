#include "battle/hud/setting_panel.h"

#include "battle/enemies/enemy_open.h"
#include "battle/field/game_manager.h"
#include "battle/field/home.h"
#include "content/bundle_manager.h"
#include "data/save_manager.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(SettingPanel) {
  FIELD(tx_tips);
  ACTION(OpenPanel);
  ACTION(ClosePanel);
  ACTION(Restart);
  ACTION(GoRestart);
  ACTION(ToFailure);
  ACTION(RetrunToLobby);
}

void SettingPanel::OpenPanel() {
  if (SaveManager::gamePause) return;
  gameClock().setTimeScale(0);
  tx_tips->text = "";
  UIManager::uiManager->SetChildOpenPannel(object());
}

void SettingPanel::ClosePanel() {
  gameClock().setTimeScale(GameManager::gameManager->_saveTimeScale);
  UIManager::uiManager->SetChildClosePannel(object());
}

void SettingPanel::Restart() {
  const EnemyOpen& waves = *EnemyOpen::me;
  if (waves._waveOver * 2 < waves._waveMax) {
    GoRestart();
  } else {
    tx_tips->text = "L_b_tip_cxks";
  }
}

void SettingPanel::GoRestart() {
  gameClock().setTimeScale(GameManager::gameManager->_saveTimeScale);
  BundleManager::me->GoBattle(SaveManager::me->_sceneID);
}

void SettingPanel::ToFailure() {
  ClosePanel();
  Home::me->Failure();
}

void SettingPanel::RetrunToLobby() {
  gameClock().setTimeScale(1);
  SaveManager::gamePause = false;
  BundleManager::me->GoLobby();
}

}  // namespace game
