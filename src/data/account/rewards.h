// What the game service gave the player.
#pragma once

#include <string>
#include <vector>

#include "game.h"

namespace game {

/// For whoever shows it: the player has it already.
struct Rewards {
  OrderedMap<int, int> items;        ///< row to count
  std::vector<std::string> devices;  ///< keys
  std::vector<std::string> weapons;  ///< keys
  bool operator==(const Rewards&) const = default;
};

/// As reveals take them, "row|count" and "w<row>|<quality>". They have none for devices.
std::vector<std::string> itemCodes(const Rewards& rewards);

}  // namespace game
