// What is left of things that are taken apart, and what is merged. Talent cores: see talents.h.
#pragma once

#include <string>

#include "engine/base/ordered_map.h"

namespace game {

/// Never raised or refined: only such weapons are broken up in bulk.
bool isPlainWeapon(const eng::OrderedMap<std::string, float>& attributes);
/// Scrap for a weapon of level 1.
int scrapOf(int weaponQuality);
/// Oil for a device: something for itself and half of what its levels cost.
int oilOf(int deviceQuality, int level);
/// Oil for a device that only goes back to level 1.
int oilOfReset(int deviceQuality, int level);

inline constexpr int kMergedDevices = 5;
/// Quality of the device that comes of five others of one quality.
int mergedQuality(int deviceQuality);

}  // namespace game
