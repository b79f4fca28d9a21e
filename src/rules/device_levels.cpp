#include "rules/device_levels.h"

#include <algorithm>

#include "engine/base/text.h"

namespace game {

int LevelUpNeed(int quality, int level) {
  struct Cost {
    int first, step;
  };
  constexpr Cost kCosts[] = {{30, 34}, {42, 48}, {58, 67}, {80, 94}, {112, 132}, {158, 184}};
  if (quality < 0 || quality >= int(std::size(kCosts))) return 0;
  return kCosts[quality].first + (level - 1) * kCosts[quality].step;
}

int oilForLevel(int quality, int level) {
  int oil = 0;
  for (int from = 1; from < level; ++from) oil += LevelUpNeed(quality, from);
  return oil;
}

float strengthOfLevel(const DeviceDataClass& device, float strength) {
  constexpr int kEnemiesNeeded = 51, kSecondsBetween = 52;  // kinds of effects of which less is better
  const bool isLessBetter = device._type1 == kEnemiesNeeded || device._type1 == kSecondsBetween;
  return isLessBetter ? -strength / 40 : strength / 20;
}

void setDeviceLevel(NamedValues& device, int level) {
  const float* const step = device.find("_oneFloat1Att");
  if (step) device["_float1"] += *step * (float(level) - device.at("level"));
  device["level"] = float(level);
}

bool fitsSlot(const DeviceDataClass& device, int shape, int weaponType) {
  if (device.shapeID != shape) return false;
  const std::vector<std::string> types = eng::split(device.weaTypeID, '|');
  return device.weaTypeID == "all" || std::ranges::count(types, std::to_string(weaponType)) > 0;
}

}  // namespace game
