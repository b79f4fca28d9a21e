/*
 * Checks the numbers behind forging: the odds of each quality, the count that leads to a sure
 * weapon, the price of finishing early and the job that counts down. The count a job returns is
 * the start of the next one, so the guarantee is also played through job by job. Harbour income is
 * checked by its time limit and its rounding.
 */
#include "rules/forge.h"

#include <gtest/gtest.h>

#include "rules/harbour.h"
#include "rules/item_rows.h"
#include "rules/times.h"

namespace game {
namespace {

TEST(Forge, AlloyMakesGoodWeaponsLikelier) {
  const ForgeChances some = forgeChances(3, false), most = forgeChances(_needYunTCHJ_max, false);
  EXPECT_FLOAT_EQ(some.q4, 4.3f);
  EXPECT_FLOAT_EQ(some.q3, 11.5f);
  EXPECT_FLOAT_EQ(some.q2, 46);
  EXPECT_FLOAT_EQ(most.q4 + most.q3 + most.q2, 80);
  EXPECT_EQ(forgeChances(0, true).q4, 4);
  // The flag needs alloy to work: without any, quality 4 stays at 4 percent, while with one alloy
  // even a luck of 99.9 gives it.
  EXPECT_EQ(forgedQuality(forgeChances(1, true), 99.9f), 4);
  for (const auto& [luck, quality] : {std::pair{3.9f, 4}, {4.1f, 3}, {14.5f, 2}, {60.f, 1}}) {
    EXPECT_EQ(forgedQuality(forgeChances(0, false), luck), quality) << luck;
  }
}

TEST(Forge, TheBestWeaponComesForSureInTheEnd) {
  // A job adds 10 plus its alloy: 1000 + 10 + 5 = 1015. At 1200 the weapon is sure and the count
  // returns to 0.
  EXPECT_EQ(countForge(1000, 5).count, 1015);
  EXPECT_FALSE(countForge(1189, 0).isSure);
  EXPECT_TRUE(countForge(1190, 0).isSure);
  EXPECT_TRUE(countForge(1185, 5).isSure);
  EXPECT_EQ(countForge(1185, 5).count, 0);
}

TEST(Forge, TheJobsToASureWeaponAreAsManyAsItTakes) {
  for (const int alloy : {0, 3, _needYunTCHJ_max}) {
    for (const int begun : {0, 7, 1185}) {
      SureWeapon job{begun, false};
      int jobs = 0;
      for (; !job.isSure; ++jobs) job = countForge(job.count, alloy);
      EXPECT_EQ(jobsToSureWeapon(begun, alloy), jobs) << begun << " with " << alloy;
    }
  }
}

TEST(Forge, ReelsAndDiamondsEndAJob) {
  // Minutes are rounded, halves to the even number: 150 s are 2.5 and give 2. Below 60 s nothing
  // is due, although 59 would round to 1.
  constexpr std::pair<float, int> kReels[] = {{59, 0}, {60, 1}, {89, 1}, {90, 2}, {150, 2}, {151, 3}};
  for (const auto& [seconds, reels] : kReels) EXPECT_EQ(RefereshNeedDiamond(seconds), reels) << seconds;
  // Of the 3 minutes left, the one owned reel covers one and diamonds pay for 2.
  const FinishPrice price = OverMakeCheckSet(180, 1);
  EXPECT_EQ(price._useTimeReel, 1);
  EXPECT_EQ(price._useDiamond, 2);
  EXPECT_EQ(OverMakeCheckSet(120, 10)._useTimeReel, 2);
}

TEST(Forge, OnlyTheEarliestOfSeveralJobsCountsDown) {
  const eng::DateTime early = timeOf("2026-03-01 10:00:00"), late = timeOf("2026-03-01 10:05:00");
  EXPECT_EQ(GetFirstMakingLine({{2, early}}), -1);
  EXPECT_EQ(GetFirstMakingLine({{1, late}, {2, early}}), 2);
  EXPECT_EQ(GetFirstMakingLine({{1, early}, {2, early}}), 1);
}

TEST(Harbour, EarnsForEightHoursAtMost) {
  EXPECT_EQ(harbourIncome(kGold, 0.5f, 2, 0).whole, 0);
  EXPECT_EQ(harbourIncome(kGold, 0.5f, 60, 12).whole, 12);
  EXPECT_EQ(harbourIncome(kStamina, 0.1f, 480, 12).whole, 16) << "stars bring no stamina";
  EXPECT_EQ(harbourIncome(kStamina, 0.1f, 6000, 0).whole, 16);
  EXPECT_EQ(shownHourlyIncome(kGold, 0.5f, 12), 12);
  EXPECT_EQ(shownHourlyIncome(kStamina, 0.5f, 12), 10);
  EXPECT_EQ(shownHourlyIncome(kStamina, 0.05f, 12), 1);
  const int first = minutesToFirst(kGold, 0.5f, 0, 0, 0);
  EXPECT_EQ(harbourIncome(kGold, 0.5f, first - 1, 0).whole, 0);
  EXPECT_EQ(harbourIncome(kGold, 0.5f, first, 0).whole, 1);
}

}  // namespace
}  // namespace game
