// What the offers of the stores cost, how often they can be bought, and what comes after them.
#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "data/account/shopping.h"
#include "data/tables.h"
#include "engine/scene/clock.h"
#include "rules/item_rows.h"

namespace game {

// The shops, as offers know them
inline constexpr char kMarket[] = "random", kSupplies[] = "diamond", kSeasonStore[] = "season",
                      kShardStore[] = "tchip", kDiamondPacks[] = "money", kCards[] = "vipCard",
                      kGiftPacks[] = "giftPack";

/// The table that a shop sells from. An unknown shop sells gift packs.
TableRef<StoreItemDataClass> Tables::*offersOf(const std::string& shop);

// Prices
inline constexpr int kPriceInUnits = 9999;  ///< in the place of the item that a price is paid with
inline constexpr int kGrowthFund = 0, kTalentFund = 1;
inline constexpr int kGrowthFundUnits = 78, kTalentFundDiamonds = 980;
/// What a fund that is owned is counted as.
constexpr const char* fundUse(int fund) {
  return fund == kGrowthFund ? "buyJiJin" : "buyTalentUpJiJin";
}

struct Price {
  int item = kDiamonds;
  int count = 0;  ///< 0: free
};
/// Of one purchase. `general` are the general numbers.
Price priceOf(const std::string& shop, const StoreItemDataClass& offer, const MyDataClassObject& general);
Price fundPrice(int fund, const MyDataClassObject& general);
/// What so many units of a price are worth in diamonds, at least 1.
int diamondsFor(int units, const MyDataClassObject& general);
/// Units are then shown in the player's currency, and nothing that costs some is sold.
bool showsCurrency(const MyDataClassObject& general);

// Limits
inline constexpr int kNoLimit = -1;
inline constexpr int kMostPurchases = 1'000;  ///< purchases of an offer without limit
/// An offer of a shop, for what is known of its purchases.
struct OfferPlace {
  std::string shop;
  int row = 0;
  std::string key() const { return shop + '|' + std::to_string(row); }
};
int purchasesLeft(const OfferPlace& place, const StoreItemDataClass& offer, const Shopping& shopping,
                  eng::DateTime now);
/// Whole days until it can be bought again, the last one counts as one. Nothing when it never can.
std::optional<int> daysUntilBack(const OfferPlace& place, const StoreItemDataClass& offer,
                                 const Shopping& shopping, eng::DateTime now);

// The market's goods change after 12 hours
inline constexpr int kMarketSeconds = 43'200, kMarketGoods = 16;

// Gift boxes: a few at once, and then a pause
inline constexpr int kGiftBoxes = 5, kGiftBoxPause = 60;  ///< minutes

// Packs of a chain are sold one after the other
struct ChainPlace {
  std::string linkageType;  ///< names the chain; empty: the pack belongs to none
  int _linkageID = 0;       ///< its place there
};
ChainPlace chainPlaceOf(const StoreItemDataClass& pack);
/// The pack of a chain that is on offer, or the last one when all are sold. -1: there is no such chain.
int packOnOffer(const std::string& chain, const StoreItemDataClassObject& packs, const Shopping& shopping,
                eng::DateTime now);

// Cards
inline constexpr std::array kCardDays{30, 90, 0};  ///< 0: for good
bool cardRuns(int card, const Shopping& shopping, eng::DateTime now);
bool anyCardRuns(const Shopping& shopping, eng::DateTime now);
/// Its daily items can be taken: once in 24 hours.
bool B_VipItemCanGet(int card, const Shopping& shopping, eng::DateTime now);
/// Whole days.
int cardDaysLeft(const StoreCard& card, eng::DateTime now);

/// A chest with one weapon, on which the boxes of the bag have no claim: it has a line that is no item's.
struct WeaponChest {
  int line;
  int price;               ///< diamonds
  std::vector<int> racks;  ///< items; the weapon comes from one of them
};
const WeaponChest* weaponChest(int line);

/// Diamond packs give twice the first time, and once more on the first day of each month. The use that this
/// is counted as; empty: the pack isn't doubled now.
std::string doubleUse(int diamonds, const OrderedMap<std::string, int>& uses, eng::DateTime now);

}  // namespace game
