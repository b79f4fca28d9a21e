// What the player owns.
#include "backend/calls/load.h"
#include "service/attempts.h"
#include "service/functions.h"
#include "service/shopping.h"
#include "service/talent_boxes.h"

SERVICE_FUNCTION(LoadPlayer) {
  game::attemptsNow(service.account());
  game::shoppingNow(service.account());
  game::talentBoxesNow(service.account());
  service.tellEverything();
}
