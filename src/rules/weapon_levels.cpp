/*
 * Converts between a weapon's experience and its level, and raises its attributes along with the
 * level. A weapon stores only the experience gained since its last level, so feeding first adds up
 * everything ever spent and then distributes the new total from the start. Attributes are scaled
 * step by step from their present values, without a stored first value.
 */
#include "rules/weapon_levels.h"

#include <algorithm>
#include <array>

#include "engine/base/numbers.h"
#include "engine/base/value_in.h"

namespace game {

namespace {

constexpr int kQualities = 5;
constexpr int kRefits[] = {10, 20, 30};  ///< levels that bring a slot and a leap in strength

bool isQuality(int quality) {
  return quality >= 0 && quality < kQualities;
}

/// By attribute, shares of its first value.
NamedValues GetWeaLevelUpGet(float damage, float protection, float crit) {
  return {{"damageWL", damage},    {"damageYS", damage}, {"hp", protection},   {"defenWL", protection},
          {"defenYS", protection}, {"critP", crit},      {"critDamageP", crit}};
}
const NamedValues dic_atName_weaLvGet = GetWeaLevelUpGet(0.02f, 0.01f, 0);  ///< for each level
// For the refits
const NamedValues dic_atName_weaGaiZGet_1 = GetWeaLevelUpGet(0.1f, 0.05f, 0.1f),
                  dic_atName_weaGaiZGet_2 = GetWeaLevelUpGet(0.2f, 0.1f, 0.2f),
                  dic_atName_weaGaiZGet_3 = GetWeaLevelUpGet(0.4f, 0.2f, 0.4f);

/// How much of its first value an attribute has after so many steps, with the refits up to a level.
float strength(const std::string& attribute, int steps, int level) {
  // Refits add up: at level 30 damage has gained 0.1, 0.2 and 0.4 from them, beside 0.02 for each
  // step. Attributes missing from the tables keep a strength of 1.
  return 1 + eng::valueIn(dic_atName_weaLvGet, attribute) * float(steps) +
         (level < kRefits[0] ? 0 : eng::valueIn(dic_atName_weaGaiZGet_1, attribute)) +
         (level < kRefits[1] ? 0 : eng::valueIn(dic_atName_weaGaiZGet_2, attribute)) +
         (level < kRefits[2] ? 0 : eng::valueIn(dic_atName_weaGaiZGet_3, attribute));
}

}  // namespace

int WeaLevelUpNeedExp(int quality, int targetLevel) {
  struct Need {
    int base;
    std::array<int, 3> perLevel;  ///< up to 9, from 10 and from 20 on
  };
  constexpr Need kNeeds[kQualities] = {
      {5, {10, 30, 100}},    {10, {30, 70, 150}},    {20, {50, 150, 300}},
      {50, {100, 300, 500}}, {100, {150, 500, 700}},
  };
  if (!isQuality(quality) || targetLevel > kHighestWeaponLevel) return 0;
  const Need& need = kNeeds[quality];
  // The rate of the target level applies to all levels below it, so the need leaps at 10 and 20:
  // for quality 0, level 9 takes 5 + 8 * 10 = 85 and level 10 takes 5 + 9 * 30 = 275.
  return need.base + (targetLevel - 1) * need.perLevel[targetLevel < 10 ? 0 : targetLevel < 20 ? 1 : 2];
}

int WeaQualityGiveExp(int quality) {
  constexpr int kWorth[kQualities] = {35, 75, 150, 300, 600};
  return isQuality(quality) ? kWorth[quality] : 0;
}

int NowWeaponHeapAllExp(const WeaponExperience& weapon) {
  int sum = weapon.heapExp;
  // Starts at 2, as level 1 costs nothing. Quality 0 at level 3 with 4 left over makes 4 + 15 + 25
  // = 44, which GetLevel() splits up again.
  for (int level = 2; level <= weapon.level; ++level) sum += WeaLevelUpNeedExp(weapon.quality, level);
  return sum;
}

int GetWeaGiveExp(const WeaponExperience& weapon) {
  return eng::roundHalfEven(float(NowWeaponHeapAllExp(weapon) + WeaQualityGiveExp(weapon.quality)) * 0.8f);
}

WeaponExperience GetLevel(int experience, int quality) {
  WeaponExperience weapon{.quality = quality, .heapExp = experience};
  while (weapon.level < kHighestWeaponLevel) {
    const int need = WeaLevelUpNeedExp(quality, weapon.level + 1);
    if (weapon.heapExp < need) break;
    weapon.heapExp -= need;
    ++weapon.level;
  }
  return weapon;
}

Feeding feedWeapon(const WeaponExperience& weapon, int experience) {
  const WeaponExperience after = GetLevel(NowWeaponHeapAllExp(weapon) + experience, weapon.quality);
  // Experience is left unused only at the highest level; below it the rest counts towards the next
  // one. The second number of the result is one and a half times what was used, rounded down: 101
  // gives 151.
  const int surplus = after.level < kHighestWeaponLevel ? 0 : after.heapExp;
  return {after, eng::truncated(float(std::max(experience - surplus, 0)) * 1.5f)};
}

int weaponSlots(int level) {
  return int(std::ranges::count_if(kRefits, [level](int refit) { return level >= refit; }));
}

int levelOfSlot(int slot) {
  // Slots count from 0, and the caller has to keep to 0 to 2.
  return kRefits[slot];
}

// The level must not be below the present one: values would stay as they are while the lower level
// is written.
void LevelUpAndToAttData(NamedValues& attributes, int level) {
  for (int from = eng::truncated(attributes.at("level")); from < level; ++from) {
    // The level of a refit brings nothing but the refit
    const bool isRefit = std::ranges::find(kRefits, from + 1) != std::end(kRefits);
    for (auto& [name, value] : attributes) {
      // From level 2 to 3, damage of 102 is divided by 1.02 and multiplied by 1.04, which makes
      // 104. From 9 to 10 the steps stay at 8 and the refit comes in, so 116 becomes 126. Entries
      // such as "damageWL+" aren't in the tables and don't change.
      const float first = value / strength(name, from - 1, from);
      value = first * strength(name, isRefit ? from - 1 : from, from + 1);
    }
  }
  attributes["level"] = float(level);
}

}  // namespace game
