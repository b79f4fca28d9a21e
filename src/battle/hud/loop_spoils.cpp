#include "battle/hud/loop_spoils.h"

#include "battle/field/game_manager.h"

namespace game {

void showLoopSpoils(const Ref<Object>& grid) {
  const Ref<Object>& found = GameManager::gameManager->grid_xhGetedItems;
  while (found && found->childCount() > 0) {
    const Ref<Object> item = found->child(0);
    item->find("tx_title")->setActive(true);
    item->setParent(grid, Keep::Local);
  }
}

}  // namespace game
