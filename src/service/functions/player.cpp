// What the player owns.
#include "backend/calls/load.h"
#include "service/attempts.h"
#include "service/functions.h"

SERVICE_FUNCTION(LoadPlayer) {
  game::attemptsNow(service.account());
  service.tellEverything();
}
