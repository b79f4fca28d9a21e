// Reading the service's records of weapons and devices.
#include <nlohmann/json.hpp>

#include "backend/answers.h"
#include "backend/play_fab_manager.h"
#include "data/save_manager.h"

namespace game {

AttributeMap PlayFabManager::GetDataToSetWeaAtt(const Json& weapon) {
  AttributeMap attributes;
  for (const std::string& name : SaveManager::me->list_weaAttName) {
    attributes[name] = weapon.contains(name) ? numberFrom(weapon[name]) : name == "ratetime" ? 3.5f : 0;
  }
  for (const auto& [name, value] : weapon.items()) {
    const bool isPlace = name == "location" || name == "lock" || name.find("devSlot") != name.npos;
    if (!isPlace && !attributes.contains(name)) attributes[name] = numberFrom(value);
  }
  return attributes;
}

AttributeMap PlayFabManager::GetDataToSetDevAtt(const Json& device) {
  AttributeMap attributes;
  attributes["_float1"] = numberFrom(device.at("_float1"));
  attributes["_float2"] = device.contains("_float2") ? numberFrom(device["_float2"]) : 0;
  if (device.contains("_oneFloat1Att")) attributes["_oneFloat1Att"] = numberFrom(device["_oneFloat1Att"]);
  attributes["level"] = numberFrom(device.at("level"));
  return attributes;
}

}  // namespace game
