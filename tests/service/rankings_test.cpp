// Leaderboards: the player among players who are invented.
#include "backend/calls/rankings.h"

#include "backend/calls/clash.h"
#include "backend/calls/levels.h"
#include "rules/invasion.h"
#include "rules/item_rows.h"
#include "rules/rankings.h"
#include "rules/season.h"
#include "service/functions.h"
#include "service/new_players.h"
#include "support/service_test.h"

namespace game {
namespace {

// The fixture writes the player's own season result straight into the account and then asks the
// board, so no battle is fought. The season number is read from the test clock on each call of
// board, so a test that moves the clock has to do so first.
class RankingsTest : public ServiceTest {
 protected:
  RankingsTest() { signIn(sampleAccount()); }
  Json board(int own) {
    account().bestResults["season"] = own;
    account().season.number = seasonOf(world.clock.utcNow());
    return call(calls::GetPlayFabRankData{"Rank_Season"});
  }
};

// Raises the own result step by step on each board and remembers the last place, so a single step
// that costs a place fails the test. Places count down to 0, the top, which has to be reached with
// one more than the board's highest result.
TEST_F(RankingsTest, ABetterResultNeverCostsAPlace) {
  // Asked before any season result is stored: -1 stands for having no place, not for a place above
  // the first.
  EXPECT_EQ(call(calls::GetPlayFabRankData{"Rank_Season"})["myPosition"], -1);
  EXPECT_GE(board(5)["myPosition"], kPlacesCounted) << "a beginner";
  account().invasion.campaign = campaignAt(world.clock.utcNow());
  for (const RankBoard& each : kRankBoards) {
    int last = kPlacesCounted * 2;
    for (int own = 1; own <= int(each.top) + 1; ++own) {
      account().bestResults[each.result] = own;
      const int place = call(calls::GetPlayFabRankData{each.name})["myPosition"];
      ASSERT_LE(place, last) << each.name << own;
      // The second half matters for a result of 1 alone, where the place must still be behind
      // somebody.
      EXPECT_TRUE(own > 1 || place > 0) << each.name << ": others have won something, too";
      last = place;
    }
    EXPECT_EQ(last, 0) << each.name;
  }
  const Json first = board(200)["Leaderboard"];
  EXPECT_EQ(first[0]["DisplayName"], "Marrow");
  EXPECT_EQ(first.size(), 100u);
  EXPECT_EQ(call(calls::GetPlayFabRankData{"Rank_Soup"}), kNotPossible);
}

TEST_F(RankingsTest, NobodyWinsMoreThanTheSeasonAllows) {
  const RankBoard& season = *rankBoard(kSeasonBoard);
  for (int day = 1; day <= kSeasonDays; ++day) {
    // Lands a minute into each day: day 3 is 2 × 86400 + 60 = 172860 seconds after the start. The
    // leader may then have at most three days of attempts, but at least 6 or half the board's top,
    // whichever is less.
    world.clock.setWallClock(seasonOverTime(30).plusSeconds((day - 1) * 86'400. + 60));
    const int most = board(kSeasonAttempts * day)["Leaderboard"][0]["StatValue"];
    EXPECT_LE(most, kSeasonAttempts * day);
    EXPECT_GE(most, std::min(2 * day, int(season.top / 2)));
  }
  world.clock.setWallClock(seasonOverTime(30).plusSeconds(3600));
  EXPECT_GE(board(3)["myPosition"], kPlacesCounted) << "others have won their three battles, too";
}

TEST_F(RankingsTest, AWeekOfClashesIsPaidOnce) {
  const auto open = [this] { return call(calls::GetEnemyUserData{"Rank_ChongTu"}); };
  const auto points = [this] { return account().bestResults.contains("clash"); };
  world.clock.setWallClock(seasonOverTime(30).plusSeconds(3600));  // a Monday
  account().attempts.clashesToRank = 20;
  // The answer is the running total, 5 points a clash, so the twentieth gives 100. The twenty
  // entries set above are used up by then.
  for (int i = 1; i <= 20; ++i) EXPECT_EQ(call(calls::SaveChongTuRank{"true"}), 5 * i);
  EXPECT_EQ(call(calls::SaveChongTuRank{"true"}), kNotPossible) << "nobody entered another clash";
  EXPECT_EQ(open()["lastPlace"], -1);
  EXPECT_TRUE(points());

  world.clock.setWallClock(seasonOverTime(30).plusSeconds(9 * 86'400.));
  // Read before the board is opened, because opening it is what books the reward.
  const int diamonds = account().items[kDiamonds];
  const Json round = open();
  EXPECT_GE(round["lastPlace"], 0);
  const int paid = round["rankItemArr"]["items"]["20"];
  EXPECT_GE(paid, 60);
  EXPECT_EQ(account().items[kDiamonds], diamonds + paid);
  EXPECT_FALSE(points()) << "the board begins anew";
  EXPECT_EQ(open()["lastPlace"], -1);
}

TEST_F(RankingsTest, TheSamePlayersComeBack) {
  const Json before = board(50);
  // The id comes from the board itself, so the team asked for belongs to a player it really lists.
  const std::string id = before["Leaderboard"][7]["PlayerId"];
  const Json team = call(calls::GetPlayerTeamData{id, "rank"});
  EXPECT_EQ(team["teamData"].size(), 10u);
  startAgain();
  service->signIn(1);
  EXPECT_EQ(board(50), before);
  EXPECT_EQ(call(calls::GetPlayerTeamData{id, "rank"}), team);
  EXPECT_EQ(call(calls::GetPlayerTeamData{"me", "rank"})["teamData"].size(), 8u) << "the player's own";
}

TEST_F(RankingsTest, TheLowestTeamLeadsTheBoardOfALevel) {
  // As fewer team levels rank higher, -1 puts the player ahead of everybody. That is why the order
  // below is compared from the second row on.
  account().bestResults["cleared 1|3"] = -1;
  const Json victories = call(calls::GetRankData{"1|3"});
  ASSERT_GT(victories.size(), 5u);
  EXPECT_EQ(victories[0]["userName"], "Marrow");
  EXPECT_LE(victories[1]["teamLevel"], victories[2]["teamLevel"]);
}

TEST_F(RankingsTest, WhoHasWonALevelHasATeamThatCould) {
  // The boards run from the lowest team up, so a bound on the last row holds for those before it.
  const Json floor = call(calls::GetRankData{"1|20000"}), last = call(calls::GetRankData{"3|39"});
  EXPECT_LE(floor.back()["teamLevel"], 15) << "the first of the Lightspire";
  EXPECT_LE(last.back()["teamLevel"], 51) << "ten heroes of level 50";
  EXPECT_FALSE(last[0]["role"].begin()->at("talent").empty());
}

}  // namespace
}  // namespace game
