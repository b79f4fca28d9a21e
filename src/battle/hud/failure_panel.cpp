#include "battle/hud/failure_panel.h"

#include "battle/field/game_manager.h"
#include "battle/hud/setting_panel.h"
#include "data/state/levels_state.h"
#include "rules/positions.h"
#include "ui/item_cell.h"
#include "ui/lg.h"

namespace game {

namespace {
constexpr int kToAFreePosition = 6;  ///< guide of the lobby
}  // namespace

BEHAVIOUR(FailurePanel) {
  FIELD(tx_failureName);
  FIELD(tx_title);
  FIELD(tx_help);
  FIELD(grid);
  FIELD(grid_xhGrid);
  FIELD(btn_failureRestart);
  FIELD(advice);
  FIELD(btn_level);
  ACTION(GoToGuide);
}

void FailurePanel::started() {
  const auto& won = LevelsState::me->dic_levelOpen;
  advice->setActive(!won.empty());  // a new player has no lobby yet
  if (won.contains(kClearedToRaise)) return;
  btn_level->object().getBelow<Label>()->text = "L_fail_team";
  btn_level->onClick.set(*this, [this] { GoToGuide(kToAFreePosition); });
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
  tx_title->text = "L_zhanlipin";
  advice->setActive(false);
  const Ref<Object>& found = GameManager::gameManager->grid_xhGetedItems;
  while (found && found->childCount() > 0) found->child(0)->setParent(grid_xhGrid, Keep::Local);
}

}  // namespace game
