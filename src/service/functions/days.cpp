// What changes with the day, the week and the season.
#include <nlohmann/json.hpp>

#include "backend/calls/load.h"
#include "service/attempts.h"
#include "service/functions.h"

namespace game {

CLOUD_FUNCTION(SeasonOverSetData) {
  return false;  // seasons don't end yet
}

CLOUD_FUNCTION(GetDay) {
  const Attempts& attempts = attemptsNow(account);
  const Json saved{
      {"chall", {{"remainCount", attempts.challenges}, {"weekCount", attempts.challengesOfWeek}}},
      {"chongTu",
       {{"remainCount", attempts.clashes},
        {"weekCount", attempts.clashesOfWeek},
        // Teams that the service itself leads: an easy, an able and a strong one
        {"teamLine_easy", 0},
        {"teamLine_normal", 4},
        {"teamLine_hard", 8},
        {"levelLine_easy", 0},
        {"levelLine_normal", 0},
        {"levelLine_hard", 0}}},
      {"season", {{"remainCount", 0}}},
      {"jinjiMoWu", {{"buyCount", 0}}},
  };
  return {{"dailyPackage", {{"package", Json::object()}, {"saveTime", saved}}}};
}

CLOUD_FUNCTION(GetWeek) {
  attemptsNow(account);
  return true;
}

}  // namespace game
