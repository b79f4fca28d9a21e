/*
 * Empties the battle's box of found items into a given panel, then hides that box.
 */
#include "battle/hud/loop_spoils.h"

#include "battle/field/game_manager.h"
#include "engine/ui/arrange.h"

namespace game {

void showLoopSpoils(const Ref<Object>& grid) {
  const Ref<Object>& found = GameManager::gameManager->grid_xhGetedItems;
  constexpr int kNamed = 5;  // one line of them
  // Must be settled before the loop, which lowers the count with each item: 5 items keep their
  // names, 6 lose them.
  const bool hasNames = found && found->childCount() <= kNamed;
  if (!hasNames) {
    Flow& rows = *grid->get<Flow>();
    rows.cell = {84, 84};
    rows.spacing = {12, 16};
  }
  while (found && found->childCount() > 0) {
    const Ref<Object> item = found->child(0);
    item->find("tx_title")->setActive(hasNames);
    item->setParent(grid, Keep::Local);
  }
  if (found) GameManager::gameManager->getedBox->setActive(false);
}

}  // namespace game
