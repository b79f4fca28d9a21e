// What the forge and the gem bench are working on.
#pragma once

#include <string>
#include <vector>

#include "data/account/belongings.h"

namespace game {

/// A line of the forge, for weapons or for devices. Its work goes on while the game is closed.
struct ForgeLine {
  std::string status = "lock";  ///< "lock", "open", "making", "over"
  std::string started;          ///< UTC
  int minutes = 0;              ///< from then on
  std::string makes;            ///< key of the weapon, or row of the opened case
  OwnedWeapon weapon;           ///< the player's once it is taken
  bool operator==(const ForgeLine&) const = default;
};

struct Forge {
  OrderedMap<std::string, ForgeLine> lines;  ///< "weapon|0", "device|3"
  OrderedMap<std::string, int> sureCounts;   ///< "weapon", "device": until a sure one of the finest quality
  std::vector<std::string> madeGems;         ///< keys; made, not taken yet
  bool operator==(const Forge&) const = default;
};

}  // namespace game
