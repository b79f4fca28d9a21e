// Accounts to begin with.
#pragma once

#include "data/account/account.h"

namespace game {

Account beginnerAccount();
/// A player some days into the game, with heroes and weapons from the tables. For demonstrations and tests.
Account sampleAccount();

}  // namespace game
