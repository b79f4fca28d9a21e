// Talent cores: where they come from, and what they are used up for.
#include "backend/calls/talent_boxes.h"
#include "backend/calls/talents.h"
#include "engine/base/random.h"
#include "rules/first_choices.h"
#include "rules/item_rows.h"
#include "rules/talent_boxes.h"
#include "rules/talents.h"
#include "service/belongings.h"
#include "service/functions.h"
#include "service/new_players.h"
#include "service/talent_boxes.h"
#include "support/service_test.h"

namespace game {
namespace {

// Moves talent cores through the account: boxes give them, and improving, merging and the handbook
// use them or record them. Cores are keyed "talent|quality" in talentBooks, while a hero keeps the
// quality under the talent alone. The clock is set before signing in, so waiting times count from
// a known morning, and pass() moves it on from there. Where chance matters, a test first lays out
// the rolls that the next call will use.
class CoresTest : public ServiceTest {
 protected:
  CoresTest() {
    world.clock.setWallClock(morning);
    signIn(beginnerAccount());
    account().items[kCoreEssence] = 1000;
  }
  Json open(const std::string& box, int cores = 1) {
    return call(calls::BuyTalentBox{box, std::to_string(cores)});
  }
  void pass(int seconds) { world.clock.setWallClock(world.clock.utcNow().plusSeconds(seconds)); }

