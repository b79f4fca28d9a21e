// Telling the player what came in.
#pragma once

#include "data/account/rewards.h"

namespace game {

/// One toast names everything, in the lobby and in a battle that still runs. A battle also lists the items.
/// Experience goes by the talents' rows.
void showGained(const Rewards& rewards, const OrderedMap<int, int>& talentExperience = {});
/// The toast alone, anywhere.
void tellGained(const Rewards& rewards, const OrderedMap<int, int>& talentExperience = {});

}  // namespace game
