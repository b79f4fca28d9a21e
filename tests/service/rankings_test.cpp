// Leaderboards: the player among players who are invented.
#include "backend/calls/rankings.h"

#include "rules/rankings.h"
#include "service/functions.h"
#include "service/new_players.h"
#include "support/service_test.h"

namespace game {
namespace {

class RankingsTest : public ServiceTest {
 protected:
  RankingsTest() { signIn(sampleAccount()); }
  Json board(int own) {
    account().bestResults["season"] = own;
    return call(calls::GetPlayFabRankData{"Rank_Season"});
  }
};

TEST_F(RankingsTest, ABetterResultNeverCostsAPlace) {
  EXPECT_EQ(call(calls::GetPlayFabRankData{"Rank_Season"})["myPosition"], -1);
  EXPECT_GE(board(5)["myPosition"], kPlacesCounted) << "a beginner";
  for (const RankBoard& each : kRankBoards) {
    int last = kPlacesCounted * 2;
    for (int own = 1; own <= int(each.top) + 1; ++own) {
      account().bestResults[each.result] = own;
      const int place = call(calls::GetPlayFabRankData{each.name})["myPosition"];
      ASSERT_LE(place, last) << each.name << own;
      last = place;
    }
    EXPECT_EQ(last, 0) << each.name;
  }
  const Json first = board(200)["Leaderboard"];
  EXPECT_EQ(first[0]["DisplayName"], "Marrow");
  EXPECT_EQ(first.size(), 100u);
  EXPECT_EQ(call(calls::GetPlayFabRankData{"Rank_Soup"}), kNotPossible);
}

TEST_F(RankingsTest, TheSamePlayersComeBack) {
  const Json before = board(50);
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
  account().bestResults["cleared 1|3"] = -1;
  const Json victories = call(calls::GetRankData{"1|3"});
  ASSERT_GT(victories.size(), 5u);
  EXPECT_EQ(victories[0]["userName"], "Marrow");
  EXPECT_LE(victories[1]["teamLevel"], victories[2]["teamLevel"]);
}

}  // namespace
}  // namespace game
