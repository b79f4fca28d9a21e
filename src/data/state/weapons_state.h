// The player's weapons and the devices fitted into them.
#pragma once

#include <string>
#include <vector>

#include "data/state/players_part.h"
#include "game.h"

namespace game {

using AttributeMap = OrderedMap<std::string, float>;

/// Weapons and devices are known by keys: numbers joined by "|", the first of them the row of their table.
struct WeaponsState {
  inline static constexpr PlayersPart<WeaponsState> me{};

  OrderedMap<std::string, AttributeMap> dic_WeaKey_Att;
  std::vector<std::string> list_BagHaveWeapons;  ///< not carried by a hero
  OrderedMap<std::string, int> dic_weaKey_JingLianLevel;
  OrderedMap<std::string, OrderedMap<int, std::string>> dic_WeaKey_SlotID_DevKey;  ///< slots 0 to 2
  OrderedMap<std::string, int> dic_weaKey_LockStatus;
  std::vector<std::string> list_weaAttName;  ///< the 26 attributes in display order

  OrderedMap<std::string, AttributeMap> dic_DevKey_Att;  ///< "_float1", "_float2", "_oneFloat1Att", "level"
  std::vector<std::string> list_HaveDevice;              ///< in the bag
  OrderedMap<std::string, int> dic_devKey_LockStatus;

  void GetWeaponAttName();
  AttributeMap GetNewWeaAttDic(int weaponLine) const;
  /// The row's cell for an attribute; "0" for those without a column of their own.
  std::string GetWeaponDataAttString(const std::string& attribute, int weaponLine) const;
  /// With all that belongs to it.
  void RemoveWeapon(const std::string& weaKey);
  /// Gives a hero without a weapon a new one.
  void SavedHeroStoreWeaponData(const std::string& chKey, const std::string& weaKey);
};

}  // namespace game
