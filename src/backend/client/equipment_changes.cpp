#include "backend/client/equipment_changes.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "backend/calls/equipment.h"
#include "backend/client/change_batch.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

Json jsonOf(const std::vector<int>& sets) {
  return sets;
}
Json jsonOf(const OrderedMap<std::string, std::string>& gems) {
  Json json = Json::object();
  for (const auto& [position, gem] : gems) json[position] = gem;
  return json;
}
/// An object with the pages' numbers as members.
template <class Value>
std::string jsonByPage(const OrderedMap<int, Value>& pages) {
  Json json = Json::object();
  for (const auto& [page, value] : pages) json[std::to_string(page)] = jsonOf(value);
  return json.dump();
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
  const auto callFor = [](const auto& names, const auto& places, const auto& sets) {
    return calls::ChangeRuneDetail{listOf(names), jsonByPage(places), jsonByPage(sets)};
  };
  send(ChangeBatch(
      runeDetailIsChge, [this] { SaveToServer_RuneDetail(); }, callFor, readyDic_runeID_name,
      readyDic_runeID_gemPos, readyDic_runeID_awakedSetLi));
}

void EquipmentChanges::SaveToServer_WeaponLvAndLocation(bool wait) {
  if (weapon_LvLocationIsChge.sending) return;
  if (wait) UIManager::uiManager->CallWaitBuyPannle(true, "...");
  const auto callFor = [](const auto& heroes, const auto& levels) {
    return calls::ChangeWeaponLvAndLocation{listOf(heroes), listOf(levels)};
  };
  ChangeBatch batch(
      weapon_LvLocationIsChge, [this] { SaveToServer_WeaponLvAndLocation(); }, callFor, readyDic_weaKey_chKey,
      readyDic_weaKey_newLevel);
  send(batch.then([this, wait] {
    tellWhetherServing();
    if (wait) UIManager::uiManager->CallWaitBuyPannle(false);
  }));
  tellWhetherServing();
}

void EquipmentChanges::SaveToServer_DeviceLvAndLocation() {
  if (device_LvLocationIsChge.sending) return;
  const auto callFor = [](const auto& places, const auto& slots, const auto& levels) {
    CloudList changedSlots;
    for (const auto& [weaKey, changed] : slots) {
      for (const std::string& slot : changed) changedSlots.add(weaKey, slot);
    }
    return calls::ChangeDeviceLvAndLocation{listOf(places), changedSlots, listOf(levels)};
  };
  ChangeBatch batch(
      device_LvLocationIsChge, [this] { SaveToServer_DeviceLvAndLocation(); }, callFor,
      readyDic_deviceKey_status, readyDic_weaKey_slotID_DevKey, readyDic_devKey_newLevel);
  send(batch.then([this] { tellWhetherServing(); }));
  tellWhetherServing();
}

void EquipmentChanges::sendEquipmentChanges() {
  if (runeDetailIsChge) SaveToServer_RuneDetail();
  if (weapon_LvLocationIsChge) SaveToServer_WeaponLvAndLocation();
  if (device_LvLocationIsChge) SaveToServer_DeviceLvAndLocation();
}

void EquipmentChanges::tellWhetherServing() {
  UIManager::toServing = weapon_LvLocationIsChge.sending || device_LvLocationIsChge.sending;
}

}  // namespace game
