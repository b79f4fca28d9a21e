// The player's weapons.
#include <nlohmann/json.hpp>

#include "service/functions.h"

CLOUD_FUNCTION(GetHaveWeaponsData) {
  return *account.weapons;
}
