// Buying in the shops that sell single things.
#include "backend/calls/store.h"

#include <algorithm>

#include "rules/item_rows.h"
#include "rules/times.h"
#include "service/belongings.h"
#include "service/functions.h"
#include "service/grants.h"
#include "service/lists.h"
#include "service/shopping.h"
#include "service/task_steps.h"

namespace game {

namespace {

/// Gives what an offer sells, so many times.
Rewards give(Account& account, const StoreItemDataClass& offer, int times) {
  Rewards bought;
  // An offer of 5 pieces bought 3 times gives 15.
  const int count = offer._count * times;
  // Items are granted as one reward with a number, while weapons and cores go one by one below,
  // each as a reward with its own quality.
  if (offer.type == StoreItemType::item) {
    grant(account, {.row = offer._line, .number = count}, bought);
    return bought;
  }
  const auto kind = offer.type == StoreItemType::weapon ? Reward::Weapon : Reward::Core;
  for (int i = 0; i < count; ++i) grant(account, {kind, offer._line, int(offer.quality)}, bought);
  return bought;
}

Rewards buy(Account& account, const std::string& shop, const calls::Purchase& call) {
  const OfferPlace place{shop, numberIn(call.rc_storeItemLine)};
  const int count = numberIn(call.rc_buyCount);
  // Payment comes first: when payOffer refuses, nothing is counted or given. It gets the count as
  // the player sent it, and give relies on the same number.
  payOffer(account, place, count);
  const StoreItemDataClass offer = offerAt(place);
  countTask(account, offer.type == StoreItemType::weapon ? TaskType::buyWeapon : TaskType::buyItem);
  return give(account, offer, count);
}

}  // namespace

CLOUD_FUNCTION(BuyRandomStoreItem) {
  std::vector<int>& rows = shoppingNow(account).randomShop.rows;
  // The market sells only the rows drawn for this player, so any other row is refused as sold out.
  const auto row = std::ranges::find(rows, numberIn(call.rc_storeItemLine));
  if (row == rows.end()) refuse("L_store_soldout");
  // Each row on the list stands for one sale, which is why the count must be 1 and the row is
  // erased. A row listed twice can be bought twice, as only the first match goes.
  if (numberIn(call.rc_buyCount) != 1) refuse(kNotPossible);
  rows.erase(row);
  return buy(account, kMarket, call);
}
CLOUD_FUNCTION(BuyDiamondStoreItem) {
  return buy(account, kSupplies, call);
}
CLOUD_FUNCTION(BuySeasonStoreItem) {
  return buy(account, kSeasonStore, call);
}
CLOUD_FUNCTION(BuyTalentChipStoreItem) {
  return buy(account, kShardStore, call);
}

CLOUD_FUNCTION(RefreshStore) {
  Shopping& shopping = shoppingNow(account);
  if (call.rc_type != kMarket) refuse(kNotPossible);
  // A bell renews the market at once. Without one, the time since the last renewal must be over;
  // the constant is in seconds and isOver gets minutes, hence the division.
  if (call.rc_buyRefresh == "true") {
    pay(account, kMarketBell, 1);
  } else if (!isOver(timeOf(shopping.randomShop.since), kMarketSeconds / 60, gameClock().utcNow())) {
    refuse("L_tip_errcaozuopf");
  }
  renewMarket(shopping);
}

}  // namespace game
