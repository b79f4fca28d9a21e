// What the invasion brings.
#pragma once

#include <cstdint>

#include "backend/calls/invasion.h"
#include "data/account/account.h"
#include "rules/invasion.h"

namespace game {

/// Items for everybody who has hit the invader at a point, once it is dead.
OrderedMap<int, int> spoilsOf(int point);
/// Notes all that wait for the player as taken. The items are still to be given.
OrderedMap<int, int> takeSpoils(Invasion& invasion, const RunningCampaign& running);

/// The player's places when it is over, and what they are worth: the healthier the base, the more.
calls::InvasionEnd invasionEnd(const Account& account, std::int64_t player, const RunningCampaign& running);

}  // namespace game
