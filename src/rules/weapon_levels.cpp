#include "rules/weapon_levels.h"

#include <algorithm>
#include <array>
#include <string_view>

#include "engine/base/numbers.h"

namespace game {

namespace {

constexpr int kQualities = 5;
constexpr int kRefits[] = {10, 20, 30};  ///< levels that bring a slot and a leap in strength

bool isQuality(int quality) {
  return quality >= 0 && quality < kQualities;
}

/// Shares of an attribute's first value.
struct Gain {
  float perLevel = 0;
  std::array<float, 3> refits{};
};

Gain gainOf(std::string_view attribute) {
  if (attribute == "damageWL" || attribute == "damageYS") return {0.02f, {0.1f, 0.2f, 0.4f}};
  if (attribute == "hp" || attribute == "defenWL" || attribute == "defenYS") {
    return {0.01f, {0.05f, 0.1f, 0.2f}};
  }
  if (attribute == "critP" || attribute == "critDamageP") return {0, {0.1f, 0.2f, 0.4f}};
  return {};
}

/// How much of its first value an attribute has after so many steps, with the refits up to a level.
float strength(const Gain& gain, int steps, int level) {
  const auto [first, second, third] = gain.refits;
  return 1 + gain.perLevel * float(steps) + (level < kRefits[0] ? 0 : first) +
         (level < kRefits[1] ? 0 : second) + (level < kRefits[2] ? 0 : third);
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
  return need.base + (targetLevel - 1) * need.perLevel[targetLevel < 10 ? 0 : targetLevel < 20 ? 1 : 2];
}

int WeaQualityGiveExp(int quality) {
  constexpr int kWorth[kQualities] = {35, 75, 150, 300, 600};
  return isQuality(quality) ? kWorth[quality] : 0;
}

int NowWeaponHeapAllExp(const WeaponExperience& weapon) {
  int sum = weapon.heapExp;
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
  const int surplus = after.level < kHighestWeaponLevel ? 0 : after.heapExp;
  return {after, eng::truncated(float(std::max(experience - surplus, 0)) * 1.5f)};
}

int weaponSlots(int level) {
  return int(std::ranges::count_if(kRefits, [level](int refit) { return level >= refit; }));
}

void LevelUpAndToAttData(NamedValues& attributes, int level) {
  for (int from = eng::truncated(attributes.at("level")); from < level; ++from) {
    // The level of a refit brings nothing but the refit
    const bool isRefit = std::ranges::find(kRefits, from + 1) != std::end(kRefits);
    for (auto& [name, value] : attributes) {
      const Gain gain = gainOf(name);
      const float first = value / strength(gain, from - 1, from);
      value = first * strength(gain, isRefit ? from - 1 : from, from + 1);
    }
  }
  attributes["level"] = float(level);
}

}  // namespace game
