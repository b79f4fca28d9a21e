/*
 * Prices a device's levels in oil and keeps one device's values in step with its level. A new
 * device gets its strength by quality and a fixed step for each level, and a later change of level
 * moves the strength by that step without the data table. The rest tells how the first effect
 * counts and which slots take the device.
 */
#include "rules/device_levels.h"

#include <algorithm>
#include <cmath>

#include "engine/base/text.h"
#include "rules/key_lists.h"

namespace game {

namespace {

// Kinds of effects
constexpr int kCrowdSense = 51, kHotHead = 52, kTripleLock = 59;
constexpr int kLessIsBetter[] = {kCrowdSense, kHotHead, kTripleLock};
constexpr int kWhole[] = {25, 38, 48, 49, kCrowdSense};

/// A value that a table lists by quality, or once for all.
float atQuality(const std::string& values, int quality) {
  const std::vector<float> list = KeyLists::StringToFloatList(values);
  // A list shorter than the qualities repeats its last value, so a single entry serves them all.
  return list.at(std::min(std::size_t(quality), list.size() - 1));
}

}  // namespace

int LevelUpNeed(int quality, int level) {
  struct Cost {
    int first, step;
  };
  // Quality 0 pays 30 from level 1, then 64 and 98.
  constexpr Cost kCosts[] = {{30, 34}, {42, 48}, {58, 67}, {80, 94}, {112, 132}, {158, 184}};
  if (quality < 0 || quality >= int(std::size(kCosts))) return 0;
  return kCosts[quality].first + (level - 1) * kCosts[quality].step;
}

int oilForLevel(int quality, int level) {
  int oil = 0;
  for (int from = 1; from < level; ++from) oil += LevelUpNeed(quality, from);
  return oil;
}

NamedValues newDevice(const DeviceDataClass& device, int quality) {
  // The step is a share of the strength at level 1 and doesn't compound: 20 gains 1 a level, or
  // loses 0.5 where less is better.
  constexpr float kMore = 1 / 20.f, kLess = -1 / 40.f;  ///< of the first effect, with each level
  const float strength = atQuality(device._float1, quality);
  const bool falls = std::ranges::count(kLessIsBetter, device._type1) > 0;
  return {{"_float1", strength},
          {"_float2", atQuality(device._float2, quality)},
          {"_oneFloat1Att", strength * (falls ? kLess : kMore)},
          {"level", 1}};
}

void setDeviceLevel(NamedValues& device, int level) {
  const float* const step = device.find("_oneFloat1Att");
  // Needs the old level, so it must come before the new one is stored. A lower level gives a
  // negative difference and takes the steps back.
  if (step) device["_float1"] += *step * (float(level) - device.at("level"));
  device["level"] = float(level);
}

float deviceValue(int kind, float value) {
  constexpr float kRounding = 0.001f;
  // Summed steps can leave 2.9999 for 3, which trunc alone would make 2.
  return std::ranges::count(kWhole, kind) > 0 ? std::trunc(value + kRounding) : value;
}

bool fitsSlot(const DeviceDataClass& device, int shape, int weaponType) {
  if (device.shapeID != shape) return false;
  const std::vector<std::string> types = eng::split(device.weaTypeID, '|');
  return device.weaTypeID == "all" || std::ranges::count(types, std::to_string(weaponType)) > 0;
}

}  // namespace game
