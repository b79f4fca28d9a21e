// What players can do when their saved game can't be used.
#pragma once

#include <functional>
#include <string>

#include "game.h"

namespace game {

/// Tells the reason and offers a way on: a copy, a new game, or another try with `again`. Returns false when
/// a call failed for another reason.
bool helpWithSavedGame(const std::string& reason, const Ref<Entity>& owner, std::function<void()> again);

}  // namespace game
