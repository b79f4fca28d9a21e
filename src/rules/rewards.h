// Rewards as tables write them.
#pragma once

#include <span>
#include <string>
#include <vector>

#include "engine/base/ordered_map.h"

namespace game {

struct Reward {
  enum Kind { Item, Weapon, Core, Device, Gem, Hero } kind = Item;
  int row = 0;     ///< of the kind's table
  int number = 0;  ///< how many of an item, the level of a gem, else the quality
  int mark = 0;    ///< levels only: when it comes, see rules/drops.h
  bool operator==(const Reward&) const = default;
};
inline constexpr int kAnyDevice = -1;  ///< in the place of a row

/// What a cell holds; nothing and "0" are none. Several are joined by the other sign: "5|100=w12|3", or
/// "5=100|w12=3". The letters are w for weapons, t for cores, d for any device, g for gems, r for heroes.
/// Throws std::invalid_argument for anything else.
std::vector<Reward> rewardsIn(const std::string& cell);
/// Of all columns
std::vector<Reward> rewardsIn(std::span<const std::string> cells);
bool haveItem(const std::vector<Reward>& rewards, int item);
/// The same where only items count, such as prices: rows to counts.
eng::OrderedMap<int, int> itemsIn(const std::string& cell);

}  // namespace game
