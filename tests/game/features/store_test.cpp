// The store: pages show what the service sells, and everything is bought in one way.
#include "backend/ask.h"
#include "backend/calls/load.h"
#include "backend/client/account_changed.h"
#include "data/account/account.h"
#include "features/roster/ui_role_set.h"
#include "features/store/ui_store.h"
#include "features/store/ui_store_exchange_rate.h"
#include "features/store/ui_time_text_show.h"
#include "features/store/ui_vip_card_box.h"
#include "rules/times.h"
#include "service/new_players.h"
#include "support/lobby_test.h"
#include "support/panel_samples.h"
#include "ui/lg.h"
#include "ui/ui_get_way.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_buy.h"
#include "ui/ui_pop_com.h"
#include "ui/ui_pop_show_item.h"

namespace game {
namespace {

// Opens the store at the given page with fixed goods in the market, so that the panel looks the
// same each time.
void openStore(const std::string& page) {
  // The distance between local time and UTC is set before the store opens, since its days and
  // remaining times depend on it.
  SaveManager::me->jetLagMinutes = nearestMinutes(gameClock().utcNow(), gameClock().localNow());
  SaveManager::me->shopping.randomShop = {.since = gameClock().utcNow().text(),
                                          .rows = {0, 3, 5, 8, 14, 22, 26}};
  // The goods were written straight into the client's data, so whoever shows them has to be told.
  accountChanged({"shopping"});
  // Closed first, so that the call after it is a real opening even if the store was open already.
  UI_Store::me->CloseMeSet();
  UI_Store::me->CallMeSet();
  UI_Store::me->ShowPage(page);
}

PANEL(store_market) {
  openStore("market");
}
PANEL(store_offers) {
  openStore("gifts");
  UI_Store::me->ShowPacks("offers");
}
PANEL(store_cards) {
  openStore("cardsPage");
}

class StorePanelTest : public LobbyTest {
 protected:
  StorePanelTest() {
    save.jetLagMinutes = nearestMinutes(world.clock.utcNow(), world.clock.localNow());
    // Assigns through the reference, so the service's own account gets a beginner's contents and
    // the reference stays valid.
    account = beginnerAccount();
    // A round sum from which prices can be read in the tests: 910 left means that 90 were paid.
    account.items[kDiamonds] = 1000;
    // The client must know the new account before the store opens, or its pages would be filled
    // from the old one.
    tell(calls::GetUserItems{}, backend);
    world.run(1);
    store.CallMeSet();
    world.run(0.5);
  }
  // Finds the slot of a row in a shop, hidden slots included, which the tests of pack chains need.
  // It returns null when there is none, and most callers use the result unchecked, so the row must
  // exist.
  Ref<UI_StoreHead> head(const std::string& shop, int row) {
    for (const Ref<UI_StoreHead>& each : store.object().allBelow<UI_StoreHead>()) {
      if (each->typeName == shop && each->_storItLine == row) return each;
    }
    return nullptr;
  }
  /// Seconds until the service was asked.
  float waitFor(const std::function<bool()>& over) {
    // Advances frame by frame, so the result is exact to one frame. It gives up after 10 seconds
    // and then returns about 10, which fails the comparison instead of hanging the test.
    const double start = world.clock.realTime();
    while (!over() && world.clock.realTime() < start + 10) world.frame();
    return float(world.clock.realTime() - start);
  }

