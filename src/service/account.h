// What the service keeps of a player.
#pragma once

#include <set>
#include <string>

#include "engine/base/json_value.h"
#include "game.h"

namespace game {

struct Account {
  OrderedMap<int, int> items;  ///< item row to count
  // By their keys, as the client reads them
  JsonValue heroes, weapons, devices, gems;
  JsonValue talentBooks;                    ///< a list
  JsonValue profile;                        ///< teams, name and rewards taken
  OrderedMap<std::string, int> levelStars;  ///< levels won, "1|3" to the stars
  OrderedMap<std::string, int> taskSteps;   ///< "main|3" to how often it happened
  std::set<std::string> giftCodes;          ///< redeemed
  std::string savedTime;                    ///< UTC, "yyyy-MM-dd HH:mm:ss"

  /// A player some days into the game, with heroes and weapons from the tables.
  static Account sample();
};

}  // namespace game
