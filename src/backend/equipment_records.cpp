// Reading the service's records of weapons and devices.
#include <nlohmann/json.hpp>

#include "backend/answers.h"
#include "backend/play_fab_manager.h"
#include "data/state/weapons_state.h"
#include "engine/base/log.h"
#include "rules/key_lists.h"

namespace game {

AttributeMap PlayFabManager::GetDataToSetWeaAtt(const Json& weapon) {
  AttributeMap attributes;
  // Gives every listed attribute a value, so that readers find them all: what the record lacks
  // becomes 0, or 3.5 for "ratetime".
  for (const std::string& name : WeaponsState::me->list_weaAttName) {
    attributes[name] = weapon.contains(name) ? numberFrom(weapon[name]) : name == "ratetime" ? 3.5f : 0;
  }
  // Adds the fields that the list doesn't name. Location, lock and slots are left out, as they
  // tell where the weapon is and what it holds, not how strong it is.
  for (const auto& [name, value] : weapon.items()) {
    const bool isPlace = name == "location" || name == "lock" || name.find("devSlot") != name.npos;
    if (!isPlace && !attributes.contains(name)) attributes[name] = numberFrom(value);
  }
  return attributes;
}

AttributeMap PlayFabManager::GetDataToSetDevAtt(const Json& device) {
  AttributeMap attributes;
  // "_float1" and "level" are required, and at() throws without them. A missing "_float2" becomes
  // 0, while "_oneFloat1Att" stays absent.
  attributes["_float1"] = numberFrom(device.at("_float1"));
  attributes["_float2"] = device.contains("_float2") ? numberFrom(device["_float2"]) : 0;
  if (device.contains("_oneFloat1Att")) attributes["_oneFloat1Att"] = numberFrom(device["_oneFloat1Att"]);
  attributes["level"] = numberFrom(device.at("level"));
  return attributes;
}

OrderedMap<std::string, AttributeMap> PlayFabManager::GetDevDic(const Json& weapon, const Json& allDevices) {
  OrderedMap<std::string, AttributeMap> devices;
  const OrderedMap<int, std::string> slots = GetSlotIDSlotKey(weapon);
  for (const auto& [key, device] : allDevices.items()) {
    // The slots hold full device keys, so the comparison comes before the key is taken apart.
    const auto isFitted = [&](const auto& slot) { return slot.second == key; };
    if (std::ranges::none_of(slots, isFitted)) continue;
    const std::vector<std::string> parts = KeyLists::StringEqualToStringList(key);
    // The result goes by the second part of a key, or by the whole key if it has only one. Two
    // fitted devices may so share a name; the first one stays and the other is only logged.
    const std::string& devKey = parts.size() > 1 ? parts[1] : key;
    if (devices.contains(devKey)) {
      log::error("devKey_attName_att.ContainsKey(devKey)重复" + devKey);
    } else {
      devices[devKey] = GetDataToSetDevAtt(device);
    }
  }
  return devices;
}

OrderedMap<int, std::string> PlayFabManager::GetSlotIDSlotKey(const Json& weapon) {
  OrderedMap<int, std::string> slots;
  // All three slots, 0 to 2, are in the result; one that the record doesn't have holds an empty
  // text.
  for (int slot = 0; slot < 3; ++slot) slots[slot] = weapon.value("devSlot" + std::to_string(slot), "");
  return slots;
}

}  // namespace game
