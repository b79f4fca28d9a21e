// What the stores have on offer.
#include "backend/calls/load.h"
#include "service/functions.h"

CLOUD_FUNCTION(GetStoreData) {
  return {.lastTime = game::gameClock().utcNow().text()};
}
