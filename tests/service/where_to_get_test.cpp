// The panel that tells where an item can be got, against the tables that give it.
#include <map>
#include <set>

#include "data/records/general.h"
#include "data/records/harbour.h"
#include "data/records/items.h"
#include "data/records/levels.h"
#include "data/records/tasks.h"
#include "rules/key_lists.h"
#include "rules/rewards.h"
#include "service/tables.h"
#include "support/service_test.h"

namespace game {
namespace {

/// Items by the guides that lead to them, see lobby/guides.
class WhereToGetTest : public ServiceTest {
 protected:
  // Takes a cell of rewards apart and keeps the items alone, since other kinds have rows in other
  // tables and their numbers would be mistaken for items.
  void add(int guide, const std::string& cell) {
    for (const Reward& reward : rewardsIn(cell)) {
      if (reward.kind == Reward::Item) given_[guide].insert(reward.row);
    }
  }
  // For tables whose rows hold a list of reward codes, such as tasks and levels.
  template <class Row>
  void addRows(int guide, const char* table) {
    for (const Row& row : serviceTable<Row>(table)->Table.Rows) {
      for (const std::string& code : row.items) add(guide, code);
    }
  }
  // For stores, where an offer names its goods by row instead of by a reward code. The row means
  // an item only if the offer's type says so.
  void addShop(int guide, const char* table) {
    for (const StoreItemDataClass& offer : serviceTable<StoreItemDataClass>(table)->Table.Rows) {
      if (offer.type == StoreItemType::item) given_[guide].insert(offer._line);
    }
  }

  // Rows of items by guide number, filled from the tables first and then compared with what the
  // items claim.
  std::map<int, std::set<int>> given_;
};

TEST_F(WhereToGetTest, EveryPlaceGivesTheItem) {
  // The numbers are those that items name in getWay. Each must be filled below before the check,
  // or the items that point to it fail.
  constexpr int kTasks = 3, kForgeCases = 14, kMarket = 17, kCoreBoxes = 18, kTower = 25, kDailyTasks = 26,
                kClash = 27, kHarbour = 28, kSupplies = 30, kGiftPacks = 34, kDiamonds = 35, kDeep = 44,
                kSeasonStore = 59;
  for (const char* table : {"DataTaskMain(Cloud)", "DataTaskBranch(Cloud)", "DataTaskWeek(Cloud)"})
    addRows<TaskDataClass>(kTasks, table);
  addRows<TaskDataClass>(kDailyTasks, "DataTaskDaily(Cloud)");
  addRows<LevelDataClass>(kTower, "DataLevelPaTa(Cloud)");
  addRows<LevelDataClass>(kDeep, "DataLevelSeason(Cloud)");
  addRows<LevelDataClass>(kClash, "DataChongTu(Cloud)");
  addRows<LevelDataClass>(kHarbour, "DataLevelChall(Cloud)");  // what won challenges add by the hour
  for (const auto& row : serviceTable<HarbourIncomeDataClass>("DataAutoIncome(Cloud)")->Table.Rows)
    given_[kHarbour].insert(row.item);
  addShop(kMarket, "DataStore");
  addShop(kCoreBoxes, "DataStoreTalentChip");
  addShop(kSupplies, "DataStoreDiamond");
  addShop(kDiamonds, "DataStoreMoney");
  addShop(kSeasonStore, "DataStoreSeason");
  const auto packs = serviceTable<ItemDataClass>("DataPack");
  // An offer leads to a row of DataPack, and the contents of the pack are the reward cell in its
  // id.
  for (const auto& offer : serviceTable<StoreItemDataClass>("DataStoreGiftPack")->Table.Rows) {
    add(kGiftPacks, (*packs)[offer._line].id);
  }
  const auto items = serviceTable<ItemDataClass>("DataItem(Cloud)");
  for (const ItemDataClass& item : items->Table.Rows) {
    // These cases also carry their contents in the id, so what counts as given is the item inside
    // and not the case.
    if (item.type == ItemType::timeBox) add(kForgeCases, item.id);
  }

  constexpr int kStory[] = {2, 41, 42};  // levels come and go with the story
  // Counts rows and not ids, as rewards and offers refer to items by row.
  for (int row = 0; row < items->Count(); ++row) {
    const ItemDataClass& item = (*items)[row];
    if (item.getWay.empty()) continue;
    // An item may name several guides, and every one outside the story has to give it. One right
    // place doesn't make up for a wrong one.
    for (const int guide : KeyLists::StringToIntList(item.getWay)) {
      if (std::ranges::find(kStory, guide) != std::end(kStory)) continue;
      // For a guide that no table above has filled, the map makes an empty set, so an unknown
      // number fails here instead of passing unnoticed.
      EXPECT_TRUE(given_[guide].contains(row))
          << item.name << " isn't given where guide " << guide << " leads";
    }
  }
}

}  // namespace
}  // namespace game
