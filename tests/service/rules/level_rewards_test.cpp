/*
 * Turns the reward codes of a level into one line of text, so that a comparison covers items,
 * counts and order at once.
 */
#include "rules/level_rewards.h"

#include <gtest/gtest.h>

namespace game {
namespace {

/// "item x count" of all rewards, in order.
std::string paid(const std::array<std::string, 5>& codes, const RewardTerms& terms) {
  LevelDataClass level;
  level.items = codes;
  std::string text;
  for (const LevelReward& reward : levelRewards(level, terms)) {
    text += std::to_string(reward.item) + 'x' + std::to_string(reward.count) + ' ';
  }
  return text;
}

TEST(LevelRewards, DependOnModeAndRepetition) {
  using enum LevelMode;
  const std::array<std::string, 5> usual = {"5|100", "0", "20|10|888", "0", "0"};
  EXPECT_EQ(paid(usual, {}), "5x100 20x10 ");
  // A repeated win halves the 100 and drops item 20 altogether; in Challenge the count stays
  // whole, but item 20 is still missing.
  EXPECT_EQ(paid(usual, {.wonBefore = true}), "5x50 ");
  EXPECT_EQ(paid(usual, {.mode = Challenge, .wonBefore = true}), "5x100 ");
  EXPECT_EQ(paid({"1|3", "1|5", "0", "0", "0"}, {.wonBefore = true}), "1x2 1x2 ") << "halves to even";
  EXPECT_EQ(paid({"1|100", "0", "0", "0", "0"}, {.mode = ChongTu, .teamLevel = 31}), "1x130 ");
  // Layer 7 turns 100 into 135 but 10 into 31, so the growth depends on the item.
  EXPECT_EQ(paid({"1|100", "45|10", "0", "0", "0"}, {.mode = XunHuan, .layer = 7}), "1x135 45x31 ");
  EXPECT_EQ(paid({"46|0", "4|1", "0", "0", "0"}, {.mode = Season, .layer = 12}), "46x60 4x3 ");
}

}  // namespace
}  // namespace game
