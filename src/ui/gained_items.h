// Telling the player what came in.
#pragma once

#include "data/account/rewards.h"

namespace game {

/// One toast names everything, in the lobby and in a battle that still runs. A battle also lists the items.
void showGained(const Rewards& rewards);

}  // namespace game
