/*
 * Turns an owned weapon's attributes and slots into maps; the attribute names come from
 * WeaponsState, which needs a signed-in player.
 */
#include "data/state/owned_weapons.h"

#include "engine/base/value_in.h"

namespace game {

AttributeMap GetDataToSetWeaAtt(const OwnedWeapon& weapon) {
  constexpr float kUsualInterval = 3.5f;
  AttributeMap attributes;
  for (const std::string& name : WeaponsState::me->list_weaAttName) {
    attributes[name] = valueIn(weapon.attributes, name, name == "ratetime" ? kUsualInterval : 0);
  }
  // Also brings in attributes that list_weaAttName doesn't name.
  for (const auto& [name, value] : weapon.attributes) attributes[name] = value;
  return attributes;
}

OrderedMap<int, std::string> GetSlotIDSlotKey(const OwnedWeapon& weapon) {
  OrderedMap<int, std::string> slots;
  for (std::size_t slot = 0; slot < weapon.deviceSlots.size(); ++slot) {
    const std::string& device = weapon.deviceSlots[slot];
    // Slots keep their numbers: with slot 1 empty, the keys are 0 and 2.
    if (!device.empty() && device.find("freez") == device.npos) slots[int(slot)] = device;
  }
  return slots;
}

}  // namespace game
