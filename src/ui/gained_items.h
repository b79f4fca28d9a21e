// Telling the player what came in.
#pragma once

#include "data/account/rewards.h"

namespace game {

/// In the lobby and in a battle that still runs a toast for each item; a battle also lists them.
void showGained(const Rewards& rewards);

}  // namespace game
