// When a unit's skills are due, and how strong they are.
#pragma once

#include <array>

#include "rules/named_values.h"

namespace game {

struct PassiveSkillDataClass;
struct SkillSlot;
struct TankSkills;
struct UnitNumbers;
enum class Target;

/// A skill with this target is for the unit itself or its partners.
bool helpsPartners(Target rule);

/// Rows of the weapon's skills, from its entries; 0 for none.
std::array<int, 3> weaponSkills(const NamedValues& weapon);

/// Plain attacks from one firing to the next. `fewer` are saved by a device.
int GetMaxAtkCount(float attacks, float fewer);
/// Seconds from one firing to the next.
float skillInterval(const TankSkills& skills, float seconds);
float skillInterval(float reduction, float seconds);
/// Whether an attack becomes this skill, at a random number from 0 to 999. Failures raise the chance of the
/// next roll, a success lowers it.
bool winsSkillRoll(TankSkills& skills, SkillSlot& skill, int roll);
/// Whether a unit lost more than that share of its hit points since such a skill last fired.
bool MyEveryHpsTrue(const TankSkills& skills, float hp, float allHp, float share);

/// The two numbers of an effect, as they are for a unit.
struct EffectStrength {
  int points = 0;
  float share = 0;
};
EffectStrength effectStrength(const PassiveSkillDataClass& effect, const UnitNumbers& unit);

}  // namespace game
