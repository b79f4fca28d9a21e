// Entering weapons, devices, gems and rune pages.
#include <algorithm>

#include "backend/client/enter_lock.h"
#include "backend/client/entered_parts.h"
#include "backend/play_fab_manager.h"
#include "data/state/owned_weapons.h"

namespace game {

namespace {

/// Keeps a list of what lies in the bag.
void setInBag(std::vector<std::string>& bag, const std::string& key, bool isThere) {
  // Repeating a call changes nothing: a key is added if absent and erased if present, so entering
  // a weapon twice leaves it in the bag once.
  const auto place = std::ranges::find(bag, key);
  if (!isThere && place != bag.end()) bag.erase(place);
  if (isThere && place == bag.end()) bag.push_back(key);
}

// The readyDic_ maps hold what the player has changed and the service hasn't stored yet. Where a
// key is found there, the service's value is older than what the player sees and is left out.
void SetWeaponToLocal(SaveManager& player, const std::string& key, const OwnedWeapon& weapon) {
  const PlayFabManager& backend = *PlayFabManager::me;
  player.dic_WeaKey_Att[key] = GetDataToSetWeaAtt(weapon);
  // Refinement comes as one of the float attributes. Without it the level is 0; otherwise the
  // fraction is cut off, so 2.0 becomes 2.
  const float* refined = weapon.attributes.find("jinglian");
  player.dic_weaKey_JingLianLevel[key] = refined ? int(*refined) : 0;
  // A weapon without a hero lies in the bag, unless a change of its hero is still waiting: then
  // the bag already shows the newer state.
  if (!backend.readyDic_weaKey_chKey.contains(key)) {
    setInBag(player.list_BagHaveWeapons, key, weapon.hero.empty());
  }
  if (!backend.readyDic_weaKey_slotID_DevKey.contains(key)) {
    player.dic_WeaKey_SlotID_DevKey[key] = GetSlotIDSlotKey(weapon);
  }
  enterLock(calls::LockType::Weapon, key, weapon.isLocked, player.dic_weaKey_LockStatus);
}
void removeWeapon(SaveManager& player, const std::string& key) {
  player.RemoveWeapon(key);
}
const EnteredPart weapons(&Account::weapons, SetWeaponToLocal, removeWeapon);

/// With 0 for the second value of those that have one only.
AttributeMap GetDataToSetDevAtt(const OwnedDevice& device) {
  AttributeMap attributes = device.attributes;
  // Naming the entry is enough: a missing one is created as 0, one that exists keeps its value.
  // This happens in a copy, so the account's own record stays as it was told.
  attributes["_float2"];
  return attributes;
}

void SaveDeviceDataToLocal(SaveManager& player, const std::string& key, const OwnedDevice& device) {
  const PlayFabManager& backend = *PlayFabManager::me;
  // A reference into the player's map, so that the waiting level written next lands there. If the
  // service tells level 3 and the player has raised it to 5, 5 is shown.
  AttributeMap& attributes = player.dic_DevKey_Att[key] = GetDataToSetDevAtt(device);
  if (const int* raised = backend.readyDic_devKey_newLevel.find(key)) attributes["level"] = float(*raised);
  if (!backend.readyDic_deviceKey_status.contains(key)) {
    setInBag(player.list_HaveDevice, key, !device.isFitted);
  }
  enterLock(calls::LockType::Device, key, device.isLocked, player.dic_devKey_LockStatus);
}
// Clears the three places that SaveDeviceDataToLocal fills; a place added there needs its line
// here.
void removeDevice(SaveManager& player, const std::string& key) {
  player.dic_DevKey_Att.erase(key);
  player.dic_devKey_LockStatus.erase(key);
  std::erase(player.list_HaveDevice, key);
}
const EnteredPart devices(&Account::devices, SaveDeviceDataToLocal, removeDevice);

void enterGem(SaveManager& player, const std::string& key, const OwnedGem& gem) {
  player.dic_GemKey_Exp[key] = gem.experience;
  // One flag covers the fitting of all gems. While it is set, experience is still entered, but not
  // whether a gem is fitted.
  if (!PlayFabManager::me->runeDetailIsChge) player.dic_GemKey_InTeam[key] = gem.isFitted;
}
void removeGem(SaveManager& player, const std::string& key) {
  player.dic_GemKey_Exp.erase(key);
  player.dic_GemKey_InTeam.erase(key);
}
const EnteredPart gems(&Account::gems, enterGem, removeGem);

// Name, gems and awakened sets wait separately: a page with an unsaved name still takes its gems
// and sets from the service.
void enterRunePage(SaveManager& player, const int& id, const OwnedRunePage& page) {
  const PlayFabManager& backend = *PlayFabManager::me;
  if (!backend.readyDic_runeID_name.contains(id)) player.dic_RuneID_Name[id] = page.name;
  if (!backend.readyDic_runeID_gemPos.contains(id)) player.dic_RuneID_Pos[id] = page.gems;
  if (!backend.readyDic_runeID_awakedSetLi.contains(id)) player.dic_RuneID_AwakeSets[id] = page.sets;
}
void removeRunePage(SaveManager& player, const int& id) {
  player.dic_RuneID_Name.erase(id);
  player.dic_RuneID_Pos.erase(id);
  player.dic_RuneID_AwakeSets.erase(id);
}
const EnteredPart runePages(&Account::runePages, enterRunePage, removeRunePage);

}  // namespace

}  // namespace game
