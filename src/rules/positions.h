// The ten positions of a team: what they cost, and what it takes to raise their levels.
#pragma once

#include <optional>

#include "engine/base/ordered_map.h"

namespace game {

inline constexpr int kPositions = 10;
inline constexpr int kTeams = 6;  ///< numbered from 1; they share the positions' levels

// Levels of the story that must be cleared first
inline constexpr const char* kClearedToRaise = "1|4";   ///< to raise positions
inline constexpr const char* kClearedToRemove = "1|6";  ///< to take heroes off the team

/// What a position costs that isn't open from the start.
struct PositionOffer {
  int storyLevel = 0;  ///< to be cleared first: row of the story's first difficulty
  int gold = 0;        ///< 0: open from the start
};
PositionOffer positionOffer(int position);

// The experience that it takes to reach a level from the one below is the sum of both
int GetBaseExp(int targetLevel);
int GetOneUpExp(int targetLevel);

using PositionLevels = eng::OrderedMap<int, int>;

int teamLevel(const PositionLevels& levels);
/// No position may be further above the team's level, as it is before the raise.
inline constexpr int kAboveTeamLevel = 20;
/// Experience for a number of raises at once, in any order. Nothing when there is no allowed order, when a
/// position is unknown or would sink, or when one would rise above `highest`.
std::optional<int> experienceToRaise(PositionLevels from, const PositionLevels& to, int highest);

}  // namespace game
