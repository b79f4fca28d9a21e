#include "backend/client/equipment_changes.h"

#include <algorithm>

#include "features/not_there_yet.h"

namespace game {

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
  notThereYet("PlayFabManager::SaveToServer_RuneDetail");
}

void EquipmentChanges::SaveToServer_WeaponLvAndLocation(bool) {
  notThereYet("PlayFabManager::SaveToServer_WeaponLvAndLocation");
}

void EquipmentChanges::SaveToServer_DeviceLvAndLocation() {
  notThereYet("PlayFabManager::SaveToServer_DeviceLvAndLocation");
}

}  // namespace game
