/*
 * Sells the offers of the stores against an account, and keeps up its purchase limits, the goods
 * of the market and the counts of the season's merchant. payOffer looks the offer up, checks
 * count, currency and level, counts the purchase and then takes the price. The counts lie in the
 * account's Shopping under keys that begin with the shop. shoppingNow has to come before they are
 * used, because it moves them when the season has changed.
 */
#include "service/shopping.h"

#include <algorithm>
#include <utility>

#include "engine/base/random.h"
#include "rules/levels.h"
#include "rules/season.h"
#include "rules/times.h"
#include "service/belongings.h"
#include "service/functions.h"
#include "service/grants.h"
#include "service/tables.h"

namespace game {

namespace {

/// The merchant of another season is stocked anew. What the last one has sold is kept under its number: a
/// clock that was wrong goes back to it.
void beginSeason(Shopping& shopping) {
  const int before = std::exchange(shopping.season, seasonOf(gameClock().utcNow()));
  if (before == shopping.season) return;
  const std::string shop = kSeasonStore, now = shop + '|';
  const std::string last = shop + std::to_string(before) + '|',
                    next = shop + std::to_string(shopping.season) + '|';
  // The map is emptied and filled again under the new keys. With a shop "S", season 4 stored and 5
  // now, "S|7" becomes "S4|7" and "S5|7" becomes "S|7". An older "S3|7" is dropped, so one past
  // season is kept at a time; other shops keep their keys.
  for (const auto& [place, made] : std::exchange(shopping.purchases, {})) {
    const std::string row = place.substr(place.find('|') + 1);
    if (place.starts_with(now)) {
      shopping.purchases[last + row] = made;
    } else if (place.starts_with(next)) {
      shopping.purchases[now + row] = made;
    } else if (!place.starts_with(shop)) {
      shopping.purchases[place] = made;
    }
  }
}

void countPurchases(Shopping& shopping, const OfferPlace& place, const StoreItemDataClass& offer, int count) {
  if (offer._buyLimit < 1) return;
  const DateTime now = gameClock().utcNow();
  const int left = purchasesLeft(place, offer, shopping, now);
  if (left < count) refuse("L_store_soldout");
  Purchases& purchases = shopping.purchases[place.key()];
  // With the whole limit left nothing earlier counts, so a new count starts at this moment. Later
  // purchases keep that `since`: with a limit of 3, buying 1 and then 2 gives made = 3 from the
  // first time.
  if (left == offer._buyLimit) purchases = {.made = 0, .since = now.text()};
  purchases.made += count;
}

}  // namespace

Shopping& shoppingNow(Account& account) {
  Shopping& shopping = account.shopping;
  if (shopping.began.empty()) shopping.began = gameClock().utcNow().text();
  if (shopping.randomShop.since.empty()) renewMarket(shopping);
  beginSeason(shopping);
  return shopping;
}

void mendPurchases(Shopping& shopping) {
  const DateTime now = gameClock().utcNow();
  for (auto& [place, made] : shopping.purchases) {
    DateTime since;
    // A time that can't be parsed is treated like one that is kLongAgo: the number bought stays,
    // and only its time moves to now.
    const bool isTime = DateTime::parse(made.since, since);
    if (!isTime || secondsSince(since, now) == kLongAgo) made.since = now.text();
  }
}

void renewMarket(Shopping& shopping) {
  const auto goods = serviceTable(&Tables::dataStoreM);
  std::vector<int> rows;
  for (int row = 0; row < goods->Count(); ++row) {
    if ((*goods)[row].type == StoreItemType::item) rows.push_back(row);
  }
  // The first places of a shuffle
  const int count = std::min(kMarketGoods, int(rows.size()));
  // Each step draws from the rows not yet taken, from i on, so no row comes twice.
  for (int i = 0; i < count; ++i)
    std::swap(rows[std::size_t(i)], rows[std::size_t(chance().whole(i, int(rows.size())))]);
  rows.resize(std::size_t(count));
  std::ranges::sort(rows);
  shopping.randomShop = {.since = gameClock().utcNow().text(), .rows = rows};
}

StoreItemDataClass offerAt(const OfferPlace& place) {
  const auto offers = serviceTable(offersOf(place.shop));
  if (place.row < 0 || place.row >= offers->Count()) refuse(kNotPossible);
  return (*offers)[place.row];
}

void payOffer(Account& account, const OfferPlace& place, int count) {
  const StoreItemDataClass offer = offerAt(place);
  const auto general = serviceTable(&Tables::dataMyM);
  const bool isInUnits = offer._needItem == kPriceInUnits && offer._needCount > 0;
  // Prices in a currency can't be paid.
  if (count < 1 || count > kMostPurchases || (isInUnits && showsCurrency(*general))) refuse(kNotPossible);
  if (playerLevel(account.levelStars) < offer._needUserLv) refuse("L_herst_userlvnot");
  countPurchases(shoppingNow(account), place, offer, count);
  const Price price = priceOf(place.shop, offer, *general);
  // Widened before the multiplication, since a price times a count may not fit an int.
  spend(account, price.item, std::int64_t(price.count) * count);
  if (isInUnits) SaveUseLocalCount(account, "useMoney", offer._needCount * count);
}

}  // namespace game
