// Opponents of the clash, and clashes that are bought.
#include "backend/calls/clash.h"

#include <algorithm>
#include <set>

#include "backend/calls/levels.h"
#include "rules/geniuses.h"
#include "rules/item_rows.h"
#include "service/attempts.h"
#include "service/functions.h"
#include "service/new_players.h"
#include "service/tables.h"
#include "support/service_test.h"

namespace game {
namespace {

// Asks the service for opponents, looks up their teams by the ids in that list, and enters clashes
// to see the list change. Opponents are either invented or other accounts on the same computer,
// and both come through the same two calls. Entering a clash uses up an attempt and brings new
// opponents, so tests that fight often buy more when attemptsNow() shows none left.
class ClashServiceTest : public ServiceTest {
 protected:
  ClashServiceTest() { signIn(sampleAccount()); }
  Json opponents() { return call(calls::GetEnemyUserData{"Rank_ChongTu"})["playerTeamDate"]; }
  // The flag travels as the text "true" or "false"; false pays with gold.
  Json buy(bool inDiamonds) {
    return call(calls::BuyChongTuCount{.rc_useDimaond = inDiamonds ? "true" : "false"});
  }
};

// A team is several lists that refer to each other: each hero needs a weapon that is in "weaData",
// and there must be as many cells as heroes. A hero above the player's own level of 50 would also
// be wrong.
TEST_F(ClashServiceTest, EveryOpponentHasATeamThatFits) {
  constexpr int kHighest = 50;  // above it heroes would grow like beginners
  for (auto& [id, position] : account().positions) position.level = kHighest;
  const Json found = opponents();
  ASSERT_EQ(found.size(), 2u);
  for (const auto& [id, opponent] : found.items()) {
    const Json team = call(calls::GetPlayerTeamData{id, "chongtu"});
    ASSERT_TRUE(team.is_object()) << team;
    EXPECT_GE(team["teamData"].size(), 4u);
    EXPECT_EQ(team["chongtu_place"].size(), team["teamData"].size()) << "all have a cell";
    for (const auto& [hero, role] : team["teamData"].items()) {
      EXPECT_TRUE(team["weaData"].contains(role["weaponKey"].get<std::string>())) << hero;
      EXPECT_LE(role["level"], kHighest);
    }
  }
  // Ids like these get a text as their answer, not a team.
  for (const char* stranger : {"other|1500|2", "other|0|7", "Marrow", ""}) {
    EXPECT_TRUE(call(calls::GetPlayerTeamData{stranger, "chongtu"}).is_string()) << stranger;
  }
}

// Marrow stays at level 30 while a second account is set to 7, 26, 39 and 50. At 26 Marrow is the
// stronger one and comes as difficulty 3, at 39 the weaker one and comes as 2; at 7 and 50 the gap
// is too wide.
TEST_F(ClashServiceTest, AccountsOfAComputerMeetWhenTheyAreAsGood) {
  const std::string hero = account().positions.at(0).heroes[0], place = "3=" + hero;
  const auto growUp = [this](int level) {
    for (auto& [id, position] : account().positions) position.level = level;
  };
  account().profile.name = "Marrow";
  growUp(30);
  // The whole answer is searched as text, so the name may not turn up in any field.
  EXPECT_EQ(opponents().dump().find("Marrow"), std::string::npos);
  // The second place names no hero of the account. When the team is shown to others, just the
  // first place is left.
  call(calls::SaveSpecialModeTeam{{place, "4=9|9|9"}, "chongtu"});
  EXPECT_EQ(opponents().dump().find("Marrow"), std::string::npos) << "nobody meets himself";

  // From here on account() is the second player, and Marrow remains as somebody to be met.
  signIn(sampleAccount());
  account().items[kDiamonds] = 100'000;
  struct Case {
    int level, difficulty;  // 0: they never meet
  };
  for (const Case& c : {Case{7, 0}, {26, 3}, {39, 2}, {50, 0}}) {
    growUp(c.level);
    int met = 0;
    for (int clash = 0; clash < 4; ++clash) {
      const Json found = opponents();
      ASSERT_EQ(found.size(), 2u) << "an invented captain fills the list";
      // The iterator gives the opponent as its value and the id as its key, and the id is what the
      // team is asked for with.
      const auto opponent = std::find_if(found.begin(), found.end(),
                                         [](const Json& each) { return each["userName"] == "Marrow"; });
      if (opponent != found.end()) {
        ++met;
        EXPECT_EQ((*opponent)["difficulty"], c.difficulty);
        const Json team = call(calls::GetPlayerTeamData{opponent.key(), "chongtu"});
        EXPECT_EQ(team["chongtu_place"], Json::array({place}));
        EXPECT_TRUE(team["weaData"].contains(team["teamData"][hero]["weaponKey"]));
      }
      // Four levels with four clashes each need more than a day's free ones, hence the many
      // diamonds above.
      if (attemptsNow(account()).clashes == 0) buy(true);
      call(calls::CheckTickets{"1", "2", "0"});
    }
    // Two meetings in four clashes, neither fewer nor more, so that the same captain doesn't fill
    // every list.
    EXPECT_EQ(met, c.difficulty == 0 ? 0 : 2) << "level " << c.level << ": others come, too";
  }
}

TEST_F(ClashServiceTest, TeamsBringTheirDevicesAndWhatTheirCaptainLearnt) {
  for (auto& [id, position] : account().positions) position.level = 30;
  const auto geniuses = serviceTable(&Tables::dataGeniusM);
  const Json found = opponents();
  for (const auto& [id, opponent] : found.items()) {
    const Json team = call(calls::GetPlayerTeamData{id, "chongtu"});
    const std::vector<int> learnt = team["lordData"]["genius"];
    EXPECT_GT(learnt.size(), 10u);
    // A long list isn't enough: what was learnt must also be possible with the points that
    // GetAllPoint(50) gives.
    EXPECT_TRUE(canHaveGeniuses(learnt, GetAllPoint(50), *geniuses));
    EXPECT_GT(team["devData"].size(), 0u);
  }
  account().geniuses = {0, 2};
  // The player's own team comes from the same call and shows exactly what the account has learnt.
  EXPECT_EQ(call(calls::GetPlayerTeamData{"me", "rank"})["lordData"]["genius"], (Json{0, 2}));
}

// The list survives a restart, so nobody can get other opponents by starting again. Six clashes
// then show six different lists: the set holds their text, and a repeated one would leave it
// smaller.
TEST_F(ClashServiceTest, OpponentsStayUntilAClashIsFought) {
  const Json before = opponents();
  startAgain();
  service->signIn(1);
  EXPECT_EQ(opponents(), before);

  account().items[kDiamonds] = 1000;
  std::set<std::string> met;
  constexpr int kFought = 6;  // three of them are bought
  for (int i = 0; i < kFought; ++i) {
    if (attemptsNow(account()).clashes == 0) buy(true);
    // The list has to be read before the entry, which replaces it.
    met.insert(opponents().dump());
    call(calls::CheckTickets{"1", "2", "0"});
  }
  EXPECT_EQ(met.size(), kFought);
}

// Seven purchases cost 20 up to 180 diamonds, 600 in all, and leave nothing for an eighth. Gold
// has a price row of its own: it starts at 1000 although seven were bought already, so 2000 pays
// one and leaves too little for the next.
TEST_F(ClashServiceTest, FurtherClashesGetDearerUntilTheNextDay) {
  const int clashes = attemptsNow(account()).clashes;
  account().items = {{kDiamonds, 20 + 40 + 60 + 80 + 100 + 120 + 180}, {kGold, 2000}};
  for (int i = 0; i < 7; ++i) ASSERT_TRUE(buy(true).is_object());
  EXPECT_EQ(account().items[kDiamonds], 0);
  EXPECT_TRUE(buy(true).is_string());
  EXPECT_TRUE(buy(false).is_object());
  EXPECT_EQ(account().items[kGold], 1000) << "counted apart";
  EXPECT_TRUE(buy(false).is_string()) << "the second one costs 2000";
  EXPECT_EQ(account().attempts.clashes, clashes + 8);

  constexpr double kDay = 86400;
  world.clock.setWallClock(gameClock().utcNow().plusSeconds(kDay));
  // The next day the gold price is back at 1000. Clashes that were bought and not fought are gone:
  // there is the daily number and this one.
  EXPECT_TRUE(buy(false).is_object());
  EXPECT_EQ(account().items[kGold], 0);
  EXPECT_EQ(account().attempts.clashes, clashes + 1);
}

}  // namespace
}  // namespace game
