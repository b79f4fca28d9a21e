// Buttons that can't be pressed again at once.
#pragma once

#include <string>

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// Counts the seconds down on the button, whose caption, a term, comes back in the end, also when `owner`
/// stops early.
Routine restButton(const Behaviour& owner, Ref<Button> button, int seconds, std::string caption);

}  // namespace game
