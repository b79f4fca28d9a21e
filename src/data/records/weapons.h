// Weapons, the entries they can roll, and the devices fitted into them.
#pragma once

#include <array>
#include <string>

#include "data/enums.h"
#include "engine/content/table.h"
#include "game.h"

namespace game {

/// One row for each kind of weapon. Attributes are lists with one value for each quality; a weapon starts
/// with the first and grows with its level.
struct WeaponDataClass {
  std::string name;         ///< term
  std::string description;  ///< term of its skill's description
  std::string headCath;     ///< icon
  int typeID = 0;           ///< 0 to 12; heroes can use certain types only
  int qualityID = 0;        ///< 0 to 4; beginners' weapons have 0 and stay out of the handbook
  int cost = 0;             ///< population, on top of the unit's
  Target target = Target::firstEnemy;
  AttackMode atkMode = AttackMode::one;

  std::string damageWL;  ///< physical damage
  std::string damageYS;  ///< elemental damage
  std::string range;
  std::string ratetime;  ///< seconds; light arms and twin guns strike twice in it
  std::string hitRate;   ///< hundredths
  std::string hp;
  std::string defenWL;
  std::string defenYS;
  // Fractions: critical chance and damage, dodge, block, hits, physical and elemental penetration.
  std::string critP;
  std::string critDamageP;
  std::string dodgeP;
  std::string blockP;
  std::string hitRateP;
  std::string penetWLP;
  std::string penetYSP;

  std::string bulletCath;         ///< projectile
  std::string maHandCath;         ///< model in the main hand; "0" for none
  std::string offHandCath;        ///< model in the other hand; "0" for none
  std::array<int, 3> triggers{};  ///< weapon skill triggers, 0 for none
  std::string entrys;             ///< entries it can roll, "entry_limit" joined by "|"
  std::string entrysHigh;         ///< the same for its high slots

  // Read by no code.
  std::string tip;
  std::string tip_des;
};
using WeaponDataClassTable = DataTable<WeaponDataClass>;
using WeaponDataClassObject = TableObject<WeaponDataClass>;

/// What a weapon entry can raise, and how far.
struct WeaponEntryDataClass {
  WeaponEntry type = WeaponEntry::damageWL;
  /// "lowest|highest" value by quality; for skills, a list of weapon skill triggers. Weapons below quality 4
  /// use the one of quality 3.
  std::array<std::string, 5> areas;

  // Read by no code.
  std::string name;
  std::string tip;
};
using WeaponEntryDataClassTable = DataTable<WeaponEntryDataClass>;
using WeaponEntryDataClassObject = TableObject<WeaponEntryDataClass>;

/// One row for each kind of device. What its effects are worth is kept with the player's devices.
struct DeviceDataClass {
  std::string name;  ///< term
  std::string icon;
  int shapeID = 0;              ///< 0 to 2; fits slots of the same shape
  std::string weaTypeID;        ///< list of weapon types it fits, or "all"
  bool b_onlyEquipOne = false;  ///< once in a weapon

  int _type1 = 0;        ///< kind of the first effect, a row of the device passives
  std::string _float1;   ///< its value at level 1, by quality
  std::string des;       ///< term; [f1] stands for the effect's value,
  bool b_isInt = false;  ///< which is a whole number instead of a percentage
  int _type2 = 0;        ///< the same for the second effect, active from level 15 on; 0 for none
  std::string _float2;
  std::string des2;
  bool b_isInt2 = false;

  // Read by no code.
  std::string tip;
  std::string tip_des1;
  std::string tip_des2;
  int lowQualityID = 0;
};
using DeviceDataClassTable = DataTable<DeviceDataClass>;
using DeviceDataClassObject = TableObject<DeviceDataClass>;

}  // namespace game
