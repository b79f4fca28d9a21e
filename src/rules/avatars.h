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

/// The one that a season's place brings, by the row of the leaderboard's rewards; 0 for none.
constexpr int LordHead(int band) {
  constexpr std::array kAvatars{1, 2, 3, 3, 4, 4};
  return band >= 0 && band < int(kAvatars.size()) ? kAvatars[std::size_t(band)] : 0;
}

}  // namespace game
