// What the harbour earns while the player is away.

#include "backend/calls/items.h"
#include "rules/item_rows.h"
#include "service/new_players.h"
#include "support/service_test.h"

namespace game {
namespace {

// A beginner whose ship starts to earn at a fixed evening with no stamina in store. Tests move the
// clock from that evening and then ask what is aboard or unload it.
class HarbourTest : public ServiceTest {
 protected:
  HarbourTest() {
    world.clock.setWallClock(evening);
    signIn(beginnerAccount());
    // Starts the earning time at the evening, so that minutes given to pass() are the minutes
    // earned.
    call(calls::GetSetTime{"saveNow"});
    account().items[kStamina] = 0;
  }
  void pass(int minutes) { world.clock.setWallClock(evening.plusSeconds(60. * minutes)); }
  // Unloading changes the account, so two calls in a row differ. An item that brought nothing is
  // missing from the answer and reads as 0.
  int unloadedStamina() { return call(calls::GetAllAutoItem{})["items"].value("47", 0); }

  const DateTime evening = DateTime::of({2026, 3, 28, 22, 0, 0});
};

TEST_F(HarbourTest, StaminaComesBackWhileTheGameIsClosed) {
  pass(60);
  // Asking leaves the 60 aboard; the call after it still unloads them all. Stamina comes at one a
  // minute.
  EXPECT_EQ(call(calls::GetSetTime{"getdiffer"})["canGetItem"]["47"], 60);
  EXPECT_EQ(unloadedStamina(), 60);
  EXPECT_EQ(account().items[kStamina], 60);
  EXPECT_EQ(unloadedStamina(), 0) << "twice";
  // Two minutes after the last unloading nothing is handed out yet, three minutes after it all
  // three are.
  pass(62);
  EXPECT_EQ(unloadedStamina(), 0) << "too early";
  pass(63);
  EXPECT_EQ(unloadedStamina(), 3) << "the question before didn't begin the time anew";
}

TEST_F(HarbourTest, WhoeverCollectsOftenGetsAsMuch) {
  account().items[kTowerTickets] = 0;
  // Every 20 minutes is a third of a ticket. Two tickets after six rounds mean that the parts are
  // kept from one unloading to the next.
  for (int minutes = 20; minutes <= 120; minutes += 20) {
    pass(minutes);
    call(calls::GetAllAutoItem{});
  }
  EXPECT_EQ(account().items[kTowerTickets], 2) << "one an hour";
  EXPECT_EQ(account().items[kStamina], 120);
}

TEST_F(HarbourTest, FillsUpToTheLimitAndTakesNothing) {
  // The limit is 200. Whoever holds more, like the 350, gets nothing but isn't cut down to it
  // either.
  const struct { int held, unloaded; } cases[] = {{0, 200}, {195, 5}, {200, 0}, {350, 0}};
  int minutes = 0;
  for (const auto& [held, unloaded] : cases) {
    account().items[kStamina] = held;
    // 3000 minutes bring far more than fits, so the limit alone decides what is unloaded.
    pass(minutes += 3000);
    EXPECT_EQ(unloadedStamina(), unloaded) << held;
    EXPECT_EQ(account().items[kStamina], held + unloaded);
  }
}

TEST_F(HarbourTest, WhatFindsNoRoomWaitsAboard) {
  // Of 300 earned 200 fit, and 100 stay aboard. With 150 in store 50 of those follow, and 50
  // remain for the next check.
  pass(300);
  EXPECT_EQ(unloadedStamina(), 200);
  account().items[kStamina] = 150;
  EXPECT_EQ(call(calls::GetSetTime{"getdiffer"})["canGetItem"]["47"], 100);
  EXPECT_EQ(unloadedStamina(), 50) << "what is aboard needs no time";
  account().items[kStamina] = 20;
  pass(303);
  EXPECT_EQ(unloadedStamina(), 53) << "50 that waited";
  account().items[kStamina] = 200;
  // With a full store nothing leaves the ship, and after 27,000 minutes at one a minute it holds
  // just 481.
  for (int minutes = 3000; minutes < 30'000; minutes += 3000) {
    pass(minutes);
    EXPECT_EQ(unloadedStamina(), 0);
  }
  EXPECT_EQ(call(calls::GetSetTime{"getdiffer"})["canGetItem"]["47"], 481) << "no more than a ship carries";
}

TEST_F(HarbourTest, AClockThatWentWrongStopsNothing) {
  pass(1'000'000);
  call(calls::GetAllAutoItem{});
  account().items[kTowerTickets] = 0;
  // Back from almost two years ahead. Unloading at this moment brings nothing, but it must start
  // the time anew from here, or the ticket an hour later would never come.
  pass(0);
  call(calls::GetAllAutoItem{});
  EXPECT_EQ(account().items[kTowerTickets], 0);
  pass(60);
  call(calls::GetAllAutoItem{});
  EXPECT_EQ(account().items[kTowerTickets], 1);
}

TEST_F(HarbourTest, WonChallengesAddToIt) {
  const auto goldRate = [this] { return call(calls::GetSetTime{"getdiffer"})["getData"]["1"].get<float>(); };
  // Measured first, because only the difference that the challenge makes is tested.
  const float before = goldRate();
  account().levelStars["1|10000"] = 3;
  // The rate is for three minutes, of which an hour has twenty: 20 times 0.3 is 6.
  EXPECT_FLOAT_EQ(goldRate(), before + 0.3f) << "6 an hour";
}

}  // namespace
}  // namespace game
