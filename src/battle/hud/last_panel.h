// Shows how a battle ended.
#pragma once

#include "game.h"

namespace game {

/// Opens the panel of a victory or a defeat. It comes while the player may be pressing something on the
/// field; such presses don't reach it.
void openLastPanel(const Ref<Object>& panel);

}  // namespace game
