// What changes with the season.
#include "backend/calls/load.h"
#include "service/functions.h"

CLOUD_FUNCTION(SeasonOverSetData) {
  return false;  // seasons don't end yet
}
