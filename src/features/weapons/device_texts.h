// Devices in words.
#pragma once

#include <string>

#include "data/state/weapons_state.h"

namespace game {

struct DeviceTexts {
  static std::string GetShapeName(int shape);
  /// What a device does, on one line.
  static std::string DevDes(const AttributeMap& device, const std::string& devKey);
  /// The same in full, with what the next level would make of it and the effect that is still to come.
  static std::string DevDesBR(const AttributeMap& device, const std::string& devKey, bool showNext);
  /// The same without the next level, under the device's name: for a UI_Description.
  static std::string Describe(const AttributeMap& device, const std::string& devKey);
};

}  // namespace game
