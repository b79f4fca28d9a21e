// The service's clock.
#include "backend/calls/items.h"
#include "service/functions.h"

CLOUD_FUNCTION(GetSetTime) {
  // The account takes the time as UTC text; nothing is returned.
  account.savedTime = game::gameClock().utcNow().text();
}
