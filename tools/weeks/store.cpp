// What diamonds and gold are spent on.
#include "backend/calls/store.h"

#include "data/records/items.h"
#include "habits.h"
#include "rules/item_rows.h"
#include "service/tables.h"

namespace game::weeks {

namespace {

/// Buys one of a shop's offers, by its row.
template <class Shop>
bool buy(Player& player, int row) {
  return player.ask(Shop{{.rc_storeItemLine = std::to_string(row), .rc_buyCount = "1"}});
}

// True when the card still runs or could be bought just now. The price is compared here first, so
// that a lack of diamonds doesn't count as a refusal.
bool hasCard(Player& player, int row, int price) {
  const StoreCard* const card = player.account().shopping.cards.find(row);
  // Times are compared as text, which is right only as long as their text sorts in the order of
  // time.
  if (card && card->until > gameClock().utcNow().text()) return true;
  return player.has(kDiamonds) >= price && buy<calls::BuyVIPCard>(player, row);
}

bool hasFund(Player& player, const char* use, const char* type) {
  return player.account().uses.contains(use) || player.ask(calls::MoneyBuyJiJin{type});
}

}  // namespace

void spendDiamonds(Player& player) {
  constexpr int kCards[] = {380, 1180, 3980}, kKept = 600, kSpare = 700;
  // The chain stops at the first thing that can't be had, so nothing later is bought before it:
  // first card, its fund, second card, second fund, and then the third card.
  const bool hasMost = hasCard(player, 0, kCards[0]) && hasFund(player, "buyJiJin", "0") &&
                       hasCard(player, 1, kCards[1]) && hasFund(player, "buyTalentUpJiJin", "1");
  const bool hasAll = hasMost && hasCard(player, 2, kCards[2]);
  constexpr std::size_t kSavesFrom = 20;  // days
  // Keeps 600 diamonds at first, the price of the third card once more than 20 days have passed,
  // and nothing when all cards and funds are there.
  const int kept = hasAll ? 0 : player.account().attempts.pastDays.size() > kSavesFrom ? kCards[2] : kKept;
  // With 600 kept, buying starts at 1300 diamonds; while saving for the third card, at 4680. It is
  // worked out anew before each purchase.
  const auto isRich = [&] { return player.has(kDiamonds) - kept >= kSpare; };
  for (const int pack : {29, 31, 32, 30, 24, 25, 34, 35, 36, 37, 38, 39, 40, 26, 27, 28}) {
    if (isRich()) buy<calls::MoneyBuyPack>(player, pack);
  }
  constexpr int kLetter = 11, kMasterBlueprint = 16, kGoldMedal = 19, kKey = 8;
  for (const int row : {kLetter, kMasterBlueprint, kGoldMedal}) {
    if (isRich()) buy<calls::BuyDiamondStoreItem>(player, row);
  }
  // The purchase is in the condition, so a refusal ends the loop as well as a lack of diamonds.
  while (isRich() && buy<calls::BuyDiamondStoreItem>(player, kKey)) {
  }
}

/// Nobody buys for gold what fills his bag already.
bool hasPlenty(const Player& player, int shopRow) {
  // An offer of 5 pieces is passed over once the bag holds more than 100 of them.
  constexpr int kPlenty = 20;  // times what is sold at once
  const auto shop = serviceTable(&Tables::dataStoreM);
  const StoreItemDataClass& offer = (*shop)[shopRow];
  return player.has(offer._line) > kPlenty * offer._count;
}

void spendGold(Player& player) {
  constexpr int kVisits = 4, kLastForGold = 20, kEnough = 30'000, kPlenty = 60'000, kShardsForKey = 200;
  player.ask(calls::RefreshStore{.rc_buyRefresh = "false"});
  for (int visit = 0; visit < kVisits; ++visit) {
    // A copy, since buying and refreshing may change the shop's rows. Rows above kLastForGold are
    // left alone here.
    const std::vector<int> rows = player.account().shopping.randomShop.rows;
    for (const int row : rows) {
      if (row <= kLastForGold && player.has(kGold) >= kEnough && !hasPlenty(player, row))
        buy<calls::BuyRandomStoreItem>(player, row);
    }
    // A new set of offers is paid for only from 60,000 gold on; with less, the visits end.
    if (player.has(kGold) < kPlenty || !player.ask(calls::RefreshStore{.rc_buyRefresh = "true"})) break;
  }
  struct Pack {
    int row, price;
  };
  for (const Pack& pack : {Pack{21, 200'000}, {20, 80'000}, {19, 40'000}, {42, 60'000}}) {
    // The price goes on top of the reserve: pack 20 is bought only above 110,000 gold, so that
    // 30,000 stay.
    while (player.has(kGold) > pack.price + kEnough && buy<calls::MoneyBuyPack>(player, pack.row)) {
    }
  }
  constexpr int kCoreShards = 48;
  while (player.has(kCoreShards) >= kShardsForKey && buy<calls::BuyTalentChipStoreItem>(player, 0)) {
  }
  // Bought in this order, each until the service refuses, so an earlier row can use up what the
  // later ones would need.
  for (const int row : {0, 1, 16, 2, 5, 3, 4}) {
    while (buy<calls::BuySeasonStoreItem>(player, row)) {
    }
  }
}

}  // namespace game::weeks
