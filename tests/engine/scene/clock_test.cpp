/*
 * Checks the reading of dates, the clock that a world's frames drive, and the random numbers. The
 * clock tests set a wall time and let frames pass, while the random tests compare generators by
 * their seeds.
 */
#include "engine/scene/clock.h"

#include <ctime>

#include "engine/base/random.h"
#include "support/world_test.h"

namespace eng {
namespace {

TEST(DateTimeTest, ReadsWhatServersAndPeopleWrite) {
  // An empty expectation means that parse() must refuse the text. A missing time means midnight,
  // but half a time, hour 24, a day that the year lacks or trailing text is refused.
  const std::pair<const char*, const char*> cases[] = {
      {"2022-04-01 16:00:09", "2022-04-01 16:00:09"},
      {"2022/4/1 6:00:00", "2022-04-01 06:00:00"},
      {"2024-02-29", "2024-02-29 00:00:00"},
      {"2023-02-29", ""},
      {"2022-04-01 24:00:00", ""},
      {"2022-04-01 10:00:00 pm", ""},
      {"2022-04-01 10", ""},
      {"soon", ""},
      {"", ""},
  };
  for (const auto& [text, expected] : cases) {
    DateTime date;
    const bool read = DateTime::parse(text, date);
    EXPECT_EQ(read ? date.text() : "", expected) << text;
  }
  // Ticks are 100 ns long and count from the year 1: 719,162 days * 86,400 s * 10,000,000.
  EXPECT_EQ(DateTime::of({1970, 1, 1, 0, 0, 0}).ticks, 621355968000000000);
}

using ClockTest = WorldTest;

TEST_F(ClockTest, FollowsTheFrames) {
  world.clock.setWallClock(DateTime::of({2022, 12, 31, 23, 59, 59}));
  // Unlimited, a scale of 9 would give 9 s of game time. The expected 3 s are 0.05 s for each of
  // the 60 frames, so the clock limits it; wall time follows real time and ignores the scale.
  world.clock.setTimeScale(9);
  world.run(1);
  EXPECT_EQ(world.clock.frame(), 60);
  EXPECT_NEAR(world.clock.gameTime(), 3, 1e-5);
  EXPECT_NEAR(world.clock.realTime(), 1, 1e-5);
  EXPECT_EQ(world.clock.utcNow().text(), "2023-01-01 00:00:00");
  EXPECT_EQ(world.clock.localNow().text(), "2022-12-31 19:00:00");
}

TEST(RandomTest, IsEvenAndRepeatable) {
  Random random(7), same(7), other(8);
  int counts[6] = {}, matches = 0;
  for (int i = 0; i < 60'000; ++i) {
    // The upper end is excluded, so there are six values, each due 60,000 / 6 = 10,000 times.
    // Generators with different seeds also agree by chance one time in six.
    const int value = random.whole(-2, 4);
    ASSERT_EQ(value, same.whole(-2, 4));
    matches += value == other.whole(-2, 4);
    ++counts[value + 2];
  }
  for (const int count : counts) EXPECT_NEAR(count, 10'000, 400);
  EXPECT_NEAR(matches, 10'000, 400);
  // Sets the next draws in order: 0.999 of the range 0 to 10 gives 9, then unit() returns 0.25
  // itself. An empty range gives its lower end.
  random.expect({0.999f, 0.25f});
  EXPECT_EQ(random.whole(0, 10), 9);
  EXPECT_EQ(random.unit(), 0.25f);
  EXPECT_EQ(random.whole(5, 5), 5);
}

TEST(WallClock, IsThatOfThisComputer) {
  const World world;
  const std::time_t now = std::time(nullptr);
  EXPECT_EQ(world.clock.utcNow().parts().year, std::gmtime(&now)->tm_year + 1900);
}

}  // namespace
}  // namespace eng
