// Offers, timers and production lines.
#pragma once

#include <string>
#include <vector>

#include "data/account/days.h"
#include "data/account/workshop.h"
#include "data/records/items.h"
#include "data/state/players_part.h"
#include "engine/base/json_value.h"
#include "game.h"

namespace game {

using TextMap = OrderedMap<std::string, std::string>;

struct StoreState {
  inline static constexpr PlayersPart<StoreState> me{};

  std::vector<int> list_RandomStoreLines;
  std::string saveRandomStoreLastTime;
  OrderedMap<int, int> dic_DiaLimitStoreLine_Remain, dic_SeasonLimitStoreLine_Remain;  ///< purchases left
  OrderedMap<std::string, OrderedMap<int, int>> dic_GiftPackLimitStoreLine_Remain;     ///< by pack kind
  TableRef<ItemDataClass> dataPackM;  ///< built from the pack offers
  bool storeDataGetOver = false;
  /// "HKD78" to what it comes to, by currency.
  OrderedMap<std::string, OrderedMap<std::string, std::string>> has_exchangeRate;

  // Hero store
  OrderedMap<std::string, int> dic_heroStoreLine_NeedItem;  ///< offer to price
  int _heroStoreMaxMinutes = 0, _heroStoreLevel = 0;
  std::string saveHeroStoreLocalTime;

  ForgeLines dicWea_biuLine_buildBox, dicDevice_biuLine_buildBox;  ///< the forge's benches
  TextMap dic_saveTime_data;  ///< timers and counters of the reward boxes
  SignInDays signInDays;
};

}  // namespace game
