// What was found in the endless loop: icons beside the field, with their names once the battle is over if
// they are few.
#pragma once

#include "game.h"

namespace game {

/// Moves them from the field to a panel.
void showLoopSpoils(const Ref<Object>& grid);

}  // namespace game
