/*
 * Sets a list's height from its child count and moves it back to its origin, by itself after the
 * start or when called.
 */
#include "ui/scroll_manager.h"

#include <utility>

#include "engine/content/description.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(ScrollManager) {
  FIELD(_oneSize);
  FIELD(b_notStartAwake);
}

void ScrollManager::started() {
  constexpr float kListsAreFilled = 3.2f;  // seconds
  if (!b_notStartAwake) later(kListsAreFilled, [this] { SetThisScoll(); });
}

void ScrollManager::SetThisScoll() {
  // Reading the flag also clears it, so just one call is skipped.
  if (!std::exchange(b_gridPosSetOver, false)) ReSetScollSizeAndGrid();
}

void ScrollManager::ReSetScollSize() {
  const Vec2 size = object().rectSize();
  const float needed = _oneSize * float(object().childCount());
  // 12 rows of 30 need 360.
  if (needed > size.y) object().setRectSize({size.x, needed});
}

void ScrollManager::ReSetScollSizeAndGrid() {
  ReSetScollSize();
  UIManager::uiManager->RestGrid(object());
}

}  // namespace game
