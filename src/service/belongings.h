// What players get and pay.
#pragma once

#include <string>

#include "engine/base/json.h"
#include "service/account.h"

namespace game {

inline constexpr char kFirstHero[] = "16|2|1";

/// Takes items. When there aren't so many, ends the call with this answer, see refuse().
void pay(Account& account, int item, int count, const Json& otherwise);

/// From 0 to 4; the finest are rare.
int luckyQuality();
/// A new weapon of a row, at a quality from 0 to 4.
OwnedWeapon newWeapon(int row, int quality);
/// Adds a weapon, whose key tells row and quality, to the bag.
void addWeapon(Account& account, const std::string& key);
/// Adds a hero, whose key tells the row, with the weapon it comes with.
void addHero(Account& account, const std::string& key, const std::string& weaponKey);
/// Adds a device of any kind. Returns its key.
std::string addDevice(Account& account);
/// Puts a hero on a position of a team, 1 to 6.
void placeHero(Account& account, const std::string& key, int position, int team);

}  // namespace game
