// Items, boxes, tasks and the service's clock.
#pragma once

#include <string>

#include "backend/calls/cloud_list.h"
#include "data/account/rewards.h"
#include "game.h"

namespace game::calls {

struct OpenBox {
  using Answer = Rewards;
  std::string rc_boxLine;  ///< all boxes of this item row
};
struct GMGetGiftPackage {
  using Answer = Rewards;
  std::string rc_giftID;  ///< the code that the player typed
};
struct SaveTaskMain {
  using Answer = void;
  CloudList rc_taskID;  ///< "main|3"
};
/// Hands over the reward of a task that is done.
struct OverTaskMain {
  using Answer = Rewards;
  std::string rc_taskID, rc_type;  ///< "3", "main"
};
struct GetExchangeRate {
  /// "HKD78", for each price of the stores, to what it comes to by currency.
  using Answer = OrderedMap<std::string, OrderedMap<std::string, std::string>>;
  std::string rc_get = "get";
};
struct SetExchangeRate {
  using Answer = void;
  std::string rc_new;  ///< JSON of an exchange-rate service; only operators can tell it
};
/// What waits at the harbour.
struct HarbourCargo {
  int _differMinutes = 0;           ///< since the last collection
  OrderedMap<int, int> canGetItem;  ///< item row to count
  OrderedMap<int, float> getData;   ///< item row to what three minutes bring without stars
  OrderedMap<int, float> rests;     ///< left by the last collection, less than one each
};
struct GetSetTime {
  using Answer = HarbourCargo;
  std::string rc_getSetTimeData;  ///< "getdiffer"; "saveNow" begins the time anew
};
/// Hands the cargo over, as far as there is room for it.
struct GetAllAutoItem {
  using Answer = Rewards;
  std::string rc_getAllItem = "get";
};

}  // namespace game::calls
