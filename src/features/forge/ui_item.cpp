/*
 * Shows an item in a cell, remembers its row and hands that row to the listeners of onPress.
 */
#include "features/forge/ui_item.h"

#include "engine/content/description.h"
#include "ui/item_cell.h"

namespace game {

BEHAVIOUR(UI_Item) {
  FIELD(redPoint).optional();
  FIELD(chosen).optional();
}

void UI_Item::started() {
  object().get<Button>()->onClick.add(*this, [this] { DownPointer(); });
}

void UI_Item::ShowItem(int itemLine, int count) {
  _itemLine = itemLine;
  showItem(object(), itemLine, count);
}

void UI_Item::ShowRedPoint() {
  if (redPoint) redPoint->setActive(true);
}

// The mark goes before the listeners run, so one that sets it again isn't undone.
void UI_Item::DownPointer() {
  if (redPoint) redPoint->setActive(false);
  onPress(_itemLine);
}

}  // namespace game
