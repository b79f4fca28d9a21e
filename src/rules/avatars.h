// The pictures that a captain can show.
#pragma once

#include <algorithm>
#include <array>
#include <vector>

namespace game {

/// By avatar: the captain's level that brings it. Others can be given.
inline constexpr std::array kAvatarLevels{1, 3, 5, 8, 12};

inline bool hasAvatar(int avatar, const std::vector<int>& given, int captainLevel) {
  const bool isKnown = avatar >= 0 && avatar < int(kAvatarLevels.size());
  const bool isReached = isKnown && captainLevel >= kAvatarLevels[std::size_t(avatar)];
  return isReached || std::ranges::find(given, avatar) != given.end();
}

}  // namespace game
