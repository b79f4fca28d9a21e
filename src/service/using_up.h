// Taking away what a function uses up: feed for weapons, what is broken up, heroes who leave.
#pragma once

#include <string>

#include "data/account/account.h"

namespace game {

// Each refuses the call when the player doesn't own the thing, has locked it, or has it in use.

/// Its devices go back into the bag.
OwnedWeapon useUpWeapon(Account& account, const std::string& key);
OwnedDevice useUpDevice(Account& account, const std::string& key);
OwnedGem useUpGem(Account& account, const std::string& key);
/// Talent cores of one kind, "row|quality".
void useUpCores(Account& account, const std::string& key, int count = 1);
/// A hero who stands on no team. The weapon, the cores and the rune page of the hero stay as they are.
OwnedHero useUpHero(Account& account, const std::string& key);

}  // namespace game
