/*
 * Fades its group and lets the pointer through for as long as the drag state is anything but None,
 * a finished drop included.
 */
#include "battle/hud/gives_way.h"

#include "battle/field/game_manager.h"
#include "engine/ui/canvas.h"

namespace game {

BEHAVIOUR(GivesWay) {}

namespace {

constexpr float kSeenThrough = 0.15f;

}  // namespace

void GivesWay::frame() {
  const bool isInTheWay = GameManager::_receviedStarDrag != GameManager::None;
  Group& all = *object().get<Group>();
  all.takesPointer = !isInTheWay;
  all.alpha = isInTheWay ? kSeenThrough : 1;
}

}  // namespace game
