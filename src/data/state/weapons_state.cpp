/*
 * Creates and removes weapons, and looks up their attributes in the weapon table. A weapon's data
 * is spread over several maps with the same key, which have to be changed together. Which hero
 * carries it is recorded in `RosterState`.
 */
#include "data/state/weapons_state.h"

#include <algorithm>

#include "data/state/roster_state.h"
#include "data/tables.h"
#include "engine/base/log.h"
#include "rules/key_lists.h"
#include "rules/weapon_attributes.h"

namespace game {

void WeaponsState::GetWeaponAttName() {
  list_weaAttName.clear();
  for (const WeaponAttribute& attribute : weaponAttributes()) list_weaAttName.push_back(attribute.name);
}

AttributeMap WeaponsState::GetNewWeaAttDic(int weaponLine) const {
  return newWeaponAttributes((*Tables::me->dataWeaponM)[weaponLine], 0);
}

std::string WeaponsState::GetWeaponDataAttString(const std::string& name, int weaponLine) const {
  const auto attribute = std::ranges::find(weaponAttributes(), name, &WeaponAttribute::name);
  // An unknown name gives "0" too. The end has to be tested before the attribute is read.
  if (attribute == weaponAttributes().end() || !attribute->cell) return "0";
  return (*Tables::me->dataWeaponM)[weaponLine].*attribute->cell;
}

void WeaponsState::RemoveWeapon(const std::string& weaKey) {
  // A missing key is only logged; the other maps are still cleared of it. The hero's entry in
  // `RosterState` and the attributes of fitted devices stay.
  if (!dic_WeaKey_Att.erase(weaKey)) log::error("要删除的武器Key不存在,key:" + weaKey);
  dic_weaKey_JingLianLevel.erase(weaKey);
  dic_WeaKey_SlotID_DevKey.erase(weaKey);
  dic_weaKey_LockStatus.erase(weaKey);
  std::erase(list_BagHaveWeapons, weaKey);
}

void WeaponsState::SavedHeroStoreWeaponData(const std::string& chKey, const std::string& weaKey) {
  OrderedMap<std::string, std::string>& weapons = RosterState::me->dic_chKey_WeaKey;
  // A hero who has a weapon keeps it, and nothing is created for `weaKey`.
  if (weapons.contains(chKey)) return;
  weapons[chKey] = weaKey;
  // The first number of the key is the table row; a key without numbers makes `at` throw. The
  // weapon isn't put in the bag list, as the hero carries it.
  dic_WeaKey_Att[weaKey] = GetNewWeaAttDic(KeyLists::StringToIntList(weaKey).at(0));
}

}  // namespace game
