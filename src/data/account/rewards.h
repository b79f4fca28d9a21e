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
  std::vector<std::string> cores;    ///< talent cores, "row|quality"
  std::vector<std::string> gems;     ///< keys
  std::vector<std::string> heroes;   ///< keys
  bool operator==(const Rewards&) const = default;
};

}  // namespace game
