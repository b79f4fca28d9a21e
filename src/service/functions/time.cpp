// The service's clock.
#include <nlohmann/json.hpp>

#include "backend/calls/items.h"
#include "service/functions.h"

CLOUD_FUNCTION(GetSetTime) {
  account.savedTime = game::gameClock().utcNow().text();
  return "1";
}
