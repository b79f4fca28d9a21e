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

namespace {

/// The player may have left the lobby before the weapon is there.
void showWeaponArrival(bool shown) {
  if (LobbyManager::me && LobbyManager::me->callWeaponPannel) {
    LobbyManager::me->callWeaponPannel->setActive(shown);
  }
}

}  // namespace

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

Routine WeaponsState::SetWeaponToLocal(std::string weaKey, bool needGuide) {
  if (UI_Task::me) UIManager::uiManager->SetClosePannel(UI_Task::me->object());
  showWeaponArrival(true);
  co_await seconds(1);

  const auto arrived = [weaKey, needGuide](const Json& answer) {
    showWeaponArrival(false);
    PlayFabManager::me->_networkReconnectCount = 0;
    if (answer.is_null()) return;
    UI_WeaponBag::me->CreatOneWeapon(weaKey, PlayFabManager::jsonStringToHashtable(answer), needGuide);
  };
  const auto failed = [weaKey, needGuide](const std::string&) {
    if (PlayFabManager::me->_networkReconnectCount > 3) {
      PlayFabManager::me->NetWorkErroPop();
    } else {
      log::info("weapon,获取失败，准备再次获取");
      SaveManager::me->ReSetWeaponToLocal(weaKey, needGuide);
    }
  };
  PlayFabManager::me->cloud().call(calls::GetHaveWeaponsData{}, SaveManager::me, arrived, failed);
}

void WeaponsState::ReSetWeaponToLocal(const std::string& weaKey, bool needGuide) {
  ++PlayFabManager::me->_networkReconnectCount;
  SaveManager::me->start(SetWeaponToLocal(weaKey, needGuide));
}

void WeaponsState::SaveDeviceDataToLocal(const std::string& devKey, const Json& device) {
  dic_DevKey_Att[devKey] = PlayFabManager::GetDataToSetDevAtt(device);
  list_HaveDevice.push_back(devKey);
  const std::vector<int> key = UIManager::StringToIntList(devKey);
  if (UI_HandBook::me) UI_HandBook::me->ActiveOne("device", key.at(0), key.at(1));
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
