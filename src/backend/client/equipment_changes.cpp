/*
 * Collects what the player changes on weapons, devices and rune pages and sends it to the service
 * in three separate groups. The Add methods note a weapon or device change under its key and raise
 * the mark of its group, so a later change to the same thing replaces the earlier one. A save
 * hands the group's dictionaries and a Cloud_ function, which turns them into one call, to a
 * ChangeBatch. While a group is already on its way, saving it again does nothing.
 */
#include "backend/client/equipment_changes.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "backend/calls/equipment.h"
#include "backend/client/change_batch.h"
#include "engine/base/log.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

Json jsonOf(const std::vector<int>& sets) {
  return sets;
}
Json jsonOf(const OrderedMap<std::string, std::string>& gems) {
  // Starts as an object so that a page without gems gives {} and not null.
  Json json = Json::object();
  for (const auto& [position, gem] : gems) json[position] = gem;
  return json;
}
/// An object with the pages' numbers as members.
template <class Value>
std::string jsonByPage(const OrderedMap<int, Value>& pages) {
  // JSON members need text as names: page 2 with the sets 1 and 4 becomes {"2":[1,4]}.
  Json json = Json::object();
  for (const auto& [page, value] : pages) json[std::to_string(page)] = jsonOf(value);
  return json.dump();
}

// The calls that carry changes, made from what is pending

calls::ChangeRuneDetail Cloud_RuneDetail(const OrderedMap<int, std::string>& names,
                                         const OrderedMap<int, OrderedMap<std::string, std::string>>& gems,
                                         const OrderedMap<int, std::vector<int>>& sets) {
  return {listOf(names), jsonByPage(gems), jsonByPage(sets)};
}

calls::ChangeWeaponLvAndLocation Cloud_WeaponLvAndLocation(const OrderedMap<std::string, std::string>& heroes,
                                                           const OrderedMap<std::string, int>& levels) {
  return {listOf(heroes), listOf(levels)};
}

calls::ChangeDeviceLvAndLocation Cloud_DeviceLvAndLocation(
    const OrderedMap<std::string, std::string>& places,
    const OrderedMap<std::string, std::vector<std::string>>& slots,
    const OrderedMap<std::string, int>& levels) {
  // The middle list starts empty because a weapon can have several changed slots, and each becomes
  // an entry of its own: weapon w with "1=a" and "2=null" is added twice.
  calls::ChangeDeviceLvAndLocation call{listOf(places), {}, listOf(levels)};
  for (const auto& [weaKey, changed] : slots) {
    for (const std::string& slot : changed) call.rc_weaKeyZP.add(weaKey, slot);
  }
  return call;
}

}  // namespace

void EquipmentChanges::AddWeaponLocationToReadyDic(const std::string& weaKey, const std::string& chKey) {
  weapon_LvLocationIsChge = true;
  readyDic_weaKey_chKey[weaKey] = chKey;
}

void EquipmentChanges::AddWeaponNewLvToReadyDic(const std::string& weaKey, int _newLevel) {
  weapon_LvLocationIsChge = true;
  readyDic_weaKey_newLevel[weaKey] = _newLevel;
}

void EquipmentChanges::AddDevLocationToReadyDic(const std::string& devKey, const std::string& status) {
  device_LvLocationIsChge = true;
  readyDic_deviceKey_status[devKey] = status;
}

void EquipmentChanges::AddDevToWeaponReadyDic(const std::string& weaKey, const std::string& slotID_devKey) {
  device_LvLocationIsChge = true;
  std::vector<std::string>& slots = readyDic_weaKey_slotID_DevKey[weaKey];
  // The '=' belongs to the prefix: "1=a" gives "1=", which drops an earlier "1=b" but leaves
  // "11=c" alone. So a slot has at most one entry, the latest. The text must contain '='; without
  // it the prefix is empty and matches all earlier entries.
  const std::string slot = slotID_devKey.substr(0, slotID_devKey.find('=') + 1);
  std::erase_if(slots, [&](const std::string& earlier) { return earlier.starts_with(slot); });
  slots.push_back(slotID_devKey);
}

void EquipmentChanges::AddDevLevelUpReadyDic(const std::string& devKey, int _newLevel) {
  device_LvLocationIsChge = true;
  readyDic_devKey_newLevel[devKey] = _newLevel;
}

void EquipmentChanges::SaveToServer_RuneDetail() {
  if (runeDetailIsChge.sending) return;
  // Made for the log alone; the batch below gets the builder and the dictionaries, not this call.
  const calls::ChangeRuneDetail call =
      Cloud_RuneDetail(readyDic_runeID_name, readyDic_runeID_gemPos, readyDic_runeID_awakedSetLi);
  log::info("runeID_runeName get the JsonString is :" + textOf(call.rc_nameChgeArr));
  log::info("runeID_runePosJson get the JsonString is :" + call.rc_posChgeJson);
  log::info("runeID_awakeSetArr get the JsonString is :" + call.rc_setChgeJson);
  send(ChangeBatch(
      {"保存最新[符文镶嵌]到服务器", "保存失败！"}, runeDetailIsChge, [this] { SaveToServer_RuneDetail(); },
      Cloud_RuneDetail, readyDic_runeID_name, readyDic_runeID_gemPos, readyDic_runeID_awakedSetLi));
}

void EquipmentChanges::SaveToServer_WeaponLvAndLocation(bool wait) {
  // Comes before the wait panel opens, so a call that sends nothing can't leave it open.
  if (weapon_LvLocationIsChge.sending) return;
  if (wait) UIManager::uiManager->CallWaitBuyPannle(true, "...");
  ChangeBatch batch(
      {"保存最新武器[等级，位置，槽位]到服务器！", "返回为0，保存最新等级失败！！！"},
      weapon_LvLocationIsChge, [this] { SaveToServer_WeaponLvAndLocation(); }, Cloud_WeaponLvAndLocation,
      readyDic_weaKey_chKey, readyDic_weaKey_newLevel);
  // The value of wait is kept with the batch, so the end of this save closes the panel only if its
  // start opened it.
  send(batch.then([this, wait] { ChangeWeaponLvAndLocation_OverSet(wait); }));
  // After send, because it reads the sending marks.
  tellWhetherServing();
}

void EquipmentChanges::ChangeWeaponLvAndLocation_OverSet(bool wait) {
  tellWhetherServing();
  if (wait) UIManager::uiManager->CallWaitBuyPannle(false);
}

void EquipmentChanges::SaveToServer_DeviceLvAndLocation() {
  if (device_LvLocationIsChge.sending) return;
  const calls::ChangeDeviceLvAndLocation call = Cloud_DeviceLvAndLocation(
      readyDic_deviceKey_status, readyDic_weaKey_slotID_DevKey, readyDic_devKey_newLevel);
  log::info("被转换出来的数组Location是:" + textOf(call.rc_locationArray));
  log::info("被转换出来的数组weapon=slot=dev是:" + textOf(call.rc_weaKeyZP));
  log::info("被转换出来的数组LV是:" + textOf(call.rc_levelArray));
  ChangeBatch batch(
      {"保存最新装置[等级，位置，武器对应槽位]到服务器！", "失败：最新装置上下阵，位置到服务返回为0"},
      device_LvLocationIsChge, [this] { SaveToServer_DeviceLvAndLocation(); }, Cloud_DeviceLvAndLocation,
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
  // Worked out from both groups each time: when weapons are done while devices are still on their
  // way, it stays true.
  UIManager::toServing = weapon_LvLocationIsChge.sending || device_LvLocationIsChge.sending;
}

}  // namespace game
