// Battles that can only be fought so often.
#pragma once

#include "service/account.h"

namespace game {

/// The account's attempts, renewed when a day or week has begun since they were last asked for. Days begin at
/// midnight UTC, weeks on Monday.
Attempts& attemptsNow(Account& account);

}  // namespace game
