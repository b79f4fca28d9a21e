// Items and the offers of the store.
#pragma once

#include <array>
#include <string>

#include "data/enums.h"
#include "engine/content/assets.h"
#include "engine/content/table.h"
#include "game.h"

namespace game {

/// One row for each kind of item. The player owns a count of each.
struct ItemDataClass {
  std::string name;  ///< term
  std::string des;   ///< term
  SpriteRef icon;
  ItemType type = ItemType::exp;
  ItemQuality quality = ItemQuality::Q1_Wh;
  /// Depends on the type. Gem chips: "chips for a gem|level of the gem". Refining weapons: the level they
  /// count as. Packs: their content, "20=100|w12=3|r15=4".
  std::string id;
  std::string idTips;  ///< packs: name of the picture
  std::string getWay;  ///< where to get it
  int _useWay = 0;     ///< lobby guide that shows how to use it, 0 for none

  // Read by no code.
  std::string tip;
  std::string tip_des;
};
using ItemDataClassTable = DataTable<ItemDataClass>;
using ItemDataClassObject = TableObject<ItemDataClass>;

struct StoreItemDataClass {
  std::string name;       ///< term
  std::string des;        ///< term
  std::string playfabID;  ///< read by no code: the service knows offers by their rows
  StoreItemType type = StoreItemType::item;
  int _line = 0;   ///< what is sold: a row of the items, weapons or talents
  int _count = 0;  ///< how many of it
  ItemQuality quality = ItemQuality::Q1_Wh;
  int _needItem = 0;    ///< item it is paid with; 9999: units, of which each is worth some diamonds
  int _needCount = 0;   ///< price
  int _needUserLv = 0;  ///< player level needed
  int _buyLimit = 0;    ///< how often it can be bought, 0 for no limit
  GfitPackType giftPackType = GfitPackType::no;
  int _refreshNeedDay = 0;
  /// Packs: "chain=place", where one pack of a chain is on offer at a time. Cards: the items of each day.
  std::string linkageID;

  // Read by no code.
  float _prop = 0;
  std::string tip;
  std::string tip_des;
};
using StoreItemDataClassTable = DataTable<StoreItemDataClass>;
using StoreItemDataClassObject = TableObject<StoreItemDataClass>;

/// A line of gifts for signing in.
struct DailyPackageDataClass {
  std::string name;            ///< term
  std::array<int, 7> packs{};  ///< by day, rows

  // Read by no code.
  std::string tip;
  std::string startDay;
  std::string endDay;
};
using DailyPackageDataClassTable = DataTable<DailyPackageDataClass>;
using DailyPackageDataClassObject = TableObject<DailyPackageDataClass>;

}  // namespace game
