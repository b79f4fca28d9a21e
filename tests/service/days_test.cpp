// Gifts for signing in, letters, and rewards for what was reached.
#include "backend/calls/days.h"

#include "backend/calls/clash.h"
#include "backend/calls/load.h"
#include "backend/calls/store.h"
#include "rules/item_rows.h"
#include "rules/reward_tracks.h"
#include "service/functions.h"
#include "service/new_players.h"
#include "support/service_test.h"

namespace game {
namespace {

// Lets days pass by setting the clock and then making a call, since it is a call that makes the
// service notice the new day. What belongs to a day or week, such as gifts, tasks, attempts and
// bought packs, is then compared after clocks that ran right, ahead or behind. The days are those
// of March 2026, where weeks begin on the 2nd and the 9th. Letters, reward tracks and the breaking
// of cores are tried on the same account.
class DaysTest : public ServiceTest {
 protected:
  DaysTest() {
    signIn(beginnerAccount());
    beginDay(1);
  }
  // Every day begins at 9:00, so the distance between two of them is always whole days.
  void beginDay(int day) {
    world.clock.setWallClock(DateTime::of({2026, 3, day, 9, 0, 0}));  // the first is a Sunday
    call(calls::GetUserItems{});
  }
};

TEST_F(DaysTest, EachDayHasOneGiftAndTheNextLineFollowsTheSeventh) {
  const calls::GetDailyPackage claim;
  EXPECT_EQ(call(claim)["items"], Json::parse(R"({"50": 2, "1": 1000})"));
  EXPECT_EQ(call(claim), kNotPossible) << "twice on a day";
  // Starts over with a fresh beginner, because the first account has already had its gift of the
  // first day.
  startAgain();
  signIn(beginnerAccount());
  beginDay(1);
  for (int day = 1; day <= 7; ++day) {
    beginDay(day);
    EXPECT_TRUE(call(claim).is_object()) << day;
    EXPECT_EQ(account().signInDays.claimed, day);
  }
  EXPECT_EQ(account().weapons.size(), beginnerAccount().weapons.size() + 1) << "the seventh holds a weapon";
  beginDay(8);
  // The line is followed by the next one on the day after its seventh gift, with nothing claimed
  // of it yet.
  EXPECT_EQ(account().signInDays, (SignInDays{.line = 1, .canGet = true}));
  // After the last line the row goes back to 1 and not to 0.
  account().signInDays = {.line = 4, .claimed = 7};
  beginDay(9);
  EXPECT_EQ(account().signInDays.line, 1) << "the first is for newcomers";
}

// A day counts as new if it hasn't been seen, not if it is later than the last one. After the 25th
// the 3rd is still new, while the 2nd and the 25th can't be had again.
TEST_F(DaysTest, EachDayComesOnceWhateverClocksTell) {
  constexpr int kWrong = 25;
  const auto isNew = [&](int day) {
    beginDay(day);
    return call(calls::GetDailyPackage{}).is_object();
  };
  EXPECT_TRUE(isNew(2));
  account().attempts.clashesOfWeek = 5;
  EXPECT_TRUE(isNew(kWrong));
  EXPECT_FALSE(isNew(2));
  EXPECT_TRUE(isNew(3)) << "the wrong clock holds nothing up";
  EXPECT_FALSE(isNew(kWrong));
  EXPECT_FALSE(isNew(2));
  // The 2nd and the 4th lie in the same week, which was left for the 25th and returned to. The
  // count must outlast this and ends with the 9th.
  account().attempts.clashesOfWeek = 5;
  EXPECT_TRUE(isNew(4));
  EXPECT_EQ(account().attempts.clashesOfWeek, 5) << "the week has been, too";
  EXPECT_TRUE(isNew(9));
  EXPECT_EQ(account().attempts.clashesOfWeek, 0);
}

// Sets up a half-used 4th of March, visits a wrong day, uses up what can be had there, and comes
// back. Everything of the 4th must be as it was: neither refilled nor replaced by what was done on
// the wrong day.
TEST_F(DaysTest, AfterAWrongClockTheDayAndWeekGoOn) {
  constexpr int kYear = 365;
  beginDay(4);
  call(calls::GetDailyPackage{});
  Account& player = account();
  player.tasks = {{"daily|0", {.count = 2}}, {"week|1", {.count = 9, .isDone = true, .isRewarded = true}}};
  player.attempts.challenges = player.attempts.clashes = 0;
  player.attempts.clashesOfWeek = 5;
  player.claimed[kClashTrack] = {0};
  player.bestResults["clash"] = 70;
  // These parts each keep a day of their own. They are set to the current one, or their counts
  // would be taken for those of another day.
  player.season.day = player.talentBoxes.day = player.invasion.day = player.attempts.day;
  player.season.attempts = 1;
  player.talentBoxes.openedToday = player.invasion.boughtTickets = 2;
  player.shopping.cards[1] = {.until = "2027-01-01 00:00:00", .claimed = player.attempts.day};
  player.shopping.purchases["giftPack|0"] = {.made = 1, .since = "2026-03-04 09:00:00"};
  const Account before = player;

  // A year ahead, a year back, a later day of the same week, and a day of the next week.
  for (const int wrong : {4 + kYear, 4 - kYear, 7, 12}) {
    // Counted in seconds from the first of March, as beginDay() takes only days of that month and
    // 4 - 365 is -361.
    world.clock.setWallClock(DateTime::of({2026, 3, 1, 9, 0, 0}).plusSeconds(86'400. * (wrong - 1)));
    call(calls::GetUserItems{});
    EXPECT_EQ(player.tasks.find("daily|0"), nullptr) << wrong;
    // Marks the wrong day with a task that looks different, so that a mix-up with the 4th would
    // show as a count of 5 where 2 is expected.
    player.tasks["daily|0"] = {.count = 5, .isDone = true, .isRewarded = true};
    call(calls::GetDailyPackage{});
    call(calls::GetVIPCardItems{});
    call(calls::MoneyBuyPack{{"0", "1"}});
    beginDay(4);
    EXPECT_EQ(player.tasks.find("daily|0")->count, 2) << wrong;
    EXPECT_EQ(player.tasks.find("week|1")->count, 9) << wrong;
    EXPECT_EQ(player.claimed, before.claimed) << wrong;
    EXPECT_EQ(player.bestResults, before.bestResults) << wrong;
    EXPECT_EQ(player.attempts, before.attempts) << wrong;
    EXPECT_EQ(player.season, before.season) << wrong;
    EXPECT_EQ(player.talentBoxes.openedToday, 2) << wrong;
    EXPECT_EQ(player.invasion.boughtTickets, 2) << wrong;
    EXPECT_EQ(call(calls::GetDailyPackage{}), kNotPossible) << wrong;
    EXPECT_EQ(call(calls::GetVIPCardItems{}), "L_jinriyilingq") << wrong;
    // Passes over the year back; the pack is asked for again after the three clocks that ran
    // ahead.
    if (wrong < 4) continue;
    EXPECT_EQ(call(calls::MoneyBuyPack{{"0", "1"}}), "L_store_soldout") << wrong;
  }
  beginDay(9);
  EXPECT_EQ(player.attempts.clashesOfWeek, 0) << "a new week";
  EXPECT_FALSE(player.tasks.contains("week|1"));
  // The 12th was visited by the last wrong clock, and its rewarded task comes back with it, so it
  // can't be earned a second time.
  beginDay(12);
  EXPECT_TRUE(player.tasks.at("daily|0").isRewarded) << "this day has been";
}

// A stored week that lies ahead of the day doesn't end the current one: the count of 5 is kept on
// the 5th. The 9th begins a new week, which is stored under its Monday.
TEST_F(DaysTest, AWeekThatAnEarlierVersionTookForAnotherGoesOn) {
  beginDay(4);
  Account& player = account();
  player.attempts.week = "2026-05-04";  // of a clock that was ahead
  player.attempts.pastDays = {"2026-03-03", "2026-05-05"};
  player.attempts.clashesOfWeek = 5;
  beginDay(5);
  EXPECT_EQ(player.attempts.clashesOfWeek, 5);
  beginDay(9);
  EXPECT_EQ(player.attempts.clashesOfWeek, 0);
  EXPECT_EQ(player.attempts.week, "2026-03-09");
}

// The result of a week is paid when the clash is looked at in a later week. The jump to the 25th
// happens without such a look and must leave the 5000 where they are, so the 2nd can pay them. By
// the 9th there is no new result to pay.
TEST_F(DaysTest, ThePlaceOfAWeekIsPaidOnceWhateverClocksTell) {
  const auto isPaid = [&](int day) {
    beginDay(day);
    return !call(calls::GetEnemyUserData{})["rankItemArr"]["items"].empty();
  };
  account().bestResults["clash"] = 5000;
  call(calls::GetTitleNews{});
  beginDay(25);  // a wrong clock, and the clash isn't looked at
  EXPECT_FALSE(isPaid(1));
  EXPECT_EQ(account().bestResults.at("clash"), 5000);
  EXPECT_TRUE(isPaid(2)) << "the first is a Sunday";
  EXPECT_FALSE(isPaid(1));
  EXPECT_FALSE(isPaid(2));
  EXPECT_FALSE(isPaid(9));
}

TEST_F(DaysTest, TracksPayEachRowOnce) {
  // Both the row and the track travel as text, and claimed rows are kept under the track's text,
  // as in claimed.at("3").
  const auto claim = [&](int row, int track) {
    return call(calls::GetLevelStarReward{std::to_string(row), std::to_string(track)});
  };
  constexpr int kWeapons = 3, kGrowthFund = 2, kClashes = 1;
  EXPECT_EQ(claim(0, kWeapons), kNotPossible) << "nothing forged";
  // Eight are enough for rows 0 and 1 but not for row 2. A row past the end of the table is
  // refused like one that isn't reached.
  account().uses["buildCount"] = 8;
  EXPECT_EQ(claim(0, kWeapons)["items"], Json::parse(R"({"12": 5, "13": 1})"));
  EXPECT_EQ(claim(0, kWeapons), kNotPossible) << "twice";
  EXPECT_TRUE(claim(1, kWeapons).is_object());
  EXPECT_EQ(claim(2, kWeapons), kNotPossible) << "15 are needed";
  EXPECT_EQ(claim(99, kWeapons), kNotPossible);
  EXPECT_EQ(account().claimed.at("3"), (std::vector{0, 1}));

  // The stars come first, to show that they don't help as long as the fund isn't bought.
  account().levelStars = {{"1|0", 3}, {"1|1", 3}};
  EXPECT_EQ(claim(0, kGrowthFund), kNotPossible) << "without the fund";
  account().uses["buyJiJin"] = 1;
  EXPECT_TRUE(claim(0, kGrowthFund).is_object());

  account().attempts.clashesOfWeek = 1;
  EXPECT_TRUE(claim(0, kClashes).is_object());
  // The 2nd is a Monday. Row 0 can be claimed again, but needs a clash of the new week, so the
  // count is set once more.
  beginDay(2);
  account().attempts.clashesOfWeek = 1;
  EXPECT_TRUE(claim(0, kClashes).is_object()) << "a new week";
}

// The box belongs to a difficulty: level 4 won on the first one doesn't open it, and one star on
// the second does.
TEST_F(DaysTest, ABoxOpensWithTheLastLevelOfItsChapter) {
  const calls::GetLevelStageReward hard{"2"};  // of the first chapter
  account().levelStars = {{"1|4", 3}};
  EXPECT_EQ(call(hard), kNotPossible);
  account().levelStars["2|4"] = 1;
  EXPECT_EQ(call(hard)["items"]["20"], 100);
  EXPECT_EQ(call(hard), kNotPossible) << "twice";
}

// Asking again doesn't bring a letter twice. While something is enclosed, neither "-1" removes the
// letter nor "1" marks it; after the items were taken, "-1" does remove it.
TEST_F(DaysTest, LettersComeOnceAndStayUntilWhatIsEnclosedIsTaken) {
  const auto letters = [&] { return call(calls::GetTitleNews{}); };
  ASSERT_EQ(letters().size(), 1);
  const std::string welcome = letters()[0]["newsID"];
  EXPECT_EQ(letters()[0]["get"], "20=100|68=2|50=1");
  const int diamonds = account().items[kDiamonds];
  call(calls::MailStatusSet{{welcome + "|-1"}});
  EXPECT_EQ(letters().size(), 1) << "it isn't empty yet";
  EXPECT_EQ(call(calls::MailStatusSet{{welcome + "|1"}}), kNotPossible);
  EXPECT_EQ(call(calls::MailItemTake{welcome})["items"]["20"], 100);
  EXPECT_EQ(call(calls::MailItemTake{welcome}), kNotPossible);
  EXPECT_EQ(account().items[kDiamonds], diamonds + 100);
  call(calls::MailStatusSet{{welcome + "|-1"}});
  EXPECT_EQ(letters().size(), 0);

  account().levelStars["1|4"] = 3;
  ASSERT_EQ(letters().size(), 1);
  EXPECT_EQ(letters()[0]["content"], "mail_gift_code") << "after the first chapter";
  // Cleared away, so that the birthday letter is the only one counted next.
  call(calls::MailStatusSet{{letters()[0]["newsID"].get<std::string>() + "|-1"}});

  world.clock.setWallClock(DateTime::of({2026, 6, 21, 9, 0, 0}));
  EXPECT_EQ(letters().size(), 1) << "the harbour's birthday";
  // A day before the next birthday there is still just the letter of 2026. On the 24th, three days
  // late, that of 2027 has joined it.
  world.clock.setWallClock(DateTime::of({2027, 6, 20, 9, 0, 0}));
  EXPECT_EQ(letters().size(), 1);
  world.clock.setWallClock(DateTime::of({2027, 6, 24, 9, 0, 0}));
  EXPECT_EQ(letters().size(), 2) << "for who was away on the day";
}

// Each entry is "talent|quality:count", and one that can't be done stops the whole request: more
// than are owned, a negative count, or a locked core.
TEST_F(DaysTest, CoresBecomeExperienceUnlessTheyAreLocked) {
  account().talentBooks = {
      {"5|1", {.count = 3}}, {"5|3", {.count = 1}}, {"7|2", {.count = 1, .isLocked = true}}};
  account().talents = {};
  EXPECT_EQ(call(calls::Break{"1", {"5|1:4"}}), kNotPossible);
  EXPECT_EQ(call(calls::Break{"1", {"5|1:-1"}}), kNotPossible);
  EXPECT_EQ(call(calls::Break{"1", {"5|1:1", "7|2:1"}}), "L_lockingcanun");
  EXPECT_EQ(account().talentBooks.at("5|1").count, 3) << "all or nothing";
  // Cores of different quality add to one sum for their talent, so the answer has a single entry
  // for 5.
  EXPECT_EQ(call(calls::Break{"1", {"5|1:2", "5|3:1"}}), Json::parse(R"({"5": 190})"));
  EXPECT_EQ(account().talents.at(5).experience, 190);
  EXPECT_EQ(account().talentBooks.at("5|1").count, 1);
}

// The order of claims doesn't matter: {1, 0} leads to row 2. When all three are claimed the result
// is 3, one past the last row.
TEST(RewardTracksTest, TheNextRewardFollowsTheHighestThatWasClaimed) {
  EXPECT_EQ(nextReward({}, 3), 0);
  EXPECT_EQ(nextReward({1, 0}, 3), 2);
  EXPECT_EQ(nextReward({0, 1, 2}, 3), 3);
  const DateTime now = DateTime::of({2026, 3, 1, 9, 0, 0});
  EXPECT_FALSE(isTrackOver("", now));
  // A track counts as over once less than a minute is left: at 60 seconds it still runs, at 59 it
  // doesn't. Without an end it never is.
  EXPECT_FALSE(isTrackOver("2026-03-01 09:01:00", now));
  EXPECT_TRUE(isTrackOver("2026-03-01 09:00:59", now));
}

}  // namespace
}  // namespace game
