// The player's weapons.
#include <nlohmann/json.hpp>

#include "backend/calls/equipment.h"
#include "service/functions.h"

CLOUD_FUNCTION(GetHaveWeaponsData) {
  // All weapons are the answer, and the account stays as it is.
  return *account.weapons;
}
