// Battles that can only be fought so often.
#pragma once

#include "data/account/account.h"

namespace game {

/// The account's attempts. When a day or week has begun since they were last asked for, they are renewed, and
/// with them its tasks, the gift for signing in, the rewards for the clashes of the week, and the clash's
/// leaderboard. Days begin at midnight UTC, weeks on Monday. One that the clock tells again, as it was wrong,
/// goes on where it was left.
Attempts& attemptsNow(Account& account);
/// Now, or the latest day that the player has seen: the clock may have been set back. What was bought for
/// some weeks lasts from then.
DateTime latestTime(Account& account);

}  // namespace game
