// The tavern at the service: who can be recruited, and what its levels cost.
#include "backend/calls/hero_store.h"

#include "backend/calls/load.h"
#include "rules/hero_store.h"
#include "rules/item_rows.h"
#include "service/functions.h"
#include "service/new_players.h"
#include "support/service_test.h"

namespace game {
namespace {

// The item that both offers in the fixture ask for.
constexpr int kLetter = 51;

// A tavern with two equal offers and one letter to pay with. Tests choose the keys of the hero and
// the weapon themselves, as the game does when it recruits.
class HeroStoreTest : public ServiceTest {
 protected:
  HeroStoreTest() {
    service->signIn(player);
    // Row, quality and disposition are the first three parts of a hero's key, so 7|3|2 with any
    // free number fits these offers.
    account().heroStore.offers = {{.row = 7, .quality = 3, .disposition = 2, .item = kLetter},
                                  {.row = 7, .quality = 3, .disposition = 2, .item = kLetter}};
    account().items[kLetter] = 1;
  }

  // Set before the constructor's body, which signs this player in.
  const std::int64_t player = service->addPlayer(beginnerAccount());
};

TEST_F(HeroStoreTest, ARecruitedHeroStaysWithAWeapon) {
  EXPECT_EQ(call(calls::BuyRole{"7|3|2|1", "3|0|11"}), true);
  startAgain();
  service->signIn(player);
  // Hero and weapon name each other, and both sides have to be there after the restart.
  EXPECT_EQ(account().heroes.at("7|3|2|1").weapon, "3|0|11");
  EXPECT_EQ(account().weapons.at("3|0|11").hero, "7|3|2|1");
  EXPECT_EQ(account().heroStore.offers.size(), 1u) << "one of two equal ones";
  EXPECT_EQ(account().items.at(kLetter), 0);
  // The second offer still waits and both keys are free, so the missing letter is the one reason
  // left.
  EXPECT_EQ(call(calls::BuyRole{"7|3|2|2", "3|0|12"}), "L_needitemno");
}

TEST_F(HeroStoreTest, OnlyWhoWaitsCanBeRecruited) {
  EXPECT_EQ(call(calls::BuyRole{"7|3|2|1", "3|0|11"}), true);
  // With letters to spare and one offer still open, each refusal below comes from the keys alone.
  account().items[kLetter] = 5;
  service->keep();
  const Account before = account();
  // Quality 4 where 3 is offered. This has its own answer, as if somebody else had taken the hero.
  EXPECT_EQ(call(calls::BuyRole{"7|4|2|9", "3|0|9"}), "L_herst_gone") << "a better one";
  EXPECT_EQ(call(calls::BuyRole{"7|3|2|1", "3|0|9"}), kNotPossible) << "the key is taken";
  EXPECT_EQ(call(calls::BuyRole{"7|3|2|9", "3|0|11"}), kNotPossible) << "so is that of the weapon";
  EXPECT_EQ(call(calls::BuyRole{"7|3|2|9", "3|4|9"}), kNotPossible) << "a better weapon";
  EXPECT_EQ(call(calls::BuyRole{"7|3|2|9", "17|0|9"}), kNotPossible) << "another weapon";
  // None of the five refusals may have cost a letter or used up the offer.
  EXPECT_EQ(account(), before);
}

TEST_F(HeroStoreTest, LevelsTakeStarsAndGold) {
  // One share for each quality from 0 to 4, which add up to 100.
  EXPECT_EQ(heroStoreQualities(9), (std::array{34, 30, 22, 10, 4})) << "and bring finer heroes";
  account().items[kGold] = 599;
  // Six levels with three stars make 18. The two added below make 20, and then the answer is about
  // gold: stars are checked first.
  account().levelStars = {{"1|0", 3}, {"1|1", 3}, {"1|2", 3}, {"2|0", 3}, {"2|1", 3}, {"2|2", 3}};
  EXPECT_EQ(call(calls::HeroStoreLevelUp{}), "L_herst_userlvnot") << "18 stars make level 2";
  account().levelStars["1|3"] = 2;
  EXPECT_EQ(call(calls::HeroStoreLevelUp{}), "L_tip_nogold");
  account().items[kGold] = 610;
  EXPECT_EQ(call(calls::HeroStoreLevelUp{}), Json({{"level", 2}, {"maxMinutes", 28}}));
  // The second level costs 600, so 599 was one too few.
  EXPECT_EQ(account().items[kGold], 10);

  // 200 more stars and plenty of gold, so that only the highest level can stop the climb.
  for (int level = 0; level < 40; ++level) account().levelStars["3|" + std::to_string(level)] = 5;
  account().items[kGold] = 1'000'000;
  // The answers aren't looked at here; the level checked after the loop shows that each step
  // worked.
  for (int level = 3; level <= kHighestStoreLevel; ++level) call(calls::HeroStoreLevelUp{});
  EXPECT_EQ(account().heroStore.level, kHighestStoreLevel);
  EXPECT_EQ(call(calls::HeroStoreLevelUp{}), kNotPossible);
  call(calls::RefeshHeroStoreList{"true"});
  EXPECT_EQ(account().heroStore.offers.size(), 5u);
}

TEST_F(HeroStoreTest, WhoeverHoldsTheBestLetterIsVisitedByTheBest) {
  constexpr int kLists = 1000;
  // Draws a thousand lists and counts the offers of quality 4 in them, not the lists that have
  // one.
  const auto best = [this] {
    int seen = 0;
    for (int list = 0; list < kLists; ++list) {
      // Given anew for each list, so that no refresh fails for want of a bell.
      account().items[kTavernBell] = 1;
      call(calls::RefeshHeroStoreList{"true"});
      for (const HeroOffer& offer : account().heroStore.offers) seen += offer.quality == 4;
    }
    return seen;
  };
  // Has to be measured before the letter is given, which changes the odds.
  EXPECT_LT(best(), 60) << "a hundredth of all";
  account().items[kRecruitItems[4]] = 1;
  // One more in every tenth list adds about 100 over a thousand lists. The bound of 85 lies above
  // the 60 of before and leaves room for chance.
  EXPECT_GT(best(), 85) << "and one list in ten has one more";
}

}  // namespace
}  // namespace game
