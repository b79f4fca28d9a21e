// Battles: what they cost, what they give, and that nobody gets it twice.
#include "backend/calls/challenge.h"
#include "backend/calls/levels.h"
#include "rules/challenge.h"
#include "rules/item_rows.h"
#include "rules/levels.h"
#include "service/attempts.h"
#include "service/functions.h"
#include "service/new_players.h"
#include "support/service_test.h"

namespace game {
namespace {

// Signs a beginner in and plays battles through the service's calls: a battle is entered first,
// and the number from that answer is what a victory or defeat is reported with. The helpers turn
// numbers into the text that calls expect and leave refusals as they are, so a test can compare an
// answer with either items or a term. The tests of one case share the signed-in account, so each
// step finds the tickets, stars and gold that the steps before it left.
class BattlesTest : public ServiceTest {
 protected:
  BattlesTest() { signIn(beginnerAccount()); }

  using Items = OrderedMap<int, int>;
  /// The battle's id, or the term of a refusal.
  Json enter(int mode, int difficulty, int line) {
    return call(calls::CheckTickets{std::to_string(mode), std::to_string(difficulty), std::to_string(line)});
  }
  // For entries that have to succeed: a refusal is text, and get<int>() throws on it, which ends
  // the test.
  int enterStory(int level) { return enter(0, 1, level).get<int>(); }
  /// The items that it gave.
  Json win(int battle, const std::string& level, int stars = 3) {
    return itemsOf(call(calls::SaveLevelOpen{battle, level, stars}));
  }
  // A victory answers with an object that holds "items", a refusal with a bare value. The latter
  // is passed on, so one comparison serves for both.
  static Json itemsOf(const Json& answer) { return answer.is_object() ? answer["items"] : answer; }
  // Writes the expected items with the same kind that writes accounts, so both sides of a
  // comparison have the same form.
  static Json items(const Items& items) {
    Json json;
    kindOf<Items>().write(&items, json);
    return json;
  }
  // Marks story keys of difficulty 1 with one star each: setWon(0, 3) sets "1|0", "1|1" and "1|2".
  // Nothing is entered, paid or rewarded.
  void setWon(int first, int count) {
    for (int i = 0; i < count; ++i) account().levelStars["1|" + std::to_string(first + i)] = 1;
  }
};

// The same battle is reported twice and both reports get the full list, but gold grows once for
// it: 240, then 120 for the second battle, makes 360. The second battle earned one star, and the
// two of the first are kept.
TEST_F(BattlesTest, AVictoryIsRewardedOnce) {
  const int gold = account().items[kGold];
  EXPECT_EQ(win(1, "1|0"), kNotPossible) << "a battle that never was";
  const int first = enterStory(0);
  EXPECT_EQ(win(first, "1|1"), kNotPossible) << "another level";
  EXPECT_EQ(call(calls::SaveLevelPata{first, "1|0", 3}), "another mode: 1|0");
  // Keys are compared as text, so "01|0" isn't taken for "1|0".
  EXPECT_EQ(win(first, "01|0"), "no level: 01|0");
  const Json rewards = items({{1, 240}, {2, 50}, {84, 1}, {8, 4}});
  EXPECT_EQ(win(first, "1|0", 2), rewards);
  startAgain();
  service->signIn(1);
  EXPECT_EQ(win(first, "1|0", 2), rewards) << "the game didn't hear it the first time";
  EXPECT_EQ(win(enterStory(0), "1|0", 1), items({{1, 120}, {2, 25}, {8, 2}}));
  EXPECT_EQ(account().items[kGold], gold + 360);
  EXPECT_EQ(account().levelStars, (ClearedLevels{{"1|0", 2}}));
}

// The cases run in order on one account, and each starts with what the one before left. Stamina
// goes 9, 4, 0, and hunt tickets go 19, 9, which is one short of another invasion. Moving or
// inserting a case changes the numbers of all that follow.
TEST_F(BattlesTest, EntriesAreCheckedAndPaid) {
  constexpr int kClash = 1, kTower = 2, kLoop = 4, kInvasion = 6;
  setWon(0, 3);
  setWon(40000, 2);
  account().items = {{kHuntTickets, 19}, {kTowerTickets, 1}, {kStamina, 9}};
  const struct {
    int mode, difficulty, line;
    const char* refusal;  ///< empty: the battle may begin
    Items left;           ///< of each ticket
  } cases[] = {
      {0, 1, 4, "L_tip_weidatiaojian", {{kHuntTickets, 19}, {kTowerTickets, 1}, {kStamina, 9}}},
      {0, 2, 3, "L_tip_weidatiaojian", {{kHuntTickets, 19}, {kTowerTickets, 1}, {kStamina, 9}}},
      {0, 1, 3, "", {{kHuntTickets, 19}, {kTowerTickets, 1}, {kStamina, 4}}},
      {0, 1, 3, "L_tip_notili", {{kHuntTickets, 19}, {kTowerTickets, 1}, {kStamina, 4}}},
      {kLoop, 1, 2, "", {{kHuntTickets, 19}, {kTowerTickets, 1}, {kStamina, 0}}},
      {kTower, 1, 20000, "", {{kHuntTickets, 19}, {kTowerTickets, 0}, {kStamina, 0}}},
      {kTower, 1, 0, "L_tip_noghzj", {{kHuntTickets, 19}, {kTowerTickets, 0}, {kStamina, 0}}},
      {kInvasion, 1, 3, "", {{kHuntTickets, 9}, {kTowerTickets, 0}, {kStamina, 0}}},
      {kInvasion, 1, 3, "L_tip_nojinjizj", {{kHuntTickets, 9}, {kTowerTickets, 0}, {kStamina, 0}}},
  };
  for (const auto& [mode, difficulty, line, refusal, left] : cases) {
    const Json answer = enter(mode, difficulty, line);
    EXPECT_EQ(answer.is_string() ? answer.get<std::string>() : "", refusal) << mode << '|' << line;
    // Checked after refusals as well: an entry that is turned down must cost nothing.
    EXPECT_EQ(items(account().items), items(left)) << mode << '|' << line;
  }

  // Entering uses up a clash, even when no result is ever reported. The fourth entry of the day
  // finds none left.
  for (int clashes = 3; clashes > 0; --clashes) EXPECT_TRUE(enter(kClash, 3, 0).is_number());
  EXPECT_EQ(enter(kClash, 3, 0), "L_tip_nocount");
}

TEST_F(BattlesTest, TheHarderOpponentOfAClashPaysHalfAsMuchAgain) {
  constexpr int kClash = 1, kNormal = 2, kHard = 3;
  setWon(0, 10);
  account().levelStars["0|0"] = 0;  // the first victory pays another sum
  // Gold is read before the entry, so the difference holds all that the whole battle changed. A
  // refused entry throws in get<int>().
  const auto goldAgainst = [this](int opponent) {
    const int before = account().items[kGold], battle = enter(kClash, opponent, 0).get<int>();
    EXPECT_TRUE(call(calls::SaveLevelChongTu{battle, "0|0"}).is_object());
    return account().items[kGold] - before;
  };
  const int hard = goldAgainst(kHard), normal = goldAgainst(kNormal);
  EXPECT_GT(normal, 0);
  // The two sums are whole numbers, so half as much again may be off by one.
  EXPECT_NEAR(hard, normal * 1.5, 1);
}

TEST_F(BattlesTest, AHarbourIsOpenOnSomeDaysOfItsWeek) {
  constexpr int kChallenge = 3, kFirst = 10;  // of the third harbour
  const DateTime monday = DateTime::of({2024, 1, 22, 12, 0, 0});
  // Days are counted from Monday: 2 is Wednesday, 5 is Saturday, and 9 is Wednesday of the next
  // week.
  const auto goTo = [&](int day) { world.clock.setWallClock(monday.plusSeconds(86400. * day)); };
  goTo(0);
  ASSERT_EQ(call(calls::PlayModeWeek{})["challengeWeek"], harbourOf(kFirst));
  EXPECT_EQ(enter(kChallenge, 1, kFirst), "L_notopentoday");
  goTo(2);
  EXPECT_EQ(enter(kChallenge, 1, kFirst - 5), "L_notopentoday") << "another harbour";
  // On an open day the next line and the higher difficulty still wait for a victory on the first
  // line. After that victory the next line can be entered.
  EXPECT_EQ(enter(kChallenge, 1, kFirst + 1), "L_tip_weidatiaojian");
  EXPECT_EQ(enter(kChallenge, 2, kFirst), "L_tip_weidatiaojian");
  const Json battle = enter(kChallenge, 1, kFirst);
  ASSERT_TRUE(battle.is_number()) << battle;
  EXPECT_TRUE(win(battle.get<int>(), "1|10010").is_object());
  EXPECT_TRUE(enter(kChallenge, 1, kFirst + 1).is_number());
  // Two battles were entered by now but one was won, and the entry into the second took nothing.
  // By Saturday there are two again.
  EXPECT_EQ(attemptsNow(account()).challenges, 1) << "only victories take one";
  goTo(5);
  EXPECT_EQ(attemptsNow(account()).challenges, 2);
  goTo(9);
  EXPECT_EQ(enter(kChallenge, 1, kFirst), "L_notopentoday") << "next week";
}

// Each level is opened by the victory before it, so a victory that isn't kept stops the row at the
// next entry.
TEST_F(BattlesTest, TenLevelsInARow) {
  for (int level = 0; level < 10; ++level) {
    EXPECT_TRUE(win(enterStory(level), "1|" + std::to_string(level)).is_object()) << level;
  }
  EXPECT_EQ(account().levelStars.size(), 10u);
}

// One wave is too few to pay anything and leaves the battle open. A claim of 9999 waves is cut to
// half of the rewards and closes it, so a victory reported later gets the answer of the defeat
// again and no stars.
TEST_F(BattlesTest, ADefeatPaysForTheWavesThatWereHeld) {
  setWon(0, 1);
  const auto lose = [this](int battle, int waves) {
    return itemsOf(call(calls::LevelFailureReward{battle, "0", "1|1", std::to_string(waves), "1000"}));
  };
  EXPECT_EQ(lose(1, 9999), kNotPossible);
  const int first = enterStory(1);
  EXPECT_EQ(lose(first, 1), items({})) << "the battle stays open";
  EXPECT_EQ(lose(first, 9999), items({{1, 140}, {2, 30}, {5, 4}})) << "half of it, however many were claimed";
  EXPECT_EQ(win(first, "1|1"), items({{1, 140}, {2, 30}, {5, 4}})) << "it was lost already";
  EXPECT_FALSE(account().levelStars.contains("1|1"));
}

TEST_F(BattlesTest, TheTowerIsSweptForTickets) {
  // No battle is entered for a sweep: the layer and the number of times are all it sends, and the
  // layer must have been won before.
  const auto sweep = [this](int layer, int times) {
    return itemsOf(call(calls::SaveLevelPata{.rc_saveLevel = "1|" + std::to_string(20000 + layer),
                                             .rc_saoDang = std::to_string(times)}));
  };
  account().items = {{kTowerTickets, 5}};
  EXPECT_EQ(sweep(0, 1), kNotPossible) << "never won";
  setWon(20000, 1);
  EXPECT_EQ(sweep(0, 6), "L_tip_noghzj");
  // A number of times this large is refused as impossible, while 6 with 5 tickets is refused for
  // the missing ticket.
  EXPECT_EQ(sweep(0, 1 << 30), kNotPossible);
  // Five sweeps at a ticket each: 301 gold a time makes 1505, and the other items are multiplied
  // likewise.
  EXPECT_EQ(sweep(0, 5), items({{1, 1505}, {2, 400}, {8, 30}}));
  EXPECT_EQ(account().items[kTowerTickets], 0);
}

}  // namespace
}  // namespace game
