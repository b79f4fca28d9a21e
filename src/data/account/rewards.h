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

/// As reveals take them, in the order in which they are shown: "row|count", "t<row>|<quality>", "g<key>",
/// "w<row>|<quality>", "d<row>|<quality>". Heroes have none: they are shown by themselves.
std::vector<std::string> itemCodes(const Rewards& rewards);

}  // namespace game
