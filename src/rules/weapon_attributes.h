// The attributes of weapons.
#pragma once

#include <array>
#include <string>

#include "data/records/weapons.h"
#include "rules/named_values.h"

namespace game {

struct WeaponAttribute {
  const char* name;
  std::string WeaponDataClass::*cell = nullptr;  ///< none: a new weapon has 0 of it
};
/// Every weapon has these, in display order, the level among them. Entries come after them.
const std::array<WeaponAttribute, 26>& weaponAttributes();

/// What a new weapon of a row has, without entries. Rows list values by quality, or one for all.
NamedValues newWeaponAttributes(const WeaponDataClass& weapon, int quality);

}  // namespace game
