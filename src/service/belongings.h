// Heroes and weapons as players get them.
#pragma once

#include <string>

#include "service/account.h"

namespace game {

/// From 0 to 4; the finest are rare.
int luckyQuality();
/// A new weapon of a row, at a quality from 0 to 4.
OwnedWeapon newWeapon(int row, int quality);
/// Adds a hero, whose key tells the row, with the weapon it comes with.
void addHero(Account& account, const std::string& key, const std::string& weaponKey);
/// Adds a device of any kind. Returns its key.
std::string addDevice(Account& account);
/// Puts a hero on a position of a team, 1 to 6.
void placeHero(Account& account, const std::string& key, int position, int team);

}  // namespace game
