/*
 * Looks up leaderboards and the rewards for places on them, and makes up the results of the other
 * players. Those are computed from the standing, the player's own result and the days from daysOf,
 * without any stored state, so the same input gives the same board again.
 */
#include "rules/rankings.h"

#include <algorithm>
#include <cmath>

#include "engine/base/numbers.h"
#include "engine/base/text.h"
#include "rules/invasion.h"
#include "rules/season.h"
#include "rules/times.h"

namespace game {

const RankBoard* rankBoard(int type) {
  const auto* const board = std::ranges::find(kRankBoards, type, &RankBoard::type);
  return board == std::end(kRankBoards) ? nullptr : board;
}

const RankBoard* rankBoard(const std::string& name) {
  const auto* const board = std::ranges::find(kRankBoards, name, &RankBoard::name);
  return board == std::end(kRankBoards) ? nullptr : board;
}

// Places count from 0 but the bands from 1, so "4-10" holds places 3 to 9. A single number is both
// ends of its band.
int bandOfPlace(const MyDataClassObject& bands, int place) {
  for (int row = 0; row < bands.Count(); ++row) {
    const std::vector<std::string> ends = eng::split(bands[row].type, '-');  // "3", "4-10"
    if (place + 1 >= std::stoi(ends.front()) && place + 1 <= std::stoi(ends.back())) return row;
  }
  return -1;
}

std::vector<Reward> rewardsOfPlace(const MyDataClassObject& bands, int place) {
  const int row = bandOfPlace(bands, place);
  if (row < 0) return {};
  return rewardsIn(std::array{bands[row].rankItem1, bands[row].rankItem2});
}

int daysOf(const RankBoard& board, eng::DateTime utc) {
  if (board.aDay == 0) return 0;
  const eng::DateTime begin = board.type == kSeasonBoard  ? seasonOverTime(seasonOf(utc) - 1)
                              : board.type == kClashBoard ? timeOf(weekOf(utc) + " 00:00:00")
                                                          : campaignBegin(campaignAt(utc));
  // The first day is 1, and so is a time before the beginning.
  return std::max(0, durationOf(wholeMinutes(begin, utc)).days) + 1;  // a clock may be wrong
}

int allDaysOf(const RankBoard& board) {
  constexpr int kWeek = 7;
  return board.type == kSeasonBoard ? kSeasonDays : kWeek;
}

// A fixed part shrinks with the standing, and a quarter of the player's own result is added: 4
// more for the player lift the others by about 1. A negative result counts as 0, and nobody falls
// below 1.
int othersResult(const RankBoard& board, float standing, int own, int days) {
  constexpr float kGrowth = 0.25f;
  // The first places are far apart
  const float left = 1 - standing, share = 0.9f * left * left + 0.1f / (1 + 150 * standing);
  const float fixed = (1 - kGrowth) * board.top * share;
  const int result = std::max(1, eng::truncated(fixed + kGrowth * float(std::max(own, 0))));
  if (days == 0) return result;
  // Nobody wins every battle, and the best lose least
  const float won = 0.97f - 0.36f * std::sqrt(standing);
  // Caps the result by the battles possible so far: the best on a board with 3 a day has at most
  // ceil(0.97 * 3) = 3 after one day.
  return std::min(result, int(std::ceil(won * float(days * board.aDay))));
}

}  // namespace game
