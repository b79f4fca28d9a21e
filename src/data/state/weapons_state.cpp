#include "data/state/weapons_state.h"

#include <nlohmann/json.hpp>

#include "backend/calls/equipment.h"
#include "backend/play_fab_manager.h"
#include "data/save_manager.h"
#include "engine/base/log.h"
#include "features/store/ui_task.h"
#include "features/talents/ui_hand_book.h"
#include "features/weapons/ui_weapon_bag.h"
#include "lobby/lobby_manager.h"
#include "rules/weapon_attributes.h"
#include "ui/ui_manager.h"

namespace game {

void WeaponsState::GetWeaponAttName() {
  list_weaAttName.clear();
  for (const WeaponAttribute& attribute : weaponAttributes()) list_weaAttName.push_back(attribute.name);
}

AttributeMap WeaponsState::GetNewWeaAttDic(int weaponLine) const {
  return newWeaponAttributes((*SaveManager::me->dataWeaponM)[weaponLine], 0);
}

std::string WeaponsState::GetWeaponDataAttString(const std::string& name, int weaponLine) const {
  const auto& attributes = weaponAttributes();
  const auto attribute = std::ranges::find(attributes, name, &WeaponAttribute::name);
  if (attribute == attributes.end() || !attribute->cell || !attribute->isPreviewed) return "0";
  return (*SaveManager::me->dataWeaponM)[weaponLine].*attribute->cell;
}

void WeaponsState::SavedHeroStoreWeaponData(const std::string& chKey, const std::string& weaKey) {
  OrderedMap<std::string, std::string>& weapons = SaveManager::me->dic_chKey_WeaKey;
  if (weapons.contains(chKey)) return;
  weapons[chKey] = weaKey;
  dic_WeaKey_Att[weaKey] = GetNewWeaAttDic(UIManager::StringToIntList(weaKey).at(0));
}

OrderedMap<std::string, AttributeMap> WeaponsState::GetDevDic(const Json& weapon, const Json& allDevices) {
  OrderedMap<std::string, AttributeMap> devices;
  const OrderedMap<int, std::string> slots = GetSlotIDSlotKey(weapon);
  for (const auto& [key, device] : allDevices.items()) {
    const auto isFitted = [&](const auto& slot) { return slot.second == key; };
    if (std::ranges::none_of(slots, isFitted)) continue;
    const std::vector<std::string> parts = UIManager::StringEqualToStringList(key);
    const std::string& devKey = parts.size() > 1 ? parts[1] : key;
    if (devices.contains(devKey)) {
      log::error("devKey_attName_att.ContainsKey(devKey)重复" + devKey);
    } else {
      devices[devKey] = PlayFabManager::GetDataToSetDevAtt(device);
    }
  }
  return devices;
}

OrderedMap<int, std::string> WeaponsState::GetSlotIDSlotKey(const Json& weapon) {
  OrderedMap<int, std::string> slots;
  for (int slot = 0; slot < 3; ++slot) slots[slot] = weapon.value("devSlot" + std::to_string(slot), "");
  return slots;
}

}  // namespace game
