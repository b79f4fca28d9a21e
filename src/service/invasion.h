// The player's part in the invasion.
#pragma once

#include "data/account/rewards.h"
#include "service/game_service.h"

namespace game {

/// Begins anew with each campaign; what the player didn't take of the last one is kept. One that the clock
/// had left too early goes on.
Invasion& invasionNow(GameService& service);

/// Whether an invader has fallen or got through, or everything is over.
bool isGone(const Account& account, int point);
/// Enters a victory over the companions of the invader at a point, in a level of the invasion. Nothing when
/// that invader has fallen or got through meanwhile. Slaying a great one adds to `won`.
void hitInvader(Account& account, int point, int row, Rewards& won);

}  // namespace game
