// What players get and pay.
#pragma once

#include <cstdint>
#include <string>

#include "data/account/account.h"

namespace game {

/// Takes items. When there aren't so many it refuses the call.
void pay(Account& account, int item, std::int64_t count);
/// The same in the stores and for forging in less time, where diamonds count for a reward track.
void spend(Account& account, int item, std::int64_t count);
/// Adds items. A count ends at a thousand millions.
void give(Account& account, const OrderedMap<int, int>& items);

/// Of heroes; each comes with one of these.
inline constexpr int kDispositions = 4;
int teamLevelOf(const Account& account);

/// What weapons, heroes and devices are kept under.
std::string keyOf(int row, int quality, int serial);

/// From 0 to 4; the finest are rare.
int luckyQuality();
/// A new weapon of a row, at a quality from 0 to 4.
OwnedWeapon newWeapon(int row, int quality);
/// Adds a weapon, whose key tells row and quality, to the bag.
void addWeapon(Account& account, const std::string& key);
/// The same under a new key, which it returns.
std::string addWeapon(Account& account, int row, int quality);
/// The same for one that was made before.
std::string addWeapon(Account& account, int row, int quality, const OwnedWeapon& weapon);
/// Adds a hero, whose key tells the row, with the weapon it comes with.
void addHero(Account& account, const std::string& key, const std::string& weaponKey);
/// The same for a new one, with the disposition that chance gives. Returns its key.
std::string addHero(Account& account, int row, int quality);
/// Adds a device of any kind. Returns its key.
std::string addDevice(Account& account, int quality = luckyQuality());
/// Puts a hero on a position of a team, 1 to 6.
void placeHero(Account& account, const std::string& key, int position, int team);

}  // namespace game
