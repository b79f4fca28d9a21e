// What the service keeps of a player.
#pragma once

#include <set>
#include <string>

#include "engine/base/json_value.h"
#include "game.h"

namespace game {

struct Account {
  OrderedMap<int, int> items;              ///< item row to count
  JsonValue weapons;                       ///< weapon key to its record
  OrderedMap<std::string, int> taskSteps;  ///< "main|3" to how often it happened
  std::set<std::string> giftCodes;         ///< redeemed
  std::string savedTime;                   ///< UTC, "yyyy-MM-dd HH:mm:ss"

  /// A player some days into the game.
  static Account sample();
};

}  // namespace game
