// What the game asks for after a sign-in, in this order.
#pragma once

#include <string>

#include "game.h"

namespace game::calls {

struct SeasonOverSetData {
  std::string rc_set = "get";
};
struct LoadHaveRole {
  std::string rc_getRole = "get";
};
struct GetUserItems {
  std::string itemType = "all";
};
struct GetLevelOpenData {
  std::string rc_getLevelOpenData = "get";
};
struct GetDay {
  std::string rc_get = "get";
};
struct GetWeek {
  std::string rc_get = "get";
};
struct GetStoreData {
  std::string rc_get = "get";
};
struct RefeshHeroStoreList {
  std::string rc_buyRefresh = "false";  ///< "true": pays for new offers
};
struct GetTaskData {
  std::string rc_get = "get";
};

}  // namespace game::calls
