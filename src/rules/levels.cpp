/*
 * Reads level ids and derives the player's progress from the cleared levels. The sums and the
 * highest layer are worked out anew from the whole map on each call. An id that can't be read gets
 * the number -1, which lies outside the ranges in levels.h, so it counts for nothing.
 */
#include "rules/levels.h"

#include "engine/base/numbers.h"

namespace game {

namespace {

struct LevelId {
  int chapter = 0, number = -1;  ///< -1: no level
};

LevelId parse(std::string_view id) {
  LevelId level;
  const std::size_t bar = id.find('|');
  if (bar == std::string_view::npos || !eng::parseNumber(id.substr(0, bar), level.chapter) ||
      !eng::parseNumber(id.substr(bar + 1), level.number)) {
    // A fresh value, because "1|x" has already filled in the chapter.
    return {};
  }
  return level;
}

}  // namespace

int levelNumber(const std::string& levelID) {
  return parse(levelID).number;
}

int starsIn(const ClearedLevels& cleared, LevelRange range) {
  int sum = 0;
  for (const auto& [id, stars] : cleared) {
    if (range.has(parse(id).number)) sum += stars;
  }
  return sum;
}

int playerLevel(int stars, int starsForEach) {
  // The player starts at level 1: 25 stars at 10 each give 3. starsForEach must not be 0.
  return stars / starsForEach + 1;
}

int playerLevel(const ClearedLevels& cleared) {
  return playerLevel(starsIn(cleared, kCampaign));
}

int highestLayer(const ClearedLevels& cleared, LevelRange range, int difficulty) {
  int highest = -1;
  for (const auto& [id, stars] : cleared) {
    const LevelId level = parse(id);
    if (level.chapter == difficulty && range.has(level.number)) {
      // In the season's climb, 50'012 is layer 12.
      highest = std::max(highest, level.number - range.first);
    }
  }
  return highest;
}

}  // namespace game
