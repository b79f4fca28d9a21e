// Free diamonds, gift packs, cards and funds.
#include "backend/calls/store.h"
#include "engine/base/value_in.h"
#include "rules/times.h"
#include "service/attempts.h"
#include "service/belongings.h"
#include "service/functions.h"
#include "service/grants.h"
#include "service/lists.h"
#include "service/shopping.h"
#include "service/tables.h"

namespace game {

namespace {

/// These are bought one by one.
OfferPlace placeOf(const char* shop, const calls::Purchase& call) {
  if (numberIn(call.rc_buyCount) != 1) refuse(kNotPossible);
  return {shop, numberIn(call.rc_storeItemLine)};
}

int used(const Account& account, const std::string& kind) {
  return valueIn(account.uses, kind);
}

// The grant goes to the account and is noted in the returned Rewards as well, so the caller can
// hand the result straight to the player.
Rewards giveDiamonds(Account& account, int count) {
  Rewards given;
  grant(account, {.row = kDiamonds, .number = count}, given);
  return given;
}

/// The first gift is a hero, once the player has taken or bought something that is priced in units.
Rewards FirstPayGetRole(Account& account) {
  // The hero's key serves both for the test of ownership and for adding him, so the two must stay
  // the same string.
  constexpr char kHero[] = "15|4|2|8888888", kWeapon[] = "9|0|8888888";
  if (used(account, "useMoney") < 1) refuse("L_store_first_locked");
  // Either sign is enough to refuse: the gift was counted before, or a hero with this key is
  // already there.
  if (used(account, "firstPay") > 0 || account.heroes.contains(kHero)) refuse("L_store_nosamebuy");
  SaveUseLocalCount(account, "firstPay");
  addHero(account, kHero, kWeapon);
  return {.heroes = {kHero}};
}

}  // namespace

// The player pays first. Then doubleUse names the counter under which a doubled purchase is noted,
// or nothing when this one is not doubled. With a pack of 60 diamonds, an empty name gives 60, any
// other name is counted and gives 120.
CLOUD_FUNCTION(MoneyBuyDiamond) {
  const OfferPlace place = placeOf(kDiamondPacks, call);
  payOffer(account, place, 1);
  const int diamonds = offerAt(place)._count;
  const std::string use = doubleUse(diamonds, account.uses, gameClock().utcNow());
  if (use.empty()) return giveDiamonds(account, diamonds);
  SaveUseLocalCount(account, use);
  return giveDiamonds(account, 2 * diamonds);
}

CLOUD_FUNCTION(MoneyBuyPack) {
  const OfferPlace place = placeOf(kGiftPacks, call);
  const StoreItemDataClass pack = offerAt(place);
  // The first gift leaves here, before payOffer, so nothing is paid for it; its conditions are
  // those of FirstPayGetRole.
  if (pack.giftPackType == GfitPackType::firstPayPack) return FirstPayGetRole(account);

  const auto packs = serviceTable(&Tables::dataStoreGiftPackM);
  const std::string chain = chainPlaceOf(pack).linkageType;
  const DateTime now = gameClock().utcNow();
  // Of linked packs, just the one whose turn it is can be bought, and the row asked for must be
  // that one. Packs without a chain skip this test.
  if (!chain.empty() && packOnOffer(chain, *packs, shoppingNow(account), now) != place.row)
    refuse("L_store_soldout");
  payOffer(account, place, 1);
  return grantAll(account, rewardsIn((*serviceTable(&Tables::dataPackM))[pack._line].id));
}

CLOUD_FUNCTION(BuyVIPCard) {
  constexpr int kForGood = 36'500;  // days
  const OfferPlace place = placeOf(kCards, call);
  const StoreItemDataClass card = offerAt(place);
  const DateTime now = gameClock().utcNow();
  // A card that still runs can't be bought again, so the end set below replaces no remaining days.
  if (cardRuns(place.row, shoppingNow(account), now)) refuse("L_store_nosamebuy");
  payOffer(account, place, 1);
  const int days = kCardDays.at(std::size_t(place.row));
  // A card with 0 days in kCardDays runs for 36,500 days, about a hundred years. Otherwise the
  // days are turned into seconds: 30 days would be 30 * 86,400 = 2,592,000.
  account.shopping.cards[place.row].until =
      latestTime(account).plusSeconds(86'400.0 * (days == 0 ? kForGood : days)).text();
  return giveDiamonds(account, card._count);
}

CLOUD_FUNCTION(GetVIPCardItems) {
  const Shopping& shopping = shoppingNow(account);
  const DateTime now = gameClock().utcNow();
  attemptsNow(account);  // after a wrong clock it brings back when they were taken
  Rewards items;
  for (int card = 0; card < int(kCardDays.size()); ++card) {
    // Cards that give nothing now are passed over, so one call collects from all that do.
    if (!B_VipItemCanGet(card, shopping, now)) continue;
    for (const Reward& reward : rewardsIn(offerAt({kCards, card}).linkageID)) grant(account, reward, items);
    // The time of claiming is stored for each card by itself; B_VipItemCanGet is given it with the
    // next call.
    account.shopping.cards[card].claimed = now.text();
  }
  if (items == Rewards{}) refuse("L_jinriyilingq");
  return items;
}

CLOUD_FUNCTION(MoneyBuyJiJin) {
  // Two funds are known, and each can be bought once, as counted under the name that fundUse
  // returns.
  const int fund = numberIn(call.rc_type);
  if (fund != kGrowthFund && fund != kTalentFund) refuse(kNotPossible);
  const auto general = serviceTable(&Tables::dataMyM);
  const bool isInUnits = fund == kGrowthFund;
  const char* const use = fundUse(fund);
  if (used(account, use) > 0) refuse("L_store_nosamebuy");
  if (isInUnits && showsCurrency(*general)) refuse(kNotPossible);
  spend(account, kDiamonds, fundPrice(fund, *general).count);
  SaveUseLocalCount(account, use);
  // These units count towards "useMoney", which FirstPayGetRole asks for, so buying this fund can
  // unlock the first gift.
  if (isInUnits) SaveUseLocalCount(account, "useMoney", kGrowthFundUnits);
}

CLOUD_FUNCTION(BuyADBox) {
  if (call.rc_typeID != "ADBox_1") refuse(kNotPossible);
  GiftBoxes& boxes = shoppingNow(account).giftBoxes;
  const DateTime now = gameClock().utcNow();
  // Once kGiftBoxes were opened, the next has to wait until the pause is over, and then the count
  // begins anew with this box as the first.
  if (boxes.opened >= kGiftBoxes) {
    if (!isOver(timeOf(boxes.since), kGiftBoxPause, now)) refuse("L_store_soldout");
    boxes.opened = 0;
  }
  ++boxes.opened;
  // The time is renewed with each box, so the pause is measured from the last one opened, not from
  // the first.
  boxes.since = now.text();
  Rewards found;
  grant(account, {.row = kSailorsGift, .number = 1}, found);
  return found;
}

}  // namespace game
