// Items, boxes, tasks and the service's clock.
#pragma once

#include <string>

#include "backend/calls/cloud_list.h"
#include "game.h"

namespace game::calls {

struct OpenBox {
  std::string rc_boxLine;  ///< all boxes of this item row
};
struct GMGetGiftPackage {
  std::string rc_giftID;  ///< the code that the player typed
};
struct SaveTaskMain {
  CloudList rc_taskID;  ///< "main|3"
};
struct GetExchangeRate {
  std::string rc_get = "get";
};
struct SetExchangeRate {
  std::string rc_new;  ///< JSON of an exchange-rate service; only operators can tell it
};
struct GetSetTime {
  std::string rc_getSetTimeData;  ///< "saveNow", "getdiffer"
};

}  // namespace game::calls
