// Locks, which keep heroes and things from being used up.
#pragma once

#include <string>

#include "game.h"

namespace game {

/// In the order in which calls number them.
enum class LockType { Hero, Weapon, Talent, Device };

/// Enters whether something is locked, unless the player has just changed it.
void enterLock(LockType type, const std::string& key, bool isLocked, OrderedMap<std::string, int>& locks);

}  // namespace game
