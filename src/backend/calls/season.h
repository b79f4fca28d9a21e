// Climbing in a season, and what it gives at its end.
#pragma once

#include <string>

#include "data/account/rewards.h"
#include "game.h"

namespace game::calls {

/// Takes one of the day's attempts. One battle of the season may be entered for it.
struct MinusSeasonCount {
  using Answer = void;
  std::string rc_use = "go";
};
/// What the last season gives, devices and diamonds together.
struct SeasonOverGetAndReturnItem {
  using Answer = Rewards;
  std::string rc_set = "get";
};

}  // namespace game::calls
