// Offers, timers and production lines.
#pragma once

#include <string>
#include <vector>

#include "data/account/days.h"
#include "data/account/shopping.h"
#include "data/account/workshop.h"
#include "data/records/items.h"
#include "data/state/players_part.h"
#include "game.h"

namespace game {

using TextMap = OrderedMap<std::string, std::string>;

struct StoreState {
  inline static constexpr PlayersPart<StoreState> me{};

  Shopping shopping;  ///< as the service tells it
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
