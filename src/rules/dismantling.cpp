/*
 * Turns weapons and devices into scrap or oil, with device refunds worked out from the oil that
 * their levels cost.
 */
#include "rules/dismantling.h"

#include <algorithm>

#include "data/records/qualities.h"
#include "rules/device_levels.h"

namespace game {

bool isPlainWeapon(const eng::OrderedMap<std::string, float>& attributes) {
  const float* const refined = attributes.find("jinglian");
  return attributes.at("level") < 2 && (!refined || *refined < 1);
}

int scrapOf(int weaponQuality) {
  constexpr int kScrap[] = {2, 4, 10, 25, 60};
  return kScrap[std::clamp(weaponQuality, 0, 4)];
}

int oilOf(int deviceQuality, int level) {
  const int itself = 15 * (deviceQuality + 1);
  const int spent = oilForLevel(deviceQuality, level);
  // The refund stays within the larger of both parts: quality 1 at level 2 has 30 for itself and
  // 42 spent, so 51 is cut to 42.
  return std::min(itself + spent / 2, std::max(itself, spent));
}

int oilOfReset(int deviceQuality, int level) {
  return oilForLevel(deviceQuality, level) / 2;
}

int mergedQuality(int deviceQuality) {
  return std::min(deviceQuality + 1, kLegendary);
}

}  // namespace game
