// Changes to rune pages, weapons and devices, saved together when a panel closes.
#pragma once

#include <string>
#include <vector>

#include "backend/client/unsaved.h"
#include "game.h"

namespace game {

/// As RosterChanges. UIManager::toServing is set while weapons or devices are on their way.
struct EquipmentChanges {
  Unsaved runeDetailIsChge, weapon_LvLocationIsChge, device_LvLocationIsChge;

  // By rune page
  OrderedMap<int, std::string> readyDic_runeID_name;
  OrderedMap<int, OrderedMap<std::string, std::string>> readyDic_runeID_gemPos;  ///< position to gem
  OrderedMap<int, std::vector<int>> readyDic_runeID_awakedSetLi;

  OrderedMap<std::string, std::string> readyDic_weaKey_chKey;  ///< weapon to hero; "null": to the bag
  OrderedMap<std::string, int> readyDic_weaKey_newLevel;

  OrderedMap<std::string, std::string> readyDic_deviceKey_status;  ///< "bag", "team"
  OrderedMap<std::string, int> readyDic_devKey_newLevel;
  /// Weapon to "slot=device", or "slot=null" for a slot that was emptied.
  OrderedMap<std::string, std::vector<std::string>> readyDic_weaKey_slotID_DevKey;

  void AddWeaponLocationToReadyDic(const std::string& weaKey, const std::string& chKey);
  void AddWeaponNewLvToReadyDic(const std::string& weaKey, int _newLevel);
  void AddDevLocationToReadyDic(const std::string& devKey, const std::string& status);
  void AddDevToWeaponReadyDic(const std::string& weaKey, const std::string& slotID_devKey);
  void AddDevLevelUpReadyDic(const std::string& devKey, int _newLevel);

  void SaveToServer_RuneDetail();
  /// `wait`: the player sees that it is being saved.
  void SaveToServer_WeaponLvAndLocation(bool wait = false);
  void SaveToServer_DeviceLvAndLocation();
  /// All of these that have changed.
  void sendEquipmentChanges();

 private:
  void ChangeWeaponLvAndLocation_OverSet(bool wait);
  void tellWhetherServing();
};

}  // namespace game
