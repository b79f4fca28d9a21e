#include "data/state/weapons_state.h"

#include "data/save_manager.h"
#include "rules/key_lists.h"

namespace game {

namespace {

struct WeaponAttribute {
  const char* name;
  std::string WeaponDataClass::*cell = nullptr;  ///< none: a new weapon has 0 of it
  bool isPreviewed = true;                       ///< shown of weapons that the player doesn't own
};
using Row = WeaponDataClass;

constexpr char kLevel[] = "level";

/// In display order.
constexpr std::array<WeaponAttribute, 26> kAttributes{{
    {"damageWL", &Row::damageWL},
    {"damageYS", &Row::damageYS},
    {"hitRate", &Row::hitRate},
    {"range", &Row::range},
    {"rangeP"},
    {"ratetime", &Row::ratetime},
    {"ratetimeP"},
    {"hp", &Row::hp},
    {"defenWL", &Row::defenWL},
    {"defenYS", &Row::defenYS},
    {"critP", &Row::critP},
    {"critDamageP", &Row::critDamageP},
    {"dodgeP", &Row::dodgeP},
    {"blockP", &Row::blockP},
    {"hitRateP", &Row::hitRateP},
    {kLevel},
    {"penetWLP", &Row::penetWLP, false},
    {"penetYSP", &Row::penetYSP, false},
    {"dianciConver"},
    {"dianciAddTo"},
    {"dianciUp"},
    {"dianciPenet"},
    {"renengConver"},
    {"renengAddTo"},
    {"renengUp"},
    {"renengPenet"},
}};

AttributeMap gains(float damage, float defence, float critical) {
  AttributeMap gains;
  for (const WeaponAttribute& attribute : kAttributes) {
    if (attribute.name != kLevel) gains[attribute.name] = 0;
  }
  for (const char* name : {"damageWL", "damageYS"}) gains[name] = damage;
  for (const char* name : {"hp", "defenWL", "defenYS"}) gains[name] = defence;
  for (const char* name : {"critP", "critDamageP"}) gains[name] = critical;
  return gains;
}

}  // namespace

void WeaponsState::GetWeaponAttName() {
  list_weaAttName.clear();
  for (const WeaponAttribute& attribute : kAttributes) list_weaAttName.push_back(attribute.name);
}

void WeaponsState::GetWeaLevelUpGet() {
  dic_atName_weaLvGet = gains(0.02f, 0.01f, 0);
}

void WeaponsState::GetWeaGaiZao_1UpGet() {
  dic_atName_weaGaiZGet_1 = gains(0.1f, 0.05f, 0.1f);
}

void WeaponsState::GetWeaGaiZao_2UpGet() {
  dic_atName_weaGaiZGet_2 = gains(0.2f, 0.1f, 0.2f);
}

void WeaponsState::GetWeaGaiZao_3UpGet() {
  dic_atName_weaGaiZGet_3 = gains(0.4f, 0.2f, 0.4f);
}

AttributeMap WeaponsState::GetNewWeaAttDic(int weaponLine) const {
  const WeaponDataClass& weapon = (*SaveManager::me->dataWeaponM)[weaponLine];
  AttributeMap attributes;
  for (const WeaponAttribute& attribute : kAttributes) {
    attributes[attribute.name] =
        attribute.cell ? KeyLists::StringToFloatList(weapon.*attribute.cell).at(0) : 0;
  }
  attributes[kLevel] = 1;
  return attributes;
}

std::string WeaponsState::GetWeaponDataAttString(const std::string& name, int weaponLine) const {
  const auto attribute = std::ranges::find(kAttributes, name, &WeaponAttribute::name);
  if (attribute == kAttributes.end() || !attribute->cell || !attribute->isPreviewed) return "0";
  return (*SaveManager::me->dataWeaponM)[weaponLine].*attribute->cell;
}

void WeaponsState::SavedHeroStoreWeaponData(const std::string& chKey, const std::string& weaKey) {
  OrderedMap<std::string, std::string>& weapons = SaveManager::me->dic_chKey_WeaKey;
  if (weapons.contains(chKey)) return;
  weapons[chKey] = weaKey;
  dic_WeaKey_Att[weaKey] = GetNewWeaAttDic(KeyLists::StringToIntList(weaKey).at(0));
}

void WeaponsState::SaveDeviceDataToLocal(const std::string& devKey, const AttributeMap& attributes) {
  dic_DevKey_Att[devKey] = attributes;
  list_HaveDevice.push_back(devKey);
  deviceArrived(devKey);
}

}  // namespace game
