#include "backend/client/equipment_changes.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "backend/answers.h"
#include "backend/calls/equipment.h"
#include "backend/client/change_batch.h"
#include "backend/play_fab_manager.h"
#include "data/save_manager.h"
#include "engine/base/text.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

constexpr int kSlots = 3;

/// An object with the pages' numbers as members.
template <class Value>
std::string jsonByPage(const OrderedMap<int, Value>& pages) {
  Json json = Json::object();
  for (const auto& [page, value] : pages) json[std::to_string(page)] = value;
  return json.dump();
}

/// Weapons that got better may have got a slot with a device: "devSlot1:<device>". Others come with "1".
void enterSlots(const Json& weapons) {
  for (const auto& [weaKey, text] : weapons.items()) {
    const std::vector<std::string> slotAndDevice = split(textFrom(text), ':');
    if (slotAndDevice.size() < 2 || slotAndDevice[1].find("freez") != std::string::npos) continue;
    OrderedMap<int, std::string>& devices = SaveManager::me->dic_WeaKey_SlotID_DevKey[weaKey];
    for (int slot = 0; slot < kSlots; ++slot) {
      const bool isMeant = slotAndDevice[0] == "devSlot" + std::to_string(slot);
      if (isMeant && !devices.contains(slot)) devices[slot] = slotAndDevice[1];
    }
  }
}

}  // namespace

void EquipmentChanges::AddWeaponLocationToReadyDic(const std::string& weaKey, const std::string& chKey) {
  weapon_LvLocationIsChge = true;
  readyDic_weaKey_chKey[weaKey] = chKey;
}

void EquipmentChanges::AddWeaponNewLvToReadyDic(const std::string& weaKey, int level) {
  weapon_LvLocationIsChge = true;
  readyDic_weaKey_newLevel[weaKey] = level;
}

void EquipmentChanges::AddDevLocationToReadyDic(const std::string& devKey, const std::string& status) {
  device_LvLocationIsChge = true;
  readyDic_deviceKey_status[devKey] = status;
}

void EquipmentChanges::AddDevToWeaponReadyDic(const std::string& weaKey, const std::string& slotID_devKey) {
  device_LvLocationIsChge = true;
  std::vector<std::string>& slots = readyDic_weaKey_slotID_DevKey[weaKey];
  const std::string slot = slotID_devKey.substr(0, slotID_devKey.find('=') + 1);
  std::erase_if(slots, [&](const std::string& earlier) { return earlier.starts_with(slot); });
  slots.push_back(slotID_devKey);
}

void EquipmentChanges::AddDevLevelUpReadyDic(const std::string& devKey, int level) {
  device_LvLocationIsChge = true;
  readyDic_devKey_newLevel[devKey] = level;
}

void EquipmentChanges::SaveToServer_RuneDetail() {
  if (runeDetailIsChge.sending) return;
  const calls::ChangeRuneDetail call{listOf(readyDic_runeID_name), jsonByPage(readyDic_runeID_gemPos),
                                     jsonByPage(readyDic_runeID_awakedSetLi)};
  send({.changes = runeDetailIsChge,
        .name = "[符文镶嵌]",
        .call = call,
        .stored = forgetting(readyDic_runeID_name, readyDic_runeID_gemPos, readyDic_runeID_awakedSetLi),
        .save = [this] { SaveToServer_RuneDetail(); },
        .resends = 3});
}

void EquipmentChanges::SaveToServer_WeaponLvAndLocation(bool wait) {
  if (weapon_LvLocationIsChge.sending) return;
  if (wait) UIManager::uiManager->CallWaitBuyPannle(true, "...");
  const auto forget = forgetting(readyDic_weaKey_chKey, readyDic_weaKey_newLevel);
  send({.changes = weapon_LvLocationIsChge,
        .name = "武器[等级，位置，槽位]",
        .call =
            calls::ChangeWeaponLvAndLocation{listOf(readyDic_weaKey_chKey), listOf(readyDic_weaKey_newLevel)},
        .stored =
            [forget](const Json& answer) {
              forget(answer);
              enterSlots(PlayFabManager::jsonStringToHashtable(answer));
            },
        .save = [this] { SaveToServer_WeaponLvAndLocation(); },
        .ended =
            [this, wait] {
              tellWhetherServing();
              if (wait) UIManager::uiManager->CallWaitBuyPannle(false);
            }});
  tellWhetherServing();
}

void EquipmentChanges::SaveToServer_DeviceLvAndLocation() {
  if (device_LvLocationIsChge.sending) return;
  CloudList slots;
  for (const auto& [weaKey, changed] : readyDic_weaKey_slotID_DevKey) {
    for (const std::string& slot : changed) slots.add(weaKey, slot);
  }
  const calls::ChangeDeviceLvAndLocation call{listOf(readyDic_deviceKey_status), slots,
                                              listOf(readyDic_devKey_newLevel)};
  send({.changes = device_LvLocationIsChge,
        .name = "装置[等级，位置，武器对应槽位]",
        .call = call,
        .stored =
            forgetting(readyDic_deviceKey_status, readyDic_weaKey_slotID_DevKey, readyDic_devKey_newLevel),
        .save = [this] { SaveToServer_DeviceLvAndLocation(); },
        .resends = 3,
        .ended = [this] { tellWhetherServing(); }});
  tellWhetherServing();
}

void EquipmentChanges::tellWhetherServing() {
  UIManager::toServing = weapon_LvLocationIsChge.sending || device_LvLocationIsChge.sending;
}

}  // namespace game
