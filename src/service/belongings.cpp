/*
 * Changes what an account owns. Items are plain counts by row, while weapons, heroes and devices
 * are records under text keys that begin with row and quality. The functions that are given a row
 * or just a quality find an unused key and return it; those given a key write to it as it is. Each
 * new record is also noted in the handbook, and a hero brings a weapon, with each naming the
 * other.
 */
#include "service/belongings.h"

#include <algorithm>

#include "data/records/weapons.h"
#include "engine/base/random.h"
#include "rules/device_levels.h"
#include "rules/item_rows.h"
#include "rules/key_lists.h"
#include "rules/missing_items.h"
#include "rules/positions.h"
#include "rules/weapon_entries.h"
#include "service/functions.h"
#include "service/grants.h"
#include "service/tables.h"

namespace game {

namespace {

// Takes the lowest serial that is unused, from 1. With "5|2|1" and "5|2|3" owned it returns
// "5|2|2", so the key of something that is gone can come back.
template <class Owned>
std::string freeKey(const OrderedMap<std::string, Owned>& owned, int row, int quality) {
  for (int serial = 1;; ++serial) {
    const std::string key = keyOf(row, quality, serial);
    if (!owned.contains(key)) return key;
  }
}

}  // namespace

std::string keyOf(int row, int quality, int serial) {
  return std::to_string(row) + '|' + std::to_string(quality) + '|' + std::to_string(serial);
}

void pay(Account& account, int item, std::int64_t count) {
  int& owned = account.items[item];
  // Compared in 64 bits, so a price too large for an int is refused before it is cut down to one.
  if (owned < count) refuse(missingItemTerm(item));
  owned -= int(count);
}

void spend(Account& account, int item, std::int64_t count) {
  pay(account, item, count);
  // Counted after paying, so a refused payment never gets here.
  if (item == kDiamonds && count > 0) SaveUseLocalCount(account, "useDiamond", int(count));
}

void give(Account& account, const OrderedMap<int, int>& items) {
  constexpr std::int64_t kMost = 1'000'000'000;
  for (const auto& [item, count] : items) {
    int& owned = account.items[item];
    // Added in 64 bits before the limits apply: 999,999,990 and 50 more end at 1,000,000,000. A
    // negative count stops at 0.
    owned = int(std::clamp(std::int64_t(owned) + count, std::int64_t(0), kMost));
  }
}

int teamLevelOf(const Account& account) {
  PositionLevels levels;
  for (const auto& [id, position] : account.positions) levels[id] = position.level;
  return teamLevel(levels);
}

int luckyQuality() {
  const int luck = chance().whole(0, 100);
  // The first bound above the draw decides: 85 is past 50 and 80 but below 94, which gives 2.
  return luck < 50 ? 0 : luck < 80 ? 1 : luck < 94 ? 2 : luck < 99 ? 3 : 4;
}

OwnedWeapon newWeapon(int row, int quality) {
  const auto weapons = serviceTable(&Tables::dataWeaponM);
  const auto entries = serviceTable<WeaponEntryDataClass>("DataEntry");
  return {.attributes = attributesOfNewWeapon((*weapons)[row], quality, *entries, chance())};
}

void addWeapon(Account& account, const std::string& key) {
  const std::vector<int> numbers = KeyLists::StringToIntList(key);
  // Replaces a weapon that is already under this key. A key with fewer than two numbers throws
  // here.
  account.weapons[key] = newWeapon(numbers.at(0), numbers.at(1));
  ActiveOne(account.handbook["weapon"], numbers[0], numbers[1]);
}

std::string addWeapon(Account& account, int row, int quality) {
  return addWeapon(account, row, quality, newWeapon(row, quality));
}

std::string addWeapon(Account& account, int row, int quality, const OwnedWeapon& weapon) {
  const std::string key = freeKey(account.weapons, row, quality);
  account.weapons[key] = weapon;
  ActiveOne(account.handbook["weapon"], row, quality);
  return key;
}

void addHero(Account& account, const std::string& key, const std::string& weaponKey) {
  const int row = KeyLists::rowOf(key);
  account.heroes[key] = {.row = row, .weapon = weaponKey};
  ActiveOne(account.handbook["role"], row, 0);
  addWeapon(account, weaponKey);
  // Must follow addWeapon, which puts a new record under the key and would lose the hero's name.
  account.weapons[weaponKey].hero = key;
}

std::string addHero(Account& account, int row, int quality) {
  const int disposition = chance().whole(0, kDispositions);
  // Hero keys have the disposition before the serial, as in "26|1|2|1", so freeKey with its three
  // numbers doesn't fit.
  const std::string start = keyOf(row, quality, disposition) + '|';
  int serial = 1;
  while (account.heroes.contains(start + std::to_string(serial))) ++serial;
  const int weapon = (*serviceTable(&Tables::dataTankM))[row].weaponLine;
  addHero(account, start + std::to_string(serial), freeKey(account.weapons, weapon, 0));
  return start + std::to_string(serial);
}

std::string addDevice(Account& account, int quality) {
  const auto table = serviceTable(&Tables::dataDeviceM);
  const int row = chance().whole(0, table->Count());
  const std::string key = freeKey(account.devices, row, quality);
  account.devices[key].attributes = newDevice((*table)[row], quality);
  ActiveOne(account.handbook["device"], row, quality);
  return key;
}

void placeHero(Account& account, const std::string& key, int position, int team) {
  // Teams count from 1 but the array from 0, so team 0 would be out of range. Whoever stood there
  // is replaced.
  account.positions[position].heroes[std::size_t(team - 1)] = key;
}

}  // namespace game
