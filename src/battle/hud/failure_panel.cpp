#include "battle/hud/failure_panel.h"

#include <algorithm>

#include "battle/field/game_manager.h"
#include "battle/hud/loop_spoils.h"
#include "battle/hud/setting_panel.h"
#include "data/state/levels_state.h"
#include "data/tables.h"
#include "lobby/guides/lobby_guides.h"
#include "ui/item_cell.h"
#include "ui/lg.h"
#include "ui/lookups.h"

namespace game {

BEHAVIOUR(FailurePanel) {
  FIELD(tx_failureName);
  FIELD(tx_title);
  FIELD(tx_help);
  FIELD(grid);
  FIELD(grid_xhGrid);
  FIELD(btn_failureRestart);
  FIELD(advice);
  FIELD(guides);
  FIELD(culprit);
  FIELD(im_culprit);
  FIELD(tx_culprit);
  FIELD(tx_culpritDes);
}

namespace {

/// What a guide leads to can be done now.
bool helps(int guide) {
  const LobbyGuide* const way = findGuide(guide);
  return !way || !way->helps || way->helps();
}

}  // namespace

void FailurePanel::showAdvice() {
  int room = LevelsState::me->dic_levelOpen.empty() ? 0 : 3;  // a new player has no lobby yet
  for (std::size_t i = 0; i < guides.size(); ++i) {
    const Ref<Object> way = advice->child(int(i));
    const int guide = guides[i];
    const bool isOffered = room > 0 && helps(guide);
    room -= isOffered;
    way->setActive(isOffered);
    way->get<Button>()->onClick.set(*this, [this, guide] { GoToGuide(guide); });
  }
}

void FailurePanel::showCulprit(const OrderedMap<int, int>& gotThrough) {
  const auto most = std::ranges::max_element(gotThrough, {}, [](const auto& kind) { return kind.second; });
  culprit->setActive(most != gotThrough.end());
  if (most == gotThrough.end()) return;
  const EnemyDataClass& enemy = (*Tables::me->dataEnemyM)[most->first];
  im_culprit->sprite = Lookups::GetMonsterSprite(enemy.icon);
  tx_culprit->text = LG::St("L_got_through") + LG::St(enemy.name) + " ×" + std::to_string(most->second);
  tx_culpritDes->text = LG::St(enemy.des);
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
  advice->setActive(false);
  showLoopSpoils(grid_xhGrid);
  const bool isEmpty = grid_xhGrid->childCount() == 0;
  if (isEmpty) showHelp(LG::St("L_loop_nothing"));
  tx_title->text = LG::St("L_jindu") + std::to_string(LevelsState::me->_waveXunHuan) +
                   (isEmpty ? "" : "  " + LG::St("L_zhanlipin"));
}

}  // namespace game
