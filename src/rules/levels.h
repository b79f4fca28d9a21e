// How levels are numbered, and what the player gains by clearing them.
#pragma once

#include <string>

#include "engine/base/ordered_map.h"

namespace game {

/// The numbers that belong to one mode. In a climb, where every level is a layer, the first is layer 0.
struct LevelRange {
  int first, last;
  bool has(int number) const { return number >= first && number <= last; }
};
inline constexpr LevelRange kCampaign{0, 9'999}, kChallenge{10'000, 19'999}, kTower{20'000, 29'999},
    kLoop{40'000, 49'999}, kSeasonClimb{50'000, 59'999}, kInvasion{60'000, 69'999};

/// Level ids ("chapter|number") to their stars.
using ClearedLevels = eng::OrderedMap<std::string, int>;

/// "1|3" to 3; -1 when it is no level.
int levelNumber(const std::string& levelID);
int starsIn(const ClearedLevels& cleared, LevelRange range);
inline constexpr int kStarsForLevel = 10;  ///< of the player
int playerLevel(int stars, int starsForEach = kStarsForLevel);
/// By the stars of the campaign.
int playerLevel(const ClearedLevels& cleared);
/// The highest layer cleared in a climb, or the highest level of the campaign on a difficulty; -1 for none.
int highestLayer(const ClearedLevels& cleared, LevelRange range, int difficulty = 1);
/// The table row that rewards a layer of the loop or the season. There are 30: the last ten take turns on all
/// further layers.
constexpr int climbRow(int layer) {
  return layer < 30 ? layer : 20 + layer % 10;
}

}  // namespace game
