/*
 * Checks how steps of tasks are counted, when they are cleared and how a reward is claimed. Steps
 * come from the service's own calls, from countTask, from countGrowth, which compares the account
 * with an earlier copy, and from the game, which may report only some tasks. They are kept in the
 * account under keys of a list and a row, such as "daily|2".
 */
#include "backend/calls/equipment.h"
#include "backend/calls/hero_store.h"
#include "backend/calls/items.h"
#include "backend/calls/levels.h"
#include "backend/calls/load.h"
#include "backend/calls/roster.h"
#include "rules/item_rows.h"
#include "rules/positions.h"
#include "service/functions.h"
#include "service/new_players.h"
#include "service/task_steps.h"
#include "support/service_test.h"

namespace game {
namespace {

class TasksTest : public ServiceTest {
 protected:
  TasksTest() { signIn(beginnerAccount()); }
  /// Steps of the task that waits for this, on the list of the day or among the others.
  int steps(const std::string& task) {
    // A lookup that adds nothing, so a task that was never counted reads as 0.
    const TaskSteps* const found = account().tasks.find(task);
    return found ? found->count : 0;
  }
};

TEST_F(TasksTest, WhatIsDoneAfterMidnightCountsForTheNewDay) {
  world.clock.setWallClock(DateTime::of({2026, 3, 1, 23, 59, 0}));  // a Sunday
  countTask(account(), TaskType::buyRole);
  EXPECT_EQ(steps("week|2"), 1);
  // Two minutes later a new day and a new week have begun. The step is counted before the first
  // load of that day, which must not wipe it. A week that wasn't cleared would show 2.
  world.clock.setWallClock(DateTime::of({2026, 3, 2, 0, 1, 0}));
  countTask(account(), TaskType::buyRole);
  call(calls::GetUserItems{});
  EXPECT_EQ(steps("daily|2"), 1);
  EXPECT_EQ(steps("week|2"), 1);
}

TEST_F(TasksTest, ARewardIsTakenOnce) {
  const int gold = account().items[kGold];
  const calls::OverTaskMain claim{"0", "main"};
  EXPECT_EQ(call(claim), kNotPossible) << "not done";
  countTask(account(), TaskType::assignLevelOver, "1|1");
  EXPECT_EQ(call(claim)["items"]["1"], 800);
  EXPECT_EQ(call(claim), kNotPossible) << "twice";
  EXPECT_EQ(account().items[kGold], gold + 800);
}

TEST_F(TasksTest, TheServiceCountsWhatItSees) {
  account().levelStars = {{"1|0", 3}, {"1|1", 3}};
  const int battle = call(calls::CheckTickets{"0", "1", "2"});
  call(calls::SaveLevelOpen{battle, "1|2", 3});
  // The same result of the same battle again, as after a lost answer, must not count twice.
  call(calls::SaveLevelOpen{battle, "1|2", 3});
  EXPECT_EQ(steps("main|1"), 1) << "the battle itself";
  EXPECT_EQ(steps("daily|0"), 1) << "any battle, once";

  account().levelStars[kClearedToRaise] = 3;
  account().items[kExperience] = 100'000;
  account().positions[0].level = 8;
  call(calls::ChangeRoleLevels{{"0=10"}});
  EXPECT_EQ(steps("main|11"), 1) << "level 10 of a position";

  // From level 1 to level 4 makes three steps: growth counts by the levels gained, not by the
  // call.
  account().devices["3|2|2"].attributes = {{"level", 1}};
  account().items[kDeviceOil] = 100'000;
  call(calls::ChangeDeviceLvAndLocation{{}, {}, {"3|2|2=4"}});
  EXPECT_EQ(steps("branch|10"), 3) << "levels of devices";

  call(calls::GetSetTime{"saveNow"});
  EXPECT_EQ(steps("branch|10"), 3) << "nothing has changed since";

  // A copy, as countGrowth can only find what is new by comparing with the state before the teams
  // were filled.
  const Account before = account();
  for (int position = 0; position < kPositions; ++position) account().positions[position].heroes[1] = "13|1";
  countGrowth(account(), before);
  EXPECT_EQ(steps("branch|19"), 1) << "ten heroes in any team";
}

TEST_F(TasksTest, TheGameOnlyAddsWhatTheServiceCantSee) {
  constexpr char kReview[] = "branch|20";
  // The first task is one that the service counts itself, so the game's word is ignored. The other
  // is sent twice in one call and still gains a single step.
  call(calls::SaveTaskMain{{"main|0", kReview, kReview}});
  EXPECT_EQ(steps("main|0"), 0);
  EXPECT_EQ(steps(kReview), 1);
}

}  // namespace
}  // namespace game
