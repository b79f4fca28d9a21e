#include "backend/calls/items.h"
#include "backend/calls/load.h"
#include "rules/item_rows.h"
#include "service/functions.h"
#include "service/new_players.h"
#include "support/service_test.h"

namespace game {
namespace {

using TasksTest = ServiceTest;

TEST_F(TasksTest, WhatIsDoneAfterMidnightCountsForTheNewDay) {
  signIn(beginnerAccount());
  const calls::SaveTaskMain recruited{{"daily|2", "week|2"}};
  world.clock.setWallClock(DateTime::of({2026, 3, 1, 23, 59, 0}));  // a Sunday
  call(recruited);
  world.clock.setWallClock(DateTime::of({2026, 3, 2, 0, 1, 0}));
  call(recruited);
  call(calls::LoadPlayer{});
  EXPECT_EQ(account().tasks.at("daily|2").count, 1);
  EXPECT_EQ(account().tasks.at("week|2").count, 1);
}

TEST_F(TasksTest, ARewardIsTakenOnce) {
  signIn(beginnerAccount());
  const int gold = account().items[kGold];
  const calls::OverTaskMain claim{"0", "main"};
  EXPECT_EQ(call(claim), kNotPossible) << "not done";
  call(calls::SaveTaskMain{{"main|0"}});
  EXPECT_EQ(call(claim)["items"]["1"], 800);
  EXPECT_EQ(call(claim), kNotPossible) << "twice";
  EXPECT_EQ(account().items[kGold], gold + 800);
}

}  // namespace
}  // namespace game
