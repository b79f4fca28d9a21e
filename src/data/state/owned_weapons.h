// Weapons of any player, as their panel and battles take them.
#pragma once

#include "data/account/belongings.h"
#include "data/state/weapons_state.h"

namespace game {

/// With 0 for the attributes that it lacks.
AttributeMap GetDataToSetWeaAtt(const OwnedWeapon& weapon);
/// What its slots hold.
OrderedMap<int, std::string> GetSlotIDSlotKey(const OwnedWeapon& weapon);

}  // namespace game
