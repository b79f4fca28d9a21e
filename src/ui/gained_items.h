// Telling the player what came in.
#pragma once

#include <string>

#include "data/account/rewards.h"

namespace game {

/// "Gold x100", in the colour of its quality.
std::string countedItem(int item, int count);

/// One toast names everything, in the lobby and in a battle that still runs. A battle also lists the items.
void showGained(const Rewards& rewards);

}  // namespace game
