#include "battle/hud/failure_panel.h"

#include "battle/field/game_manager.h"
#include "battle/hud/loop_spoils.h"
#include "battle/hud/setting_panel.h"
#include "data/state/levels_state.h"
#include "ui/item_cell.h"
#include "ui/lg.h"

namespace game {

BEHAVIOUR(FailurePanel) {
  FIELD(tx_failureName);
  FIELD(tx_title);
  FIELD(tx_help);
  FIELD(grid);
  FIELD(grid_xhGrid);
  FIELD(btn_failureRestart);
  FIELD(advice);
  ACTION(GoToGuide);
}

void FailurePanel::started() {
  advice->setActive(!LevelsState::me->dic_levelOpen.empty());  // a new player has no lobby yet
}

void FailurePanel::GoToGuide(int guideID) {
  GameManager::gameManager->SetFailGuideID(guideID);
  SettingPanel::me->RetrunToLobby();
}

void FailurePanel::showHelp(const std::string& text, const Color& color) {
  tx_help->text = text;
  tx_help->color = color;
  tx_title->text = "";
}

void FailurePanel::addReward(int itemLine, int count) {
  const Ref<Object> cell = world().copy(world().assets().objectTemplate("item_cell"), grid);
  showItem(*cell, itemLine, count);
}

void FailurePanel::showLoopItems() {
  tx_failureName->text = "L_hud_settlement";
  tx_title->text =
      LG::St("L_jindu") + std::to_string(LevelsState::me->_waveXunHuan) + "  " + LG::St("L_zhanlipin");
  advice->setActive(false);
  showLoopSpoils(grid_xhGrid);
}

}  // namespace game
