// When the free boxes of talent cores can be opened.
#pragma once

#include "data/account/account.h"

namespace game {

/// The account's boxes. The free ones of a new player begin to count now, and with each day the limited one
/// can be opened again.
TalentBoxes& talentBoxesNow(Account& account);

}  // namespace game
