/*
 * Checks how reward cells are read: an optional letter tells the kind, then come a number and a
 * count or quality.
 */
#include "rules/rewards.h"

#include <gtest/gtest.h>

namespace game {
namespace {

TEST(RewardCells, AreReadWhateverJoinsTheirParts) {
  using enum Reward::Kind;
  const std::vector<Reward> all = {{Item, 5, 100},          {Weapon, 12, 4}, {Core, 7, 0},
                                   {Device, kAnyDevice, 2}, {Gem, 3, 10},    {Hero, 15, 4}};
  EXPECT_EQ(rewardsIn("5|100=w12|4=t7|0=d|2=g3|10=r15|4"), all);
  // Both separators mean the same, so only the order of the parts decides what belongs together.
  EXPECT_EQ(rewardsIn("5=100|w12=4|t7=0|d=2|g3=10|r15=4"), all);
  EXPECT_EQ(rewardsIn("84|1|888"), (std::vector<Reward>{{Item, 84, 1, 888}}));
  EXPECT_EQ(rewardsIn(std::array<std::string, 3>{"0", "w57|1", ""}), (std::vector<Reward>{{Weapon, 57, 1}}));
}

TEST(RewardCells, AreRefusedWhenTheyCantBeRead) {
  // One bad part refuses the whole cell, even after a good one. Weapon qualities end at 4 and gem
  // levels run from 1 to 10.
  for (const char* cell : {"5", "x5|1", "5|", "|5", "5|1=", "5|1=w9=2", "5|1|888|1", "d4|1", "w|1", "w9|5",
                           "w9|-1", "g3|0", "g3|11", "5|-1", "-5|1", "5.5|1"}) {
    EXPECT_THROW(rewardsIn(cell), std::invalid_argument) << cell;
  }
  EXPECT_THROW(itemsIn("1|100=w9|2"), std::invalid_argument);
}

}  // namespace
}  // namespace game
