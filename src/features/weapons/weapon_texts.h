// Weapons in words: their attributes, entries, attacks and targets.
#pragma once

#include <string>
#include <vector>

#include "data/enums.h"
#include "data/state/weapons_state.h"
#include "engine/base/math.h"

namespace game {

/// One line in the list of what a weapon has.
struct WeaponLine {
  std::string text;
  std::string value;  ///< of a main attribute; others have it in their text
  Color color;
  int compared = 0;  ///< with another weapon: 1 better, -1 worse
};

/// All of a name are those of the weapon's attributes; entries have a "+" or more behind them.
struct WeaponTexts {
  /// Empty for what has no name.
  static std::string ReturnAttCNName(const std::string& attribute);
  /// 1 for main attributes in whole numbers, 2 for those with decimals, 0 for all others.
  static int ItsZhuAtt(const std::string& attribute);
  /// "12%" or "235".
  static std::string FloatFix(const std::string& attribute, float value);
  // Skills grow with the hero who carries the weapon
  /// 1 when nobody does.
  static int levelOfCarrier(const std::string& weaKey);
  /// "12% Critical chance", or what a skill does.
  static std::string GetEntryAttDes(const std::string& entry, float value, int heroLevel);
  /// The same as a gain: "+12% Critical chance".
  static std::string gain(const std::string& entry, float value, int heroLevel);
  /// Light blades and twin guns strike twice in an interval.
  static float FixRateTimeShow(const std::string& attribute, int weaponType, float value);
  static std::string ReturnAtkModeCNName(AttackMode mode);
  static std::string ReturnTargetCNName(Target target);

  /// What a weapon has, in the order in which it is shown: attributes, then entries. With `other`, each line
  /// tells how it compares.
  static std::vector<WeaponLine> SetWeaATT(const AttributeMap& weapon, int weaponType,
                                           const AttributeMap* other = nullptr, int otherType = 0,
                                           int heroLevel = 1);
  /// What a new weapon of a row would have at some quality.
  static std::vector<WeaponLine> SetWeaATT_NotData(int weaponLine, int quality);
  /// The same under the weapon's name: for a UI_Description.
  static std::string Describe(int weaponLine, int quality);
  /// Fills a list whose first child is the template of a line.
  static void show(const Object& list, const std::vector<WeaponLine>& lines);
};

}  // namespace game
