// Leaderboards, and the teams of those who are on them.
#include "rules/rankings.h"

#include "features/rankings/ui_rank.h"
#include "features/rankings/ui_rank_user_content.h"
#include "rules/season.h"
#include "support/lobby_test.h"
#include "support/panel_samples.h"

// Opens leaderboards by their number and checks the player's place, the rows, and the panel with
// the team of somebody listed. Boards and teams arrive late, so RankTest::show lets half a second
// pass before anything is read. The results come from the kept account, which the tests change
// before they open a board again.
PANEL(rankings) {
  game::UI_Rank::me->BtnCallMe(1);
}
PANEL(ranking_rewards) {
  game::UI_Rank::me->BtnCallMe(3);
}
PANEL(ranking_of_a_level) {
  game::UI_Rank::me->BtnCallMe(2);
}

namespace game {
namespace {

class RankTest : public LobbyTest {
 protected:
  void show(int board) {
    rank.BtnCallMe(board);
    world.run(0.5);
  }
  UI_Rank& rank = *UI_Rank::me;
  UI_RankUserContent& team = *UI_RankUserContent::me;
};

TEST_F(RankTest, ThePlayerStandsWhereTheResultSays) {
  show(3);
  EXPECT_EQ(rank.tx_myRank->text, "1000+");
  // The result is given together with the running season's number, since one from an earlier
  // season would not count.
  keptAccount().season.number = seasonOf(gameClock().utcNow());
  keptAccount().bestResults["season"] = 9999;
  show(3);
  EXPECT_EQ(rank.tx_myRank->text, "1");
  const Ref<Object> first = rank.grid->child(0), fourth = rank.grid->child(3);
  EXPECT_EQ(first->find("tx_point")->get<Label>()->text, "9 999");
  EXPECT_TRUE(first->find("im_rank123")->activeSelf());
  EXPECT_EQ(fourth->find("tx_rank")->get<Label>()->text, "4");
}

TEST_F(RankTest, AnAnswerThatComesTooLateIsNotShown) {
  show(1);
  const auto look = [&](int row) { rank.grid->child(row)->find("btn_look")->get<Button>()->press(); };
  look(1);
  // The second press comes before the first answer, so the team shown must be that of row 2,
  // whichever answer is there last.
  look(2);
  world.run(0.5);
  EXPECT_EQ(team.tx_userName->text, rank.grid->child(2)->find("tx_userName")->get<Label>()->text);
  look(3);
  // Closed before the answer comes, which must then not fill the panel.
  team.BtnCloseMe();
  world.run(0.5);
  EXPECT_FALSE(team.uI_ChildRankRoles[0]->object().activeSelf());
}

TEST_F(RankTest, AnOpenBoardBeginsAnewWithItsSeasonOrWeek) {
  // Seasons begin on Mondays, as weeks do
  for (const int board : {kSeasonBoard, kClashBoard}) {
    // Five seconds before the end; opening the board twice uses up one of them, and the eight
    // below carry the open board into the new season or week.
    world.clock.setWallClock(seasonOverTime(40 + board).plusSeconds(-5));
    show(board);  // the service knows the day
    meetAccount([&](Account& player) {
      player.season = {.number = 40 + board};
      player.bestResults = {{"season", 9999}, {"clash", 9999}};
    });
    show(board);
    EXPECT_EQ(rank.tx_myRank->text, "1");
    world.run(8);
    EXPECT_EQ(rank.tx_myRank->text, "1000+") << board;
  }
}

TEST_F(RankTest, HeroesStandByTheirLevels) {
  // Given in the order 12, 40, 25 and shown as 40, 25, 12; with three heroes the fourth place
  // stays hidden.
  team.CallMe({.teamData = {{"13|1|1", {.weaponKey = "3|2|1", .level = 12}},
                            {"0|1|1", {.weaponKey = "10|2|2", .level = 40}},
                            {"9|1|1", {.weaponKey = "6|2|3", .level = 25}}}},
              "Ines");
  EXPECT_EQ(team.uI_ChildRankRoles[0]->tx_roleLv->text, "Lv. 40");
  EXPECT_EQ(team.uI_ChildRankRoles[2]->tx_roleLv->text, "Lv. 12");
  EXPECT_FALSE(team.uI_ChildRankRoles[3]->object().activeSelf());
}

}  // namespace
}  // namespace game
