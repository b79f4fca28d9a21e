// Battles: what they cost, what they give, and that nobody gets it twice.
#include "backend/calls/levels.h"
#include "backend/calls/load.h"
#include "rules/item_rows.h"
#include "service/lists.h"
#include "support/service_test.h"

namespace game {
namespace {

class BattlesTest : public ServiceTest {
 protected:
  BattlesTest() { signIn(Account::beginner()); }

  using Items = OrderedMap<int, int>;
  Json enter(int mode, int difficulty, int line) {
    return call(calls::CheckTickets{std::to_string(mode), std::to_string(difficulty), std::to_string(line)});
  }
  Json enterStory(int level) { return enter(0, 1, level); }
  Json win(const std::string& level, int stars = 3) {
    return call(calls::SaveLevelOpen{level, stars})["items"];
  }
  void setWon(int first, int count) {
    for (int i = 0; i < count; ++i) account().levelStars["1|" + std::to_string(first + i)] = 1;
  }
};

TEST_F(BattlesTest, AVictoryIsRewardedOnce) {
  const Json nothing = Json::array();
  const int gold = account().items[kGold];
  EXPECT_EQ(win("1|0"), nothing) << "a battle that never was";
  EXPECT_EQ(enterStory(0), "1");
  EXPECT_EQ(win("1|1"), nothing) << "another level";
  EXPECT_EQ(win("1|0", 2), itemList({{1, 300}, {2, 260}, {20, 50}, {50, 1}}));
  EXPECT_EQ(win("1|0"), nothing);
  EXPECT_EQ(enterStory(0), "1");
  EXPECT_EQ(win("1|0", 1), itemList({{1, 150}, {2, 130}}));
  EXPECT_EQ(account().items[kGold], gold + 450);
  EXPECT_EQ(call(calls::GetLevelOpenData{}), Json::parse(R"([{"levelInfo":"1|0","starInfo":2}])"));
}

TEST_F(BattlesTest, EntriesAreCheckedAndPaid) {
  constexpr int kClash = 1, kTower = 2, kChallenge = 3, kLoop = 4, kInvasion = 6;
  setWon(0, 3);
  setWon(40000, 2);
  account().items = {{kHuntTickets, 19}, {kTowerTickets, 1}, {kStamina, 9}};
  const struct {
    int mode, difficulty, line;
    std::string answer;
    Items left;  ///< of each ticket
  } cases[] = {
      {0, 1, 4, "0", {{kHuntTickets, 19}, {kTowerTickets, 1}, {kStamina, 9}}},  // not reached
      {0, 2, 3, "0", {{kHuntTickets, 19}, {kTowerTickets, 1}, {kStamina, 9}}},
      {0, 1, 3, "1", {{kHuntTickets, 19}, {kTowerTickets, 1}, {kStamina, 4}}},
      {0, 1, 3, "0", {{kHuntTickets, 19}, {kTowerTickets, 1}, {kStamina, 4}}},  // tired
      {kLoop, 1, 2, "1", {{kHuntTickets, 19}, {kTowerTickets, 1}, {kStamina, 0}}},
      {kTower, 1, 20000, "1", {{kHuntTickets, 19}, {kTowerTickets, 0}, {kStamina, 0}}},
      {kTower, 1, 0, "0", {{kHuntTickets, 19}, {kTowerTickets, 0}, {kStamina, 0}}},
      {kInvasion, 1, 3, "1", {{kHuntTickets, 9}, {kTowerTickets, 0}, {kStamina, 0}}},
      {kInvasion, 1, 3, "0", {{kHuntTickets, 9}, {kTowerTickets, 0}, {kStamina, 0}}},
  };
  for (const auto& [mode, difficulty, line, answer, left] : cases) {
    EXPECT_EQ(enter(mode, difficulty, line), answer) << mode << '|' << line;
    EXPECT_EQ(itemList(account().items), itemList(left)) << mode << '|' << line;
  }

  const auto attempts = [this] { return call(calls::GetDay{})["dailyPackage"]["saveTime"]; };
  EXPECT_EQ(attempts()["chongTu"]["remainCount"], 3);
  for (const char* answer : {"1", "1", "1", "0"}) EXPECT_EQ(enter(kClash, 3, 0), answer);
  EXPECT_EQ(attempts()["chongTu"]["remainCount"], 0);
  EXPECT_EQ(enter(kChallenge, 1, 12), "1");
  EXPECT_NE(win("1|10012"), Json::array());
  EXPECT_EQ(attempts()["chall"]["remainCount"], 1);
  world.clock.setWallClock(gameClock().utcNow().plusSeconds(86400));
  EXPECT_EQ(attempts()["chall"]["remainCount"], 2);
}

TEST_F(BattlesTest, TenLevelsInARow) {
  for (int level = 0; level < 10; ++level) {
    ASSERT_EQ(enterStory(level), "1") << level;
    EXPECT_NE(win("1|" + std::to_string(level)), Json::array()) << level;
  }
  EXPECT_EQ(account().levelStars.size(), 10u);
}

TEST_F(BattlesTest, ADefeatPaysForTheWavesThatWereHeld) {
  setWon(0, 1);
  const Json nothing = Json::array();
  const auto lose = [this](int waves) {
    return call(calls::LevelFailureReward{"0", "1|1", std::to_string(waves), "1000"});
  };
  EXPECT_EQ(lose(3), nothing);
  enterStory(1);
  EXPECT_EQ(lose(1), nothing);
  enterStory(1);
  enterStory(1);  // given up, and begun again
  EXPECT_EQ(lose(9999), itemList({{1, 190}, {2, 175}, {8, 2}})) << "half of it, however many were claimed";
  EXPECT_NE(win("1|1"), nothing);
  EXPECT_EQ(lose(9999), nothing);
}

TEST_F(BattlesTest, TheTowerIsSweptForTickets) {
  const auto sweep = [this](int layer, int times) {
    return call(calls::SaveLevelPata{"1|" + std::to_string(20000 + layer), 0, std::to_string(times)});
  };
  account().items = {{kTowerTickets, 5}};
  EXPECT_EQ(sweep(0, 1), nullptr) << "never won";
  setWon(20000, 1);
  EXPECT_EQ(sweep(0, 6), nullptr);
  EXPECT_EQ(sweep(0, 5), itemList({{1, 1505}, {2, 400}, {8, 30}}));
  EXPECT_EQ(account().items[kTowerTickets], 0);
}

}  // namespace
}  // namespace game
