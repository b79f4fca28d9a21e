// Panels of a battle that open by themselves.
#pragma once

#include "game.h"

namespace game {

/// The player may be pressing something on the field when the panel comes; such presses don't reach it.
void openUnasked(const Ref<Object>& panel);

}  // namespace game