  Account& account = keptAccount();
  UI_Store& store = *UI_Store::me;
};

TEST_F(StorePanelTest, AChosenCountIsPaidAndCounted) {
  constexpr int kTickets = 3;  // 2 for 30 diamonds, 3 times a day
  const int tickets = save.dic_HaveItems[kTowerTickets];
  const Ref<UI_StoreHead> slot = head(kSupplies, kTickets);
  slot->btn_buy->press();
  // The limit of the day sets the maximum here: 1000 diamonds would pay for 33 purchases, but only
  // 3 are allowed. They bring 3 x 2 = 6 tickets and cost 3 x 30 = 90 diamonds.
  UI_PopBuy::me->btn_addMax->press();
  EXPECT_EQ(UI_PopBuy::me->tx_selectCount->text, "3");
  UI_PopBuy::me->btn_buy->press();
  world.run(3);
  EXPECT_EQ(save.dic_HaveItems[kTowerTickets], tickets + 6);
  EXPECT_EQ(save.dic_HaveItems[kDiamonds], 910);
  EXPECT_EQ(slot->_remain, 0);
  EXPECT_TRUE(slot->ob_offMask->activeSelf());
  EXPECT_EQ(slot->tx_off->text, LG::St("L_store_tomorrow"));
}

TEST_F(StorePanelTest, APurchaseWhoseAnswerWasLostIsBookedOnce) {
  // Only the first call loses its answer. The purchase must still end up booked exactly once: 1000
  // - 25 = 975 diamonds, and 4 of 5 purchases left.
  localCloud().troubles["BuyDiamondStoreItem"] = {.drops = true, .calls = 1};
  const Ref<UI_StoreHead> slot = head(kSupplies, 0);
  slot->btn_buy->press();
  UI_PopBuy::me->btn_buy->press();
  world.run(15);
  EXPECT_EQ(save.dic_HaveItems[kDiamonds], 975);
  EXPECT_EQ(slot->_remain, 4);
  EXPECT_FALSE(UIManager::uiManager->waitBuyPannle->activeSelf());
}

TEST_F(StorePanelTest, WhoCantPayLearnsWhereToGetIt) {
  head(kCards, 2)->btn_buy->press();
  // The question about a count must not open when the diamonds don't suffice; the page about
  // getting diamonds comes instead.
  EXPECT_FALSE(UI_PopCom::me->b_iAmOpen);
  EXPECT_EQ(UI_GetWay::me->tx_name->text, LG::St("item_diamond"));
}

TEST_F(StorePanelTest, ARefusedPurchaseCostsNothing) {
  // The five purchases of the day are used up in the service's account without telling the client,
  // which still offers the goods and learns of the limit from the refusal.
  account.shopping.purchases["diamond|0"] = {.made = 5, .since = world.clock.utcNow().text()};  // elsewhere
  head(kSupplies, 0)->btn_buy->press();
  UI_PopBuy::me->btn_buy->press();
  world.run(5);
  EXPECT_EQ(save.dic_HaveItems[kDiamonds], 1000);
  // The waiting panel has to go after a refusal too, or it would stay over the store.
  EXPECT_FALSE(UIManager::uiManager->waitBuyPannle->activeSelf());
}

TEST_F(StorePanelTest, EveryThirdPurchaseInARowWaitsLonger) {
  constexpr int kBell = 6;
  // The third purchase takes 2.5 seconds and the fourth is back at 1, so the count starts again
  // after the long wait.
  for (const float seconds : {1.f, 1.f, 2.5f, 1.f}) {
    // Read anew for each purchase, because the wait ends as soon as the number of bells differs
    // from it.
    const int bells = save.dic_HaveItems[16];
    head(kSupplies, kBell)->btn_buy->press();
    UI_PopBuy::me->btn_buy->press();
    EXPECT_NEAR(waitFor([&] { return save.dic_HaveItems[16] != bells; }), seconds, 0.2f);
    world.run(0.2);
  }
}

TEST_F(StorePanelTest, WhatIsPressedTwiceIsBoughtOnce) {
  for (int purchase = 1; purchase <= 3; ++purchase) {  // some wait longer than others
    head(kSupplies, 0)->btn_buy->press();
    for (int press = 0; press < 2; ++press) UI_PopBuy::me->btn_buy->press();
    // Long enough for the third purchase as well, which waits 2.5 seconds. After the three, 975,
    // 950 and 925 diamonds are left; a second booking would take 25 more.
    world.run(4);
    EXPECT_EQ(save.dic_HaveItems[kDiamonds], 1000 - 25 * purchase);
  }
}

TEST_F(StorePanelTest, GoodsOfTheMarketChangeWhenTheirTimeIsOver) {
  // Gives the market a single row that came the given number of minutes ago, then lets the client
  // load it.
  const auto came = [&](int minutes) {
    account.shopping.randomShop = {.since = world.clock.utcNow().plusSeconds(-60. * minutes).text(),
                                   .rows = {0}};
    tell(calls::GetUserItems{}, backend);
    world.run(1.5);
  };
  came(120);
  const std::string time = store.tx_makingTime->text;
  // Goods last 12 hours, so those that came 120 minutes ago have 10 hours left. Up to a few
  // seconds may have passed by now, hence the two forms.
  EXPECT_TRUE(time == "10:00:00" || time.starts_with("09:59:5")) << time;
  EXPECT_EQ(account.shopping.randomShop.rows.size(), 1u);
  // 13 hours are more than the 12 that goods last, so the service draws a full set of 16 when it
  // is asked.
  came(13 * 60);
  EXPECT_EQ(account.shopping.randomShop.rows.size(), 16u);
  EXPECT_EQ(store.gridOther->allBelow<UI_StoreHead>().size(), 16u);

  account.items[16] = 2;
  tell(calls::GetUserItems{}, backend);
  world.run(1);
  store.btn_refresh->press();
  world.run(1);
  EXPECT_EQ(account.items[16], 2) << "the new goods stay for half a minute";
  world.run(30);
  // Two clicks in the same moment ring only once and cost one bell. The click a second later
  // counts again: the half minute protects goods that came by themselves, not those that were rung
  // for.
  for (int i = 0; i < 2; ++i) clickOn(store.btn_refresh->object());
  world.run(1);
  EXPECT_EQ(account.items[16], 1) << "a double click";
  clickOn(store.btn_refresh->object());
  world.run(1);
  EXPECT_EQ(account.items[16], 0);
}

TEST_F(StorePanelTest, WhoRingsFastSeesTheGoodsThatCame) {
  account.items[16] = 3;
  tell(calls::GetUserItems{}, backend);
  world.run(1);
  for (int i = 0; i < 3; ++i) {
    clickOn(store.btn_refresh->object());
    // Far enough apart not to pass for a double click, so each of the three clicks costs a bell.
    world.run(0.35);
  }
  EXPECT_EQ(account.items[16], 0);
  for (const Ref<UI_StoreHead>& shown : store.gridOther->allBelow<UI_StoreHead>()) {
    // A slot that still showed the state of earlier goods would give another number here; each new
    // row can be bought once.
    EXPECT_EQ(shown->_remain, 1) << shown->tx_title->text;
  }
}

TEST_F(StorePanelTest, GoodsThatAreGoneArentSold) {
  // Puts a single row on sale and resets the gold to 10'000. The time depends on the row, 1 minute
  // ago for row 0 and 4 for row 3, so the two sets of goods differ in their time as well.
  const auto sells = [&](int row) {
    account.shopping.randomShop = {.since = world.clock.utcNow().plusSeconds(-60. * (1 + row)).text(),
                                   .rows = {row}};
    account.items[kGold] = 10'000;
    tell(calls::GetUserItems{}, backend);
    world.run(1.5);
  };
  sells(0);
  head(kMarket, 0)->btn_buy->press();
  // The goods change between opening the question and confirming it; the confirmation must buy
  // neither the old row nor the new one.
  sells(3);
  UI_PopBuy::me->btn_buy->press();
  world.run(3);
  EXPECT_EQ(save.dic_HaveItems[kGold], 10'000) << "others came while the player was choosing";
  EXPECT_FALSE(UIManager::uiManager->waitBuyPannle->activeSelf());

  head(kMarket, 3)->btn_buy->press();
  UI_PopBuy::me->btn_buy->press();
  world.run(3);
  // Row 3 is bought properly this time and costs 1000 gold, which shows that the refusal before it
  // left the store usable.
  EXPECT_EQ(save.dic_HaveItems[kGold], 9'000);
  EXPECT_EQ(head(kMarket, 3)->tx_off->text, LG::St("L_store_soldout"));
}

TEST_F(StorePanelTest, FreeDiamondsOpenTheFirstGift) {
  EXPECT_FALSE(store.btn_firstPackGet->object().activeSelf());
  const Ref<UI_StoreHead> diamonds = head(kDiamondPacks, 0);
  EXPECT_TRUE(diamonds->ob_doubleMark->activeSelf());
  diamonds->btn_buy->press();
  world.run(3);
  // The pack holds 60 diamonds and its first purchase is doubled: 1000 + 120, with nothing paid.
  EXPECT_EQ(save.dic_HaveItems[kDiamonds], 1120);
  EXPECT_TRUE(diamonds->ob_offMask->activeSelf());
  EXPECT_TRUE(store.redPoint_firstPack->activeSelf());
  EXPECT_FALSE(isHidden(*store.btn_firstPackGet->object().parent())) << "the store turns there";

  store.btn_firstPackGet->press();
  world.run(2);
  EXPECT_TRUE(std::ranges::count(save.inBagChList, "15|4|2|8888888"));
  EXPECT_TRUE(UI_RoleSet::me->iAmOpen);
  EXPECT_FALSE(store.btn_goFirstPayPack->object().activeSelf());
}

TEST_F(StorePanelTest, DoubledDiamondsAreShownAsLongAsTheyAreGiven) {
  const Ref<UI_StoreHead> diamonds = head(kDiamondPacks, 0);
  // The first purchase is marked as used, so the mark can't come from there and depends on the
  // date alone.
  account.uses["firstBuyDiamond60"] = 1;
  world.clock.setWallClock(DateTime::of({2024, 3, 1, 23, 59, 58}));
  tell(calls::GetUserItems{}, backend);
  // The clock starts two seconds before the end of the first day. Four seconds later the mark is
  // still up, and 62 seconds after that it must be gone, so it may lag behind midnight by about a
  // minute.
  world.run(4);
  EXPECT_TRUE(diamonds->ob_doubleMark->activeSelf()) << "the first of the month";
  world.run(62);
  EXPECT_FALSE(diamonds->ob_doubleMark->activeSelf());
}

TEST_F(StorePanelTest, APackThatOpensTheFirstGiftLeavesItsPageOpen) {
  constexpr int kInUnits = 26;
  store.ShowPage("gifts");
  head(kGiftPacks, kInUnits)->btn_buy->press();
  world.run(3);
  EXPECT_TRUE(store.redPoint_firstPack->activeSelf());
  // Unlike the purchase of diamonds, one made on the page of gifts doesn't turn the store to the
  // first gift; only the red point tells of it.
  EXPECT_TRUE(isHidden(*store.btn_firstPackGet->object().parent()));
}

TEST_F(StorePanelTest, OnePressInTheLobbyBringsTheFirstGift) {
  store.CloseMeSet();
  // With nothing bought yet, this press has to do two steps: take the free diamonds, which unlock
  // the gift, and then the gift itself.
  store.btn_firstGift->press();
  world.run(1);
  EXPECT_EQ(save.dic_HaveItems[kDiamonds], 1120) << "which unlock it";
  EXPECT_TRUE(std::ranges::count(save.inBagChList, "15|4|2|8888888"));
  EXPECT_FALSE(store.btn_firstGift->object().activeSelf());
}

TEST_F(StorePanelTest, TheWayInTellsOfFreeThingsWhileItIsClosed) {
  store.CloseMeSet();
  EXPECT_TRUE(store.redPoin_Parent->activeSelf());
  // These three rows are the free ones. With all of them taken now, the point goes out; erasing a
  // single one below lights it again.
  for (const char* const row : {"money|0", "giftPack|0", "giftPack|1"})
    account.shopping.purchases[row] = {.made = 1, .since = world.clock.utcNow().text()};
  tell(calls::GetUserItems{}, backend);
  world.run(1);
  EXPECT_FALSE(store.redPoin_Parent->activeSelf());
  account.shopping.purchases.erase("giftPack|1");
  tell(calls::GetUserItems{}, backend);
  world.run(1);
  EXPECT_TRUE(store.redPoin_Parent->activeSelf());
}

TEST_F(StorePanelTest, ACardFillsTheChestEachDay) {
  const UI_VipCardBox& chest = *UI_VipCardBox::me;
  EXPECT_FALSE(chest.btn_canGetVipCardItems->object().activeSelf());
  const Ref<UI_StoreHead> card = head(kCards, 0);
  EXPECT_EQ(card->tx_buy->text, "380" + LG::St("L_zuanshi"));
  card->btn_buy->press();
  world.run(3);
  // The card costs 380 and gives 300 at once: 1000 - 380 + 300 = 920. The chest adds 40 for the
  // day, which makes 960.
  EXPECT_EQ(save.dic_HaveItems[kDiamonds], 920);
  EXPECT_TRUE(card->b_cardIsActive);
  EXPECT_TRUE(UIManager::uiManager->gainedToast) << "its diamonds are told";
  UI_PopCom::me->buttonOK->press();
  EXPECT_FALSE(UI_Store::Opening);

  EXPECT_TRUE(chest.box_on->activeSelf());
  chest.btn_canGetVipCardItems->press();
  world.run(2);
  EXPECT_EQ(save.dic_HaveItems[kDiamonds], 960);
  EXPECT_TRUE(chest.box_off->activeSelf());
  EXPECT_FALSE(chest.box_on->activeSelf());
  // The card runs for 30 days. With a tenth of a day left it shows 0, as only whole days are
  // counted.
  world.clock.setWallClock(world.clock.utcNow().plusSeconds(86'400. * 29.9));
  store.CallMeSet();
  EXPECT_EQ(card->tx_remain->text, KeyStrings::ReplaceF1(LG::St("L_shengyuf1tian"), "0"));
  world.clock.setWallClock(world.clock.utcNow().plusSeconds(86'400));
  // The end of the card is noticed by a check that runs from time to time, so the chest gets half
  // a minute to change.
  world.run(31);
  EXPECT_TRUE(chest.box_off->activeSelf()) << "it has ended";
  chest.btn_canGetVipCardItems->press();
  EXPECT_EQ(UI_PopCom::me->tx_des->text, LG::St("L_jinriyilingq"));
}

TEST_F(StorePanelTest, APackGivesWayToTheNextOfItsChain) {
  constexpr int kFirst = 34;
  EXPECT_TRUE(head(kGiftPacks, kFirst)->object().activeSelf());
  EXPECT_FALSE(head(kGiftPacks, kFirst + 1)->object().activeSelf());
  head(kGiftPacks, kFirst)->btn_buy->press();
  world.run(3);
  // The packs of a chain share one place: the bought one hides as its follower appears.
  EXPECT_FALSE(head(kGiftPacks, kFirst)->object().activeSelf());
  EXPECT_TRUE(head(kGiftPacks, kFirst + 1)->object().activeSelf());
}

TEST_F(StorePanelTest, AChainThatIsSoldOutIsGoneTheNextTime) {
  constexpr int kFirst = 38, kLast = 40;
  for (int row = kFirst; row <= kLast; ++row) {
    // Books each pack of the chain as bought on the service, under the same kind of key as the
    // rows above, shop and row joined.
    account.shopping.purchases[OfferPlace{kGiftPacks, row}.key()] = {.made = 1,
                                                                     .since = world.clock.utcNow().text()};
  }
  tell(calls::GetUserItems{}, backend);
  world.run(0.5);
  EXPECT_TRUE(head(kGiftPacks, kLast)->object().activeSelf()) << "its place doesn't close under the pointer";

  const auto lobby = world.loadScene("lobby");
  while (!lobby->done) world.frame();
  world.run(1);
  // The new lobby has its own store, so UI_Store::me is read again; the fixture's reference and
  // head() still belong to the earlier one.
  UI_Store::me->CallMeSet();
  for (const Ref<UI_StoreHead>& each : UI_Store::me->object().allBelow<UI_StoreHead>())
    EXPECT_FALSE(each->typeName == kGiftPacks && each->_storItLine >= kFirst && each->_storItLine <= kLast);
}

TEST_F(StorePanelTest, PricesFollowTheCountryWhereTheyAreShownInACurrency) {
  EXPECT_EQ(UI_StoreExchangeRate::GetExchangeRatePrice(78), "780" + LG::St("L_zuanshi"));
  // The table is copied and the copy put in its place, because the original is shared and a change
  // to it could reach other tests.
  const auto general = std::make_shared<MyDataClassObject>(*save.dataMyM);
  general->Table.Rows[28]._count = 1;
  save.dataMyM = general;
  save.has_exchangeRate = {{"HKD78", {{"EUR", "9.99"}, {"USD", "9.98"}}}};
  const std::pair<const char*, const char*> kLabels[] = {
      {"FR", "EUR 9.99"}, {"JP", "HKD 78"}, {"CN", "¥ 78"}, {"", "$ 9.98"}};
  // France finds its euro rate. Japan has no entry and falls back to the Hong Kong price, China
  // shows the same number with its own sign, and an unknown country gets dollars.
  for (const auto& [country, label] : kLabels) {
    PlayFabManager::countryCode = country;
    EXPECT_EQ(UI_StoreExchangeRate::GetExchangeRatePrice(78), label);
  }
  // Announced before the call that causes it. There is no rate under HKD5, so the price becomes
  // -1, in dollars because the loop ended with an empty country.
  expectError("HKD5的价格Key不存在,无法换算为其他货币价格");
  EXPECT_EQ(UI_StoreExchangeRate::GetExchangeRatePrice(5), "$ -1");
}

TEST(PackTimes, EndAtMidnightAndWithTheWeek) {
  const auto minutes = [](GfitPackType kind, int day) {
    // At 18:30 there are 330 minutes to midnight. The week ends with Saturday, so Monday adds five
    // whole days and Sunday six.
    return UI_TimeTextShow::minutesLeft(kind, DateTime::of({2026, 3, day, 18, 30, 0}));
  };
  EXPECT_EQ(minutes(GfitPackType::dayPack, 2), 330);
  EXPECT_EQ(minutes(GfitPackType::weekPack, 2), 5 * 1440 + 330) << "Monday";
  EXPECT_EQ(minutes(GfitPackType::weekPack, 7), 330) << "Saturday";
  EXPECT_EQ(minutes(GfitPackType::weekPack, 8), 6 * 1440 + 330) << "Sunday";
  // Always 30 whole days, whatever the hour: up to the end of March it would be 29 x 1440 + 330.
  EXPECT_EQ(minutes(GfitPackType::monthPack, 2), 30 * 1440);
  EXPECT_EQ(minutes(GfitPackType::foreverPack, 2), 0);
}

}  // namespace
}  // namespace game
