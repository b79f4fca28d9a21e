// The stores at the service: prices, limits, chains, cards and funds.
#include "backend/calls/store.h"

#include "backend/calls/items.h"
#include "backend/calls/load.h"
#include "rules/season.h"
#include "rules/store.h"
#include "rules/times.h"
#include "service/functions.h"
#include "service/new_players.h"
#include "support/service_test.h"

namespace game {
namespace {

// Each test starts as a beginner on the same Wednesday at 9:00, so the waits below can be reckoned
// to the minute. The clock is set before the sign-in, so the account never sees another day first.
// kFirstDay is ready by then, as members are initialised before the constructor's body runs.
class StoreTest : public ServiceTest {
 protected:
  StoreTest() {
    world.clock.setWallClock(kFirstDay);
    signIn(beginnerAccount());
    call(calls::GetUserItems{});
  }
  void wait(int days, int minutes = 0) {
    world.clock.setWallClock(world.clock.utcNow().plusSeconds(days * 86'400.0 + minutes * 60.0));
  }
  int& diamonds() { return account().items[kDiamonds]; }
  // Calls of the stores take the row and the count as strings. The answer is an object with what
  // was given, or a string with the reason of the refusal.
  template <class Call>
  Json buy(int row, int count = 1) {
    return call(Call{{std::to_string(row), std::to_string(count)}});
  }

  const DateTime kFirstDay = DateTime::of({2026, 3, 11, 9, 0, 0});  // a Wednesday
};

TEST_F(StoreTest, TakesTheWholePriceAndCountsPurchases) {
  constexpr int kTowerTickets3 = 3;  // 30 diamonds for 2, 3 a day
  // One short of 3 * 30 = 90: the purchase must fail as a whole and not deliver the two that could
  // be paid for.
  diamonds() = 89;
  const int tickets = account().items[kTowerTickets];
  EXPECT_EQ(buy<calls::BuyDiamondStoreItem>(kTowerTickets3, 3), "L_tip_no20");
  diamonds() = 100;
  EXPECT_EQ(buy<calls::BuyDiamondStoreItem>(kTowerTickets3, 2)["items"], Json({{"19", 4}}));
  EXPECT_EQ(account().items[kTowerTickets], tickets + 4);
  EXPECT_EQ(diamonds(), 40);
  EXPECT_EQ(account().uses["useDiamond"], 60);
  // The two purchases of today must survive the restart. With a limit of 3, two more are refused
  // whole, though one alone would still fit.
  startAgain();
  service->signIn(1);
  EXPECT_EQ(buy<calls::BuyDiamondStoreItem>(kTowerTickets3, 2), "L_store_soldout") << "one is left";
  wait(1);
  diamonds() = 100;
  EXPECT_TRUE(buy<calls::BuyDiamondStoreItem>(kTowerTickets3, 3).is_object()) << "the next day";
  for (const int count : {0, -3, 100'000}) EXPECT_EQ(buy<calls::BuyDiamondStoreItem>(6, count), kNotPossible);
  EXPECT_EQ(buy<calls::BuyDiamondStoreItem>(999), kNotPossible);
  constexpr int kRoyalLetter = 11;
  EXPECT_EQ(buy<calls::BuyDiamondStoreItem>(kRoyalLetter), "L_herst_userlvnot");
}

TEST_F(StoreTest, TheMarketSellsWhatIsOnOfferOnce) {
  const std::vector<int> goods = account().shopping.randomShop.rows;
  ASSERT_EQ(goods.size(), 16u);
  // Plenty of both currencies, so that no refusal below can be for want of money.
  account().items[kGold] = diamonds() = 100'000;
  EXPECT_EQ(buy<calls::BuyRandomStoreItem>(goods[0], 2), kNotPossible);
  EXPECT_TRUE(buy<calls::BuyRandomStoreItem>(goods[0]).is_object());
  EXPECT_EQ(buy<calls::BuyRandomStoreItem>(goods[0]), "L_store_soldout");
  EXPECT_EQ(buy<calls::BuyRandomStoreItem>(40), "L_store_soldout") << "a weapon is never there";

  // The free refresh comes 12 hours after the stock of 9:00. At 719 minutes it is a minute too
  // early, and the paid one fails as its item is missing.
  wait(0, 719);
  EXPECT_EQ(call(calls::RefreshStore{"false"}), "L_tip_errcaozuopf");
  EXPECT_EQ(call(calls::RefreshStore{"true"}), "L_needitemno");
  wait(0, 1);
  EXPECT_EQ(call(calls::RefreshStore{"false"}), nullptr);
  EXPECT_EQ(account().shopping.randomShop.rows.size(), 16u);
  // A refresh with "true" takes one of item 16 and needs no wait, so two work in a row and use up
  // both.
  account().items[16] = 2;
  EXPECT_EQ(call(calls::RefreshStore{"true"}), nullptr);
  EXPECT_EQ(call(calls::RefreshStore{"true"}), nullptr);
  EXPECT_EQ(account().items[16], 0);
}

TEST_F(StoreTest, DiamondPacksAreFreeAndTheFirstOneIsDoubled) {
  const int before = diamonds();
  EXPECT_EQ(buy<calls::MoneyBuyDiamond>(1), "L_store_soldout") << "the first time after a week";
  EXPECT_EQ(buy<calls::MoneyBuyDiamond>(0)["items"], Json({{"20", 120}}));
  EXPECT_EQ(buy<calls::MoneyBuyDiamond>(0), "L_store_soldout");
  // 15 hours after 9:00 is midnight exactly, when the daily limit is lifted. The doubling isn't
  // renewed with it, so 120 is followed by 60.
  wait(0, 15 * 60);
  EXPECT_EQ(buy<calls::MoneyBuyDiamond>(0)["items"], Json({{"20", 60}})) << "after midnight";
  EXPECT_EQ(diamonds(), before + 180);
  // Two purchases add 8 each. Diamonds that come in don't count as diamonds used.
  EXPECT_EQ(account().uses["useMoney"], 16);
  EXPECT_EQ(account().uses["useDiamond"], 0);
  // From midnight of 12 March to that of 18 March: the seventh midnight after the first day opens
  // row 1, while row 2 stays closed.
  wait(6);
  EXPECT_EQ(buy<calls::MoneyBuyDiamond>(1)["items"], Json({{"20", 600}}));
  EXPECT_EQ(buy<calls::MoneyBuyDiamond>(2), "L_store_soldout");

  // A new month brings the double amount back, and a day later it is 60 again.
  world.clock.setWallClock(DateTime::of({2026, 4, 1, 12, 0, 0}));
  EXPECT_EQ(buy<calls::MoneyBuyDiamond>(0)["items"], Json({{"20", 120}})) << "the first of the month";
  world.clock.setWallClock(DateTime::of({2026, 4, 2, 12, 0, 0}));
  EXPECT_EQ(buy<calls::MoneyBuyDiamond>(0)["items"], Json({{"20", 60}}));
}

TEST_F(StoreTest, TheFirstGiftIsAHeroOnce) {
  constexpr int kWelcome = 41;
  EXPECT_EQ(buy<calls::MoneyBuyPack>(kWelcome), "L_store_first_locked");
  // Bought only for its effect: the gift stays locked until diamonds have been bought with money.
  buy<calls::MoneyBuyDiamond>(0);
  EXPECT_EQ(buy<calls::MoneyBuyPack>(kWelcome)["heroes"], Json({"15|4|2|8888888"}));
  // The hero comes with a weapon in hand, whose key ends in the same number as his own.
  EXPECT_EQ(account().heroes.at("15|4|2|8888888").weapon, "9|0|8888888");
  EXPECT_EQ(buy<calls::MoneyBuyPack>(kWelcome), "L_store_nosamebuy");
}

TEST_F(StoreTest, PacksCostWhatTheirRowSays) {
  constexpr int kToday = 0, kWeek = 1, kFirstOffer = 26;
  diamonds() = 25;
  EXPECT_TRUE(buy<calls::MoneyBuyPack>(kToday).is_object()) << "free";
  EXPECT_EQ(buy<calls::MoneyBuyPack>(kToday), "L_store_soldout");
  EXPECT_EQ(buy<calls::MoneyBuyPack>(kFirstOffer)["items"], Json({{"50", 1}, {"1", 2000}}));
  EXPECT_EQ(diamonds(), 15) << "one unit";
  wait(1000);
  EXPECT_EQ(buy<calls::MoneyBuyPack>(kFirstOffer), "L_store_soldout") << "for good";

  // 61 minutes after Saturday 23:00 it is Sunday 0:01, and the weekly pack is on sale again. Six
  // days later it is Saturday 0:01, still the same week, so the limit turns with the calendar and
  // not seven days after a purchase.
  world.clock.setWallClock(DateTime::of({2029, 3, 10, 23, 0, 0}));  // a Saturday
  EXPECT_TRUE(buy<calls::MoneyBuyPack>(kWeek).is_object());
  EXPECT_EQ(buy<calls::MoneyBuyPack>(kWeek), "L_store_soldout");
  wait(0, 61);
  EXPECT_TRUE(buy<calls::MoneyBuyPack>(kWeek).is_object());
  wait(6);
  EXPECT_EQ(buy<calls::MoneyBuyPack>(kWeek), "L_store_soldout");
}

TEST_F(StoreTest, ChainsAreBoughtLinkByLink) {
  constexpr int kSmith = 34;
  // More than the whole chain costs, so the refusal of the second link can only be for its order.
  diamonds() = 10'000;
  EXPECT_EQ(buy<calls::MoneyBuyPack>(kSmith + 1), "L_store_soldout") << "not yet";
  for (int link = 0; link < 4; ++link) EXPECT_TRUE(buy<calls::MoneyBuyPack>(kSmith + link).is_object());
  EXPECT_EQ(diamonds(), 10'000 - 60 - 240 - 600) << "the last one is a present";
  EXPECT_EQ(buy<calls::MoneyBuyPack>(kSmith + 3), "L_store_soldout");
}

TEST_F(StoreTest, CardsPayEvery24HoursUntilTheyEnd) {
  diamonds() = 379;
  EXPECT_EQ(call(calls::GetVIPCardItems{}), "L_jinriyilingq");
  EXPECT_EQ(buy<calls::BuyVIPCard>(0), "L_tip_no20");
  diamonds() = 380;
  EXPECT_EQ(buy<calls::BuyVIPCard>(0)["items"], Json({{"20", 300}}));
  EXPECT_EQ(buy<calls::BuyVIPCard>(0), "L_store_nosamebuy");
  EXPECT_EQ(call(calls::GetVIPCardItems{})["items"], Json({{"20", 40}, {"19", 1}}));
  // The wait runs from the last payment, not from midnight: 1439 minutes are one too few, and 1440
  // are enough.
  wait(0, 1439);
  EXPECT_EQ(call(calls::GetVIPCardItems{}), "L_jinriyilingq");
  wait(0, 1);
  EXPECT_TRUE(call(calls::GetVIPCardItems{}).is_object()) << "24 hours after the last were taken";
  // An ended card gets the same answer as a card that has already paid today or was never bought.
  wait(30);
  EXPECT_EQ(call(calls::GetVIPCardItems{}), "L_jinriyilingq") << "it has ended";
  diamonds() = 10'000;
  EXPECT_TRUE(buy<calls::BuyVIPCard>(0).is_object());
  EXPECT_TRUE(buy<calls::BuyVIPCard>(2).is_object());
  // By now the card of row 0 has run out again, and only that of row 2 pays, which has no end
  // within 5000 days.
  wait(5000);
  EXPECT_EQ(call(calls::GetVIPCardItems{})["items"], Json({{"20", 60}, {"50", 1}}));
}

TEST_F(StoreTest, ACardOutlastsAClockThatWasSetBack) {
  call(calls::GetUserItems{});
  // Kept before the clock goes back, as the later check counts from the true day. Were the card's
  // end reckoned from 2020, it would be long over 28 days after this time.
  const DateTime today = gameClock().utcNow();
  world.clock.setWallClock(DateTime::of({2020, 1, 1, 0, 0, 0}));
  diamonds() = 380;
  EXPECT_TRUE(buy<calls::BuyVIPCard>(0).is_object());
  EXPECT_TRUE(call(calls::GetVIPCardItems{}).is_object());
  world.clock.setWallClock(today.plusSeconds(28 * 86'400.0));
  EXPECT_TRUE(call(calls::GetVIPCardItems{}).is_object());
}

TEST_F(StoreTest, FundsAreOwnedOnce) {
  // Enough for the first fund at 980, and then one diamond short of the other's 780.
  diamonds() = 980 + 779;
  EXPECT_EQ(call(calls::MoneyBuyJiJin{"1"}), nullptr);
  EXPECT_EQ(call(calls::MoneyBuyJiJin{"1"}), "L_store_nosamebuy");
  EXPECT_EQ(call(calls::MoneyBuyJiJin{"0"}), "L_tip_no20");
  diamonds() = 780;
  EXPECT_EQ(call(calls::MoneyBuyJiJin{"0"}), nullptr);
  EXPECT_EQ(diamonds(), 0);
  // Both prices count as diamonds used, 980 + 780 = 1760, but useMoney is a tenth of the 780
  // alone.
  EXPECT_EQ(account().uses,
            (OrderedMap<std::string, int>{
                {"useDiamond", 1760}, {"buyTalentUpJiJin", 1}, {"buyJiJin", 1}, {"useMoney", 78}}));
}

TEST_F(StoreTest, ASeasonsMerchantIsStockedAnewWithTheNextOne) {
  account().items[kSeasonPearls] = 5000;
  // The time when a season is over already belongs to the next one, so the two moments lie on
  // either side of the change.
  const DateTime next = seasonOverTime(seasonOf(world.clock.utcNow())), before = next.plusSeconds(-60);
  world.clock.setWallClock(before);
  EXPECT_TRUE(buy<calls::BuySeasonStoreItem>(0).is_object());
  EXPECT_EQ(buy<calls::BuySeasonStoreItem>(0), "L_store_soldout");
  world.clock.setWallClock(next);
  EXPECT_TRUE(buy<calls::BuySeasonStoreItem>(0).is_object());
  // Turning the clock back and forth must not stock the merchant again: the purchase in the new
  // season counts at both times.
  world.clock.setWallClock(before);
  EXPECT_EQ(buy<calls::BuySeasonStoreItem>(0), "L_store_soldout") << "the clock was wrong";
  world.clock.setWallClock(next);
  EXPECT_EQ(buy<calls::BuySeasonStoreItem>(0), "L_store_soldout");
}

TEST_F(StoreTest, ChestsHoldAWeapon) {
  // The first chest takes 70 and leaves 189, too few for the second, whose refusal must take
  // nothing.
  diamonds() = 259;
  EXPECT_EQ(call(calls::OpenBox{"999"})["weapons"].size(), 1u);
  EXPECT_EQ(call(calls::OpenBox{"998"}), "L_tip_no20");
  EXPECT_EQ(diamonds(), 189);
  EXPECT_EQ(account().uses["useDiamond"], 70);
  EXPECT_TRUE(account().tasks.contains("daily|7")) << "it was bought in the store";
}

}  // namespace
}  // namespace game
