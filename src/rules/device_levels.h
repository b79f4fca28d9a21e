// How devices rise, and where they fit.
#pragma once

#include "data/records/weapons.h"
#include "rules/named_values.h"

namespace game {

inline constexpr int kHighestDeviceLevel = 15;  ///< from which the second effect works

/// What each level adds to a device's first effect, which has this strength at level 1.
float strengthOfLevel(const DeviceDataClass& device, float strength);
/// Oil from this level to the next.
int LevelUpNeed(int quality, int level);
/// Oil from level 1 to this one.
int oilForLevel(int quality, int level);
/// Also takes a device back to level 1.
void setDeviceLevel(NamedValues& device, int level);

/// Whether a device can go into a slot of this shape, in a weapon of this type.
bool fitsSlot(const DeviceDataClass& device, int shape, int weaponType);

}  // namespace game