  // Initialised before the constructor's body runs, which already needs it for the clock.
  const DateTime morning = DateTime::of({2026, 3, 28, 8, 0, 0});
};

TEST_F(CoresTest, AHeroesCoreGetsBetterForOthersOfItsKind) {
  const std::string hero = kFirstHero;
  account().heroes.at(hero).talents = {{"5", 2}};
  account().talentBooks = {{"5|2", {.count = 1}}, {"6|2", {.count = 1}}, {"5|3", {.count = 1}}};
  // "0" stands for no core to be used up, as when essence alone is enough.
  const auto improve = [&](int quality, const std::string& food = "0") {
    return call(calls::TalentLevelUp{
        .rc_chKey = hero, .rc_lvUpTalentKey = "5|" + std::to_string(quality), .rc_washTalentKey1 = food});
  };
  account().talents[5].level = 4;  // one more of the same talent and quality
  EXPECT_EQ(improve(2), kNotPossible) << "without it";
  // Each fails for its own reason: another talent, another quality, and one that isn't owned.
  for (const char* other : {"6|2", "5|3", "7|2"}) EXPECT_EQ(improve(2, other), kNotPossible) << other;
  account().talentBooks["5|2"].isLocked = true;
  EXPECT_EQ(improve(2, "5|2"), "L_lockingcanun");
  // The refusals so far have taken no essence. The improvement below costs 80 and leaves 920.
  EXPECT_EQ(account().items[kCoreEssence], 1000);
  account().talentBooks["5|2"].isLocked = false;
  EXPECT_EQ(improve(2, "5|2"), nullptr);
  EXPECT_EQ(account().heroes.at(hero).talents.at("5"), 3);
  EXPECT_EQ(account().items[kCoreEssence], 920);
  // The used core's entry stays with a count of 0; at() would throw if it had been removed.
  EXPECT_EQ(account().talentBooks.at("5|2").count, 0);
  EXPECT_EQ(handbookStatus(account().handbook["talent"], 5, 1), HandbookStatus::Reached) << "as epic";
  EXPECT_EQ(improve(2), kNotPossible) << "it is epic by now";

  // The level of the talent decides what is needed: at 6 the limit is reached even with a fitting
  // core at hand, at 1 no core is asked for. Quality 4 is the end.
  account().talents[5].level = 6;
  EXPECT_EQ(improve(3, "5|3"), "L_core_limit");
  account().talents[5].level = 1;
  EXPECT_EQ(improve(3), nullptr) << "only essence";
  EXPECT_EQ(improve(4), "L_core_isfinest");
}

// The same core may be named more than once, but each naming needs one that is owned, and all
// three must share a quality. Refusals take nothing.
TEST_F(CoresTest, ThreeOfOneQualityBecomeAnother) {
  account().talentBooks = {{"5|2", {.count = 2}}, {"6|2", {.count = 1}}, {"7|3", {.count = 1}}};
  EXPECT_EQ(call(calls::TalentSynthetic{"5|2", "5|2", "5|2"}), kNotPossible) << "there are only two";
  EXPECT_EQ(call(calls::TalentSynthetic{"5|2", "5|2", "7|3"}), kNotPossible);
  EXPECT_EQ(account().talentBooks.at("5|2").count, 2);
  // The first roll is for the quality: 0.19 is just under the 20% and turns 2 into 3. The second
  // picks the talent, here 0.
  chance().expect({0.19f, 0});
  EXPECT_EQ(call(calls::TalentSynthetic{"5|2", "6|2", "5|2"}), "0|3") << "20% become better";
  EXPECT_EQ(account().talentBooks.at("0|3").count, 1);
  EXPECT_EQ(account().talentBooks.at("5|2").count + account().talentBooks.at("6|2").count, 0);
}

// Quality 3 reaches place 1 but not place 2, so a request for both is refused as a whole.
// Awakening a place again is accepted and changes nothing, so a call may be repeated.
TEST_F(CoresTest, OnlyReachedPlacesOfTheHandbookAwaken) {
  HandbookRows& talents = account().handbook["talent"];
  ActiveOne(talents, 5, 3);
  EXPECT_EQ(call(calls::HandBookQualityAwake{{"talent|5|1", "talent|5|2"}}), kNotPossible);
  EXPECT_EQ(awakenedPlaces(account().handbook["talent"]), 0) << "all or nothing";
  EXPECT_EQ(call(calls::HandBookQualityAwake{{"talent|5|1"}}), nullptr);
  EXPECT_EQ(call(calls::HandBookQualityAwake{{"talent|5|1"}}), nullptr) << "told again";
  EXPECT_EQ(awakenedPlaces(account().handbook["talent"]), 1);
}

// A free box needs 900 seconds: it is still shut after 899. Four can be opened in a day, and after
// those even two hours more don't help, as it is 11:00 on the same day.
TEST_F(CoresTest, FreeBoxesComeBackWithTime) {
  talentBoxesNow(account());
  EXPECT_EQ(open("freeQ1"), "L_box_notyet") << "a new player waits, too";
  for (int i = 0; i < 4; ++i) {
    pass(899);
    EXPECT_EQ(open("freeQ1"), "L_box_notyet");
    pass(1);
    EXPECT_EQ(open("freeQ1").size(), 1u);
  }
  pass(7200);
  EXPECT_EQ(open("freeQ1"), "L_todayismax");
  pass(24 * 3600);
  EXPECT_EQ(open("freeQ1").size(), 1u);
  EXPECT_EQ(open("freeQ3").size(), 1u);
  EXPECT_EQ(open("freeQ3"), "L_box_notyet");
  // Four on the first day and two on the second; refusals aren't counted.
  EXPECT_EQ(account().uses["openBoxCount"], 6);
}

// The number of cores must fit the box, and each costs a key: five of seven leave two, too few for
// "key3". sureCount grows by the cores received, not by attempts.
TEST_F(CoresTest, BoxesForKeysLeadToTheChosenCore) {
  account().items[kCoreKeys] = 7;
  EXPECT_EQ(open("key5", 1), kNotPossible);
  EXPECT_EQ(open("key5", 5).size(), 5u);
  EXPECT_EQ(account().items[kCoreKeys], 2);
  EXPECT_NE(open("key3", 3).type(), Json::value_t::array) << "not enough keys";
  EXPECT_EQ(account().talentBoxes.sureCount, 5);

  EXPECT_EQ(call(calls::SetBaoDiTalent{"500"}), kNotPossible);
  EXPECT_EQ(call(calls::SetBaoDiTalent{"0"}), nullptr);
  // One core short of the sure one. The next is the chosen talent 0 in quality 4, and counting
  // starts over.
  account().talentBoxes.sureCount = kSureCore - 1;
  EXPECT_EQ(open("key1"), Json({"0|4"}));
  EXPECT_EQ(account().talentBooks.at("0|4").count, 1);
  EXPECT_EQ(account().talentBoxes.sureCount, 0);
}

TEST_F(CoresTest, PlainCoresBecomeFragments) {
  account().items[kCoreKeys] = 1;
  chance().expect({0.2f, 0});  // fine, of the first talent
  // The answer still names the core, though the account gets 20 experience for talent 0 in its
  // place and no entry in talentBooks.
  EXPECT_EQ(open("key1"), Json({"0|1"}));
  EXPECT_FALSE(account().talentBooks.contains("0|1"));
  EXPECT_EQ(account().talents.at(0).experience, 20);
}

}  // namespace
}  // namespace game
