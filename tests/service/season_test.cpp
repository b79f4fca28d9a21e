// Seasons: attempts, floors, and what the end brings.
#include "rules/season.h"

#include "backend/calls/levels.h"
#include "backend/calls/load.h"
#include "backend/calls/season.h"
#include "data/account/rewards.h"
#include "rules/item_rows.h"
#include "rules/level_rewards.h"
#include "rules/levels.h"
#include "rules/rankings.h"
#include "service/functions.h"
#include "service/new_players.h"
#include "service/tables.h"
#include "support/service_test.h"

namespace game {
namespace {

// Runs the season calls against the service with a clock the test sets. Day 0 begins an hour after
// season 20 ended, a season lasts 28 days, and each jump in time is followed by the call that
// closes a season if one is over.
class SeasonTest : public ServiceTest {
 protected:
  SeasonTest() {
    signIn(beginnerAccount());
    beginDay(0);
  }
  /// Days since a season began.
  void beginDay(int day) {
    world.clock.setWallClock(seasonOverTime(20).plusSeconds(day * 86'400. + 3600));
    call(calls::SeasonOverSetData{});
  }
  Json enter(int floor) { return call(calls::CheckTickets{"5", "1", std::to_string(floor)}); }
  // Takes an attempt, enters and saves a win. If entering is refused, the refusal is returned in
  // place of the rewards, so callers should check for an object first.
  Json win(int floor, const char* map) {
    EXPECT_EQ(call(calls::MinusSeasonCount{}), nullptr);
    const Json battle = enter(floor);
    if (!battle.is_number()) return battle;
    return call(calls::SaveLevelSeason{battle.get<int>(), "1|" + std::to_string(50000 + floor), map});
  }
};

TEST_F(SeasonTest, EachAttemptIsOneBattle) {
  EXPECT_EQ(enter(0), "L_tip_nocount") << "no attempt was taken";
  for (int left = 2; left >= 0; --left) {
    EXPECT_EQ(call(calls::MinusSeasonCount{}), nullptr);
    EXPECT_EQ(account().season.attempts, left);
  }
  EXPECT_EQ(call(calls::MinusSeasonCount{}), "L_tip_nocount");
  // This refusal must not use up the attempt, since the next line still enters with it.
  EXPECT_EQ(enter(1), "L_tip_weidatiaojian") << "the floor above isn't won";
  EXPECT_TRUE(enter(0).is_number());
  // Taking an attempt gives up the one before, so three taken in a row are worth a single battle.
  EXPECT_EQ(enter(0), "L_tip_nocount") << "three attempts, but only the last one wasn't given up";
  beginDay(1);
  EXPECT_EQ(account().season.attempts, 3);
}

TEST_F(SeasonTest, AMapRaisesTheRewards) {
  const Json plain = win(0, "0"), raised = win(0, "3");  // +20%
  // Stops here if the win was refused, as the lines below read fields of the answer.
  ASSERT_TRUE(raised.is_object()) << raised;
  EXPECT_EQ(plain["items"]["1"], 1200);
  // 1202 x 1.2 is 1442.4, cut to 1442.
  EXPECT_EQ(raised["items"]["1"], 1442) << "a floor that was won gives 1202";
  EXPECT_EQ(raised["devices"].size(), 1);
  EXPECT_EQ(win(0, "99"), kNotPossible);
}

TEST_F(SeasonTest, ItsEndPaysOnceAndTheClimbBeginsAnew) {
  // Wins are written straight into the account instead of fighting 45 battles; keep() stores them
  // so that they count for the service.
  for (int floor = 0; floor < 45; ++floor) account().levelStars["1|" + std::to_string(50000 + floor)] = 0;
  account().levelStars["1|40003"] = 0;
  service->keep();
  beginDay(27);
  EXPECT_EQ(account().season.last, SeasonEnd{}) << "the last day";
  EXPECT_EQ(call(calls::SeasonOverGetAndReturnItem{}), kNotPossible);

  // One minute past the end, and set without beginDay, so that the season is over but not closed
  // yet. Attempts are refused until then.
  world.clock.setWallClock(seasonOverTime(21).plusSeconds(60));
  EXPECT_EQ(call(calls::MinusSeasonCount{}), "L_season_over");
  EXPECT_EQ(call(calls::SeasonOverSetData{}), true);
  const SeasonEnd end = account().season.last;
  EXPECT_EQ(end.floors, 45);
  EXPECT_EQ(end.newDevices, 2);
  EXPECT_GT(end.place, 0);
  EXPECT_FALSE(account().levelStars.contains("1|50000"));
  EXPECT_TRUE(account().levelStars.contains("1|40003")) << "another climb";
  // Closing reports true only once; a second call finds nothing left to do.
  EXPECT_EQ(call(calls::SeasonOverSetData{}), false);

  // The reward has to outlast a restart of the service, so it is collected after signing in again.
  startAgain();
  service->signIn(1);
  const int diamonds = account().items[kDiamonds];
  const Json rewards = call(calls::SeasonOverGetAndReturnItem{});
  ASSERT_EQ(rewards["devices"].size(), 2) << rewards;
  // The first bar of the key is followed at once by 4 and another bar, so both devices are of
  // quality 4.
  for (const Json& key : rewards["devices"])
    EXPECT_EQ(key.get<std::string>().find("|4|"), key.get<std::string>().find('|'));
  EXPECT_EQ(account().items[kDiamonds], diamonds + end.diamonds);
  EXPECT_EQ(call(calls::SeasonOverGetAndReturnItem{}), kNotPossible) << "twice";
  EXPECT_TRUE(enter(0).is_string());
}

TEST(SeasonRules, GiveMonstersEachGainOnce) {
  // Gain 5 is drawn already and must not come twice. The rule of another type is passed over, so
  // its 3 is not added either.
  std::vector<int> drawn{5};
  addGainsByRules({{._typeID = kCheaperHero, ._float = 3},
                   {._typeID = kMonstersGain, ._float = 5},
                   {._typeID = kMonstersGain, ._float = 6}},
                  drawn);
  EXPECT_EQ(drawn, (std::vector{5, 6}));
}

TEST_F(SeasonTest, LettersAboutItComeToWhoCanEnter) {
  const std::size_t before = account().mails.size();
  beginDay(28);
  EXPECT_EQ(account().mails.size(), before);
  // This win is what lets the player in. Without it, day 28 brought no letters; with it, the next
  // change of season brings two.
  account().levelStars["1|16"] = 3;
  service->keep();
  beginDay(56);
  EXPECT_EQ(account().mails.size(), before + 2);
}

TEST_F(SeasonTest, AWrongClockEndsNoClimb) {
  // Layers count from 0, so the highest one plus 1 is the number of floors won, and 0 if there are
  // none.
  const auto floors = [this] { return highestLayer(account().levelStars, kSeasonClimb) + 1; };
  // The clock jumps one season ahead, then one and two back. Each time the climb is closed with
  // its 45 floors, and returning to day 0 must bring them back and withdraw the reward that was
  // not collected yet.
  for (const int wrong : {28, -28, -56}) {
    SCOPED_TRACE(wrong);
    for (int floor = 0; floor < 45; ++floor) account().levelStars["1|" + std::to_string(50000 + floor)] = 0;
    service->keep();
    beginDay(wrong);
    EXPECT_EQ(floors(), 0);
    EXPECT_EQ(account().season.last.floors, 45);
    beginDay(0);
    EXPECT_EQ(floors(), 45);
    EXPECT_EQ(account().season.last, SeasonEnd{}) << "paid when it ends";
  }

  // Two climbs wait for their reward, and only the second one was cut short
  beginDay(28);
  const SeasonEnd first = account().season.last;
  // The second climb has a single floor, which tells it apart from the first one in the checks
  // below.
  account().levelStars["1|50000"] = 0;
  service->keep();
  beginDay(56);
  // The first reward was not collected, so closing the second climb must not lower what is
  // waiting.
  EXPECT_GE(account().season.last.diamonds, first.diamonds);
  beginDay(28);
  EXPECT_EQ(floors(), 1);
  // Going back one season undoes only the second climb; the first one really ended and keeps its
  // reward.
  EXPECT_EQ(account().season.last, first);

  // Once the reward is collected the climb can't be restored, or it would be paid a second time.
  call(calls::SeasonOverGetAndReturnItem{});
  beginDay(0);
  EXPECT_EQ(floors(), 0) << "its reward was taken";
}

TEST_F(SeasonTest, PlacesArePaidByTheirBand) {
  const auto bands = serviceTable<MyDataClass>("DataRankReward_Season");
  // Places count from 0. The cases sit on the edges of the bands: 9 and 10 fall into different
  // ones, 999 is the last that is paid, and -1 gets nothing.
  const std::pair<int, const char*> cases[] = {{-1, ""},       {0, "20|1500"},  {3, "20|750"}, {9, "20|750"},
                                               {10, "20|600"}, {999, "20|150"}, {1000, ""}};
  for (const auto& [place, reward] : cases) {
    EXPECT_EQ(rewardsOfPlace(*bands, place), rewardsIn(reward)) << place;
  }
}

TEST_F(SeasonTest, WhoWonMoreHasBeatenMore) {
  // The share is drawn by chance, so each case is repeated and checked by its bounds. These don't
  // overlap between 3 and 4 floors: at most 20 against at least 23.
  const struct { int floors, low, high; } cases[] = {{3, 8, 20}, {4, 23, 37}, {100, 80, 89}, {101, 99, 99}};
  for (const auto& [floors, low, high] : cases) {
    for (int i = 0; i < 50; ++i) {
      const int beaten = GetHighUserPerDes(floors, 100, chance());
      EXPECT_TRUE(beaten >= low && beaten <= high) << floors << ": " << beaten;
    }
  }
  EXPECT_EQ(GetHighUserPerDes(1, 99, chance()), 99);
}

TEST_F(SeasonTest, DeeperFloorsNeverPayLess) {
  const auto table = serviceTable(&Tables::dataLevelSeasonM);
  OrderedMap<int, int> before;
  for (int floor = 0; floor < 70; ++floor) {
    for (const LevelReward& reward :
         levelRewards((*table)[climbRow(floor)], {.mode = LevelMode::Season, .layer = floor})) {
      // Only gold and experience have to grow steadily with the floor. An item that a floor
      // doesn't pay keeps its last count for the next comparison.
      if (reward.item != kGold && reward.item != kExperience) continue;
      EXPECT_GE(reward.count, before[reward.item]) << "floor " << floor;
      before[reward.item] = reward.count;
    }
  }
}

TEST_F(SeasonTest, DeeperFloorsDrawStrongerMonsters) {
  const auto gains = serviceTable<GroupSkillDataClass>("DataSeasonAtt_Enemy");
  // Floors count from 0, so 49 and 99 are the first of a new stage: the rows move up, and from 49
  // on two gains are drawn.
  const struct {
    int floor, first, last;
    std::size_t gains;
  } cases[] = {{0, 0, 14, 1}, {48, 0, 14, 1}, {49, 9, 24, 2}, {98, 9, 24, 2}, {99, 14, 29, 2}};
  // A fixed seed makes the draws repeatable, and 400 of them are enough to meet both ends of each
  // range of about 15 rows.
  Random luck(3);
  for (const auto& [floor, first, last, count] : cases) {
    int previous = -1, lowest = 99, highest = -1;
    for (int i = 0; i < 400; ++i) {
      // The row drawn before is handed in and must not come again; -1 stands for none on the first
      // draw.
      const int row = GetEnemyLine(floor, previous, luck);
      EXPECT_NE(row, previous);
      previous = row;
      lowest = std::min(lowest, row);
      highest = std::max(highest, row);
      const std::vector<int> drawn = drawMonsterGains(floor, *gains, luck);
      ASSERT_EQ(drawn.size(), count);
      if (count < 2) continue;
      EXPECT_NE(drawn[0], drawn[1]);
      // Type 13 may be among the two gains once but not twice.
      EXPECT_FALSE((*gains)[drawn[0]]._typeID == 13 && (*gains)[drawn[1]]._typeID == 13)
          << "one skill at most";
    }
    EXPECT_EQ(lowest, first) << floor;
    EXPECT_EQ(highest, last) << floor;
  }
}

}  // namespace
}  // namespace game
