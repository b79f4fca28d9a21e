// The player's heroes and progress.
#include <nlohmann/json.hpp>

#include "backend/calls/load.h"
#include "service/functions.h"

CLOUD_FUNCTION(LoadHaveRole) {
  return {"0", *account.heroes};
}

CLOUD_FUNCTION(GetLevelOpenData) {
  game::Json levels = game::Json::array();
  for (const auto& [level, stars] : account.levelStars) {
    levels.push_back({{"levelInfo", level}, {"starInfo", stars}});
  }
  return levels;
}
