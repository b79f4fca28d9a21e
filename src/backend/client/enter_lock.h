// Locks, which keep heroes and things from being used up.
#pragma once

#include <string>

#include "backend/calls/roster.h"
#include "game.h"

namespace game {

/// Enters whether something is locked, unless the player has just changed it.
void enterLock(calls::LockType type, const std::string& key, bool isLocked,
               OrderedMap<std::string, int>& locks);

}  // namespace game
