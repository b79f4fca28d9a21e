// Where a unit's strength comes from. What the player owns goes in; what the unit gets from it comes out,
// ready for assembleUnit().
#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "data/records/talents.h"
#include "data/records/units.h"
#include "data/records/weapons.h"
#include "engine/base/ordered_map.h"
#include "rules/growth.h"
#include "rules/named_values.h"
#include "rules/numbers/own_effects.h"

namespace game {

using RowValues = eng::OrderedMap<int, float>;  ///< row or kind to value; what is missing counts as 0

inline constexpr int kRuneAttributes = 17;

struct UnitSources {
  const TankDataClass& hero;
  int heroLine;
  const WeaponDataClass& weapon;
  NamedValues weaponAttributes;  ///< with its entries, see SetWeaEntry()
  int level = 1;
  HeroGrowth growth;
  RowValues talents;
  std::array<float, kRuneAttributes> runes{};
  RowValues devices;
  RowValues geniuses;
  int disposition = -1;           ///< the third number of the hero's key; -1 for none
  std::optional<int> costChange;  ///< population, in the battles that have one for this hero
  NamedValues battleWide;         ///< what the handbook and commander skills give to all units

  std::vector<EffectID>* asked = nullptr;  ///< gets all whose value was asked for, when a check wants to know
  /// Of a talent, device or genius; 0 when missing.
  float valueOf(EffectID id) const;
};

// A hero's talent cores: keys ("row=...") and qualities. `levels` are the player's, by talent; 1 when missing
using CoreQualities = eng::OrderedMap<std::string, int>;
using TalentLevels = eng::OrderedMap<int, int>;
/// What they add up to, by talent.
RowValues AWGetTalentDic(const CoreQualities& cores, const TalentLevels& levels,
                         const TalentDataClassObject& talents);

/// A weapon's attributes with its entries ("damageWL+") added to what they raise.
NamedValues SetWeaEntry(const NamedValues& weapon);

/// What the devices in a weapon's slots give, by kind. Empty and frozen slots are skipped. The second effect
/// works from level 15 on.
RowValues AWGetDeviceDic(const eng::OrderedMap<int, std::string>& slots,
                         const eng::OrderedMap<std::string, NamedValues>& attributes,
                         const DeviceDataClassObject& devices);

/// A rune page in the order of its attributes' names. All 0 when the page lacks the hit points.
std::array<float, kRuneAttributes> runeValues(const NamedValues& page, const std::vector<std::string>& names);

/// The value of every genius by its row, 0 for those not learnt.
RowValues geniusValues(const std::vector<int>& learnt, const GeniusDataClassObject& geniuses);

}  // namespace game
