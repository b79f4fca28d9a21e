// What the game asks for after a sign-in, in this order.
#pragma once

#include <string>

#include "game.h"

namespace game::calls {

struct SeasonOverSetData {
  using Answer = bool;  ///< a season has ended
  std::string rc_set = "get";
};
/// From now on the game hears of every change in the player's account, and first of all that there is.
struct GetUserItems {
  using Answer = void;
  std::string itemType = "all";
};
struct ServerTime {
  std::string nowTime;  ///< UTC
};
struct RefeshHeroStoreList {
  using Answer = ServerTime;
  std::string rc_buyRefresh = "false";  ///< "true": pays for new offers
};

}  // namespace game::calls
