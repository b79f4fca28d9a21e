// The weekly challenge: every week another harbour is open, on two of its days.
#pragma once

#include "engine/scene/clock.h"

namespace game {

inline constexpr int kChallengeHarbours = 4, kHarbourLevels = 5, kChallengesADay = 2;
inline constexpr int kDearerHero = 15;  ///< population that a harbour's listed heroes cost more there

/// Whose turn it is, from 0.
int challengeWeek(eng::DateTime utc);
/// On Wednesdays and Saturdays.
bool isChallengeDay(eng::DateTime utc);
/// Where a row of the challenge's table is fought.
constexpr int harbourOf(int row) {
  return row / kHarbourLevels;
}
/// That row can be fought: its harbour's week has come, and one of the days.
bool isHarbourOpen(int row, eng::DateTime utc);

}  // namespace game
