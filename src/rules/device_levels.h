// How devices rise, and where they fit.
#pragma once

#include "data/records/weapons.h"
#include "rules/named_values.h"

namespace game {

inline constexpr int kHighestDeviceLevel = 15;  ///< from which the second effect works

/// Oil from this level to the next.
int LevelUpNeed(int quality, int level);
/// Oil from level 1 to this one.
int oilForLevel(int quality, int level);
/// What a new device is worth. A level adds to its first effect, or takes away of what one wants less.
NamedValues newDevice(const DeviceDataClass& device, int quality);
/// Also takes a device back to level 1.
void setDeviceLevel(NamedValues& device, int level);
/// The first effect as it acts and is told. Of enemies, attacks and points only whole ones count.
float deviceValue(int kind, float value);

/// Whether a device can go into a slot of this shape, in a weapon of this type.
bool fitsSlot(const DeviceDataClass& device, int shape, int weaponType);

}  // namespace game
