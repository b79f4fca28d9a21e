/*
 * Answers what an offer costs, how often it can still be bought and when it returns, and which
 * cards, chests and doubled packs apply. One rule for renewal serves both the purchases left and
 * the days until an offer is back, so the two agree. Chains build on the purchases left, and the
 * daily items of a card on whether it runs. Everything here only reads the records and takes the
 * time from the caller, who has to write down purchases and claims.
 */
#include "rules/store.h"

#include <algorithm>
#include <cmath>

#include "engine/base/text.h"
#include "rules/general_rows.h"
#include "rules/times.h"

namespace game {

namespace {

/// Midnight after which an offer can be bought as often as at first. A week of packs ends with its Saturday.
std::optional<DateTime> renewal(const StoreItemDataClass& offer, DateTime since) {
  const std::int64_t day = since.ticks / kDay;  // the first of all was a Monday
  // Day 0 is a Monday, so (day + 1) % 7 is 0 on Sundays. A purchase on Monday renews 6 days later,
  // one on Saturday the next day, and one on Sunday after a full 7.
  if (offer.giftPackType == GfitPackType::weekPack) return DateTime{(day + 7 - (day + 1) % 7) * kDay};
  if (offer._refreshNeedDay < 1) return std::nullopt;
  // Calendar days count, not hours: with 1 day, a purchase at 23:00 renews at midnight, one hour
  // later.
  return DateTime{(day + offer._refreshNeedDay) * kDay};
}

/// Large diamond packs begin with a pause. A beginning that is still to come was told by a wrong clock.
DateTime firstDay(const OfferPlace& place, const StoreItemDataClass& offer, const Shopping& shopping,
                  DateTime now) {
  const bool waits = place.shop == kDiamondPacks && offer._refreshNeedDay > 1 && !shopping.began.empty();
  // The empty date lies before any real one, so callers see an offer that has already begun.
  if (!waits || secondsSince(timeOf(shopping.began), now) == kLongAgo) return {};
  // The value is there for certain, because waits requires more than one day of refresh.
  return *renewal(offer, timeOf(shopping.began));
}

}  // namespace

TableRef<StoreItemDataClass> Tables::*offersOf(const std::string& shop) {
  if (shop == kMarket) return &Tables::dataStoreM;
  if (shop == kSupplies) return &Tables::dataStoreDiamondM;
  if (shop == kSeasonStore) return &Tables::dataStoreSeasonM;
  if (shop == kShardStore) return &Tables::dataStoreTalentChipM;
  if (shop == kDiamondPacks) return &Tables::dataStoreMoneyM;
  if (shop == kCards) return &Tables::dataStoreVIPCardM;
  return &Tables::dataStoreGiftPackM;
}

int diamondsFor(int units, const MyDataClassObject& general) {
  // The lower bound keeps a cheap offer from being rounded down to 0, which would read as free.
  return std::max(1, int(std::lround(float(units) * general[kDiamondsForUnit]._count)));
}

bool showsCurrency(const MyDataClassObject& general) {
  return general[kPricesInCurrency]._count != 0;
}

Price priceOf(const std::string& shop, const StoreItemDataClass& offer, const MyDataClassObject& general) {
  if (offer._needCount <= 0) return {};
  if (offer._needItem != kPriceInUnits) return {.item = offer._needItem, .count = offer._needCount};
  if (shop == kDiamondPacks) return {};  // diamonds can't cost diamonds
  return {.count = diamondsFor(offer._needCount, general)};
}

Price fundPrice(int fund, const MyDataClassObject& general) {
  // Only the growth fund is converted from units; the other has a fixed number of diamonds.
  return {.count = fund == kGrowthFund ? diamondsFor(kGrowthFundUnits, general) : kTalentFundDiamonds};
}

int purchasesLeft(const OfferPlace& place, const StoreItemDataClass& offer, const Shopping& shopping,
                  DateTime now) {
  // No limit is -1, so callers must compare with 0 and not ask for more than 0.
  if (offer._buyLimit < 1) return kNoLimit;
  const Purchases* const purchases = shopping.purchases.find(place.key());
  // Without a purchase only the opening pause can hold an offer back.
  if (!purchases) return firstDay(place, offer, shopping, now) <= now ? offer._buyLimit : 0;
  const DateTime since = timeOf(purchases->since);
  const std::optional<DateTime> renewed = renewal(offer, since);
  // A purchase dated by a wrong clock counts as renewed too, or it could block the offer for a
  // long time.
  const bool isRenewed = renewed && (*renewed <= now || secondsSince(since, now) == kLongAgo);
  // More purchases than the limit allows, as after a lowered limit, give 0 and not a negative
  // number that would read as no limit.
  return isRenewed ? offer._buyLimit : std::max(0, offer._buyLimit - purchases->made);
}

std::optional<int> daysUntilBack(const OfferPlace& place, const StoreItemDataClass& offer,
                                 const Shopping& shopping, DateTime now) {
  const Purchases* const purchases = shopping.purchases.find(place.key());
  const std::optional<DateTime> back =
      purchases ? renewal(offer, timeOf(purchases->since)) : firstDay(place, offer, shopping, now);
  if (!back) return std::nullopt;
  // Part of a day is rounded up: 25 hours are 2 days, and a single tick is 1.
  return *back <= now ? 0 : int((back->ticks - now.ticks + kDay - 1) / kDay);
}

ChainPlace chainPlaceOf(const StoreItemDataClass& pack) {
  const std::vector<std::string> parts = split(pack.linkageID, '=');
  if (pack.giftPackType != GfitPackType::linkagePack || parts.size() != 2) return {};
  // For "a=2" the chain is a and the place 2. A second part that doesn't begin with a number makes
  // std::stoi throw.
  return {.linkageType = parts[0], ._linkageID = std::stoi(parts[1])};
}

int packOnOffer(const std::string& chain, const StoreItemDataClassObject& packs, const Shopping& shopping,
                DateTime now) {
  std::vector<std::pair<int, int>> links;  // place and row
  for (int row = 0; row < packs.Count(); ++row) {
    const ChainPlace link = chainPlaceOf(packs[row]);
    if (!link.linkageType.empty() && link.linkageType == chain) links.emplace_back(link._linkageID, row);
  }
  // Pairs sort by place first and then by row, so the table may list a chain in any order, and
  // equal places go by row.
  std::ranges::sort(links);
  for (const auto& [place, row] : links) {
    // A pack without limit gives -1 here and stays on offer, so nothing behind it in the chain is
    // reached.
    if (purchasesLeft({kGiftPacks, row}, packs[row], shopping, now) != 0) return row;
  }
  return links.empty() ? -1 : links.back().second;
}

bool cardRuns(int card, const Shopping& shopping, DateTime now) {
  const StoreCard* const owned = shopping.cards.find(card);
  // A card with 0 days never looks at its end. The at() throws for an owned card that kCardDays
  // doesn't list.
  return owned && (kCardDays.at(std::size_t(card)) == 0 || now < timeOf(owned->until));
}

bool anyCardRuns(const Shopping& shopping, DateTime now) {
  return std::ranges::any_of(shopping.cards,
                             [&](const auto& card) { return cardRuns(card.first, shopping, now); });
}

bool B_VipItemCanGet(int card, const Shopping& shopping, DateTime now) {
  constexpr int kPause = 1440;  // minutes
  if (!cardRuns(card, shopping, now)) return false;
  // The card is known to be owned by now, since cardRuns() has found it.
  const std::string& claimed = shopping.cards.at(card).claimed;
  // The pause runs from the last claim, not from midnight. An empty time means that nothing was
  // claimed yet.
  return claimed.empty() || isOver(timeOf(claimed), kPause, now);
}

int cardDaysLeft(const StoreCard& card, DateTime now) {
  constexpr int kDayMinutes = 1440;
  // The division drops what is left of a day: 2879 minutes are 1 day.
  return wholeMinutes(now, timeOf(card.until)) / kDayMinutes;
}

const WeaponChest* weaponChest(int line) {
  // Being static, the chests outlive the call, and the returned pointer stays valid.
  static const std::array kChests{WeaponChest{999, 70, {33}}, WeaponChest{998, 190, {34, 35}}};
  const auto chest = std::ranges::find(kChests, line, &WeaponChest::line);
  return chest == kChests.end() ? nullptr : &*chest;
}

std::string doubleUse(int diamonds, const OrderedMap<std::string, int>& uses, DateTime now) {
  const std::string first = "firstBuyDiamond" + std::to_string(diamonds);
  // The first purchase of a pack size doubles on any date; the monthly use is looked at only after
  // that.
  if (!uses.contains(first)) return first;
  DateTime::Parts parts = now.parts();
  const DateTime day = DateTime::of({parts.year, parts.month, 1, 0, 0, 0});
  const int minutes = wholeMinutes(day, now);
  // Minutes 1 to 1440 of the month make up its first day; outside them there is nothing to double.
  if (minutes < 1 || minutes > 1440) return "";
  // The date in the name gives each month its own use, so one that is spent doesn't block the next
  // month. Uses are found by their exact text, slashes included.
  std::string use = first + "_doubleDay_" + day.text();
  std::ranges::replace(use, '-', '/');
  return uses.contains(use) ? "" : use;
}

}  // namespace game
