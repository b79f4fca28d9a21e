/*
 * Temporary additions to a float are tried on a bare behaviour that owns both the number and its
 * buffs. Running buffs add up, each under its own key, and each takes back only its own amount
 * when its time is over or it is ended early.
 */
#include "battle/timed_buffs.h"

#include "support/world_test.h"

namespace game {
namespace {

struct Fighting final : Behaviour {
  float strength = 1;
  TimedBuffs buffs;
};

class TimedBuffsTest : public WorldTest {
 protected:
  Fighting& one = world.create("one")->add<Fighting>();
};

TEST_F(TimedBuffsTest, AddsForATime) {
  EXPECT_TRUE(one.buffs.add(one, &Fighting::strength, 2, "rage", 1));
  EXPECT_FALSE(one.buffs.add(one, &Fighting::strength, 2, "rage", 9)) << "it runs already";
  EXPECT_TRUE(one.buffs.add(one, &Fighting::strength, 4, "drum", 2));
  EXPECT_EQ(one.strength, 7);
  world.run(1.1);
  EXPECT_EQ(one.strength, 5);
  one.buffs.end("drum");
  EXPECT_EQ(one.strength, 1);
  EXPECT_TRUE(one.buffs.add(one, &Fighting::strength, 1, "drum", 3));
  // The first drum would have run out at 2, and 1.1 + 1.5 = 2.6 have passed: its old end must not
  // touch the new one.
  world.run(1.5);
  EXPECT_EQ(one.strength, 2) << "ended by the buff before it";
}

TEST_F(TimedBuffsTest, KeepsWhatLastsForever) {
  one.buffs.add(one, &Fighting::strength, 2, "oath", TimedBuffs::kForever);
  world.run(120);
  one.buffs.end("oath");
  EXPECT_EQ(one.strength, 3);
  EXPECT_TRUE(one.buffs.has("oath"));
}

TEST_F(TimedBuffsTest, OfOneKeyTheFirstStays) {
  one.buffs.add(one, &Fighting::strength, 2, "rage", 1);
  EXPECT_FALSE(one.buffs.add(one, &Fighting::strength, 5, "rage", 9));
  EXPECT_EQ(one.strength, 3);
  world.run(1.1);
  EXPECT_TRUE(one.buffs.add(one, &Fighting::strength, 5, "rage", 1));
}

}  // namespace
}  // namespace game
