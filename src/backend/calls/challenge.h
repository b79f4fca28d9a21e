// The weekly challenge.
#pragma once

#include <string>

#include "game.h"

namespace game::calls {

/// What this week has to offer; see LevelsState::weekPlayModeData.
struct PlayModeWeek {
  using Answer = OrderedMap<std::string, int>;
  std::string rc_get = "get";
};

}  // namespace game::calls
