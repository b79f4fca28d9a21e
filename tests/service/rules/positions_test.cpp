/*
 * Checks what raising positions costs and which raises are refused. A request lists target levels
 * by position; the answer is the experience for the whole request, or nullopt if it is not
 * allowed.
 */
#include "rules/positions.h"

#include <gtest/gtest.h>

namespace game {
namespace {

constexpr int kHighest = 50;

PositionLevels allAt(int level) {
  PositionLevels levels;
  for (int position = 0; position < kPositions; ++position) levels[position] = level;
  return levels;
}

TEST(Positions, LevelsCostTheListedExperience) {
  constexpr std::pair<int, int> kCosts[] = {{2, 30},    {10, 70},    {11, 100},   {12, 120},  {16, 215},
                                            {20, 355},  {21, 500},   {26, 800},   {31, 2000}, {36, 3150},
                                            {41, 6500}, {46, 13700}, {47, 15700}, {50, 21700}};
  for (const auto& [level, cost] : kCosts) EXPECT_EQ(GetBaseExp(level) + GetOneUpExp(level), cost) << level;

  // Levels 2 to 10 cost 30, 35 and so on up to 70, which makes 450 for the nine steps.
  EXPECT_EQ(experienceToRaise(allAt(1), {{3, 10}}, kHighest), 450);
  EXPECT_EQ(experienceToRaise(allAt(1), allAt(kHighest), kHighest), 1'758'250);
}

TEST(Positions, TeamLevelIsAnAverageThatBeginsAtOne) {
  EXPECT_EQ(teamLevel(allAt(1)), 2);
  // Positions that are not listed still count in the average: 5 spread over ten is 0.5, plus 1,
  // cut to 1.
  EXPECT_EQ(teamLevel({{0, 5}}), 1);
}

TEST(Positions, NoneMayBeFarAboveTheTeam) {
  // Nine positions at 1 and one at 24 sum to 33, which is team level 4, so 24 is 20 above it.
  // Level 25 needs team level 5.
  EXPECT_EQ(experienceToRaise(allAt(1), {{9, 24}}, kHighest), 4875);
  EXPECT_EQ(experienceToRaise(allAt(1), {{9, 25}}, kHighest), std::nullopt);
  EXPECT_TRUE(experienceToRaise(allAt(1), {{9, 25}, {0, 15}}, kHighest)) << "the others first";
}

TEST(Positions, RefusesWhatIsNoRaise) {
  EXPECT_EQ(experienceToRaise(allAt(5), {{0, 4}}, kHighest), std::nullopt);
  EXPECT_EQ(experienceToRaise(allAt(5), {{10, 6}}, kHighest), std::nullopt);
  EXPECT_EQ(experienceToRaise(allAt(50), {{0, 51}}, kHighest), std::nullopt);
  // An empty request is valid and costs 0, which callers must tell apart from nullopt.
  EXPECT_EQ(experienceToRaise(allAt(5), {}, kHighest), 0);
}

}  // namespace
}  // namespace game
