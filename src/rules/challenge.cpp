/*
 * Derives the open harbour and the days of the challenge from UTC alone, with nothing saved.
 */
#include "rules/challenge.h"

#include "rules/times.h"

namespace game {

int challengeWeek(eng::DateTime utc) {
  constexpr std::int64_t kWeek = 7 * 86400 * eng::DateTime::kSecond;  // the first of all began on a Monday
  return int(utc.ticks / kWeek % kChallengeHarbours);
}

bool isChallengeDay(eng::DateTime utc) {
  constexpr int kWednesday = 3, kSaturday = 6;
  const int day = weekday(utc);
  return day == kWednesday || day == kSaturday;
}

bool isHarbourOpen(int row, eng::DateTime utc) {
  // Row 7 belongs to harbour 1, so its turn comes every fourth week.
  return isChallengeDay(utc) && harbourOf(row) == challengeWeek(utc);
}

}  // namespace game
