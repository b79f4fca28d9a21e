// Keys of units and weapons that exist for one battle only, such as a summoned helper.
#pragma once

#include <string>

namespace game {

/// Follows the row in their keys; what the player owns never has it.
inline constexpr char kMadeForBattle[] = "|0|9999";

inline bool isMadeForBattle(const std::string& key) {
  return key.find(kMadeForBattle) != std::string::npos;
}

}  // namespace game
