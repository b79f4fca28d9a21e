/*
 * Decides when a unit's skills fire and how strong their effects are. Triggers are a count of
 * attacks, an interval, a roll or lost hit points. Only the roll changes state: it keeps its
 * memory in the slot, so it must be called once for each attack. The test for lost hit points just
 * reads its mark, and the caller has to move it.
 */
#include "rules/skills.h"

#include <algorithm>
#include <cmath>

#include "engine/base/numbers.h"
#include "rules/numbers/unit_numbers.h"

namespace game {

namespace {

constexpr float kMostReduction = 0.4f;  ///< of a skill's interval
constexpr int kLastGrowingLevel = 50;

/// Negative values grow towards 0.
float grown(float value, float growth) {
  // With a growth of 0.2, 0.5 becomes 0.6 and -0.5 becomes -0.4.
  return value * (value >= 0 ? 1 + growth : 1 - growth);
}

}  // namespace

bool helpsPartners(Target rule) {
  return rule == Target::me || rule == Target::partnerMinHp || rule == Target::partnerNeedHelp;
}

std::array<int, 3> weaponSkills(const NamedValues& weapon) {
  std::array<int, 3> lines{};
  auto next = lines.begin();
  for (const auto& [name, value] : weapon) {
    // The first three matching entries count, in the order of the map; places that stay unfilled
    // keep 0.
    if (next != lines.end() && name.find("skill") != std::string::npos) *next++ = truncated(value);
  }
  return lines;
}

int GetMaxAtkCount(float attacks, float fewer) {
  const int needed = roundHalfEven(attacks);
  // A device can't save the last attack: 5 less 2 is 3, but 2 less 4 is 1.
  return fewer > 0 ? std::max(needed - truncated(fewer), 1) : needed;
}

float skillInterval(const TankSkills& skills, float seconds) {
  return skillInterval(skills.intervalReduction(), seconds);
}

float skillInterval(float reduction, float seconds) {
  // A reduction of 0.6 counts as 0.4, so 10 seconds become 6 and never fewer.
  return seconds * (1 - std::min(reduction, kMostReduction));
}

bool winsSkillRoll(TankSkills& skills, SkillSlot& skill, int roll) {
  float sum = 0;
  for (const SkillSlot& slot : skills.slots) sum += slot._idProb;
  int base = 300;
  const bool isAlone = skills.callSkillIDList.size() < 2;
  if (sum > 0.3f && (sum < 0.5f || !isAlone)) base += truncated((sum - 0.3f) * 1000);
  const float more = skills.b_mustTriSkill ? 100 : skills._addTriSkillPer;
  const float factor = sum + skills._upTriSkillPer + 1;
  // A single slot with 0.25 and no other bonuses gives 300 * 1.25 * 0.25, cut to 93.
  const int chance = truncated(float(base) * (factor * (more + skill._idProb)));

  int& grownChance = skill._noSkill_BoaDi;
  if (roll > chance + grownChance) {
    // Each failure adds the chance once more: after one failure at 93 the next roll wins up to
    // 186. What a success took away is dropped first.
    grownChance = std::max(grownChance, 0) + chance;
    return false;
  }
  // After a win, a skill below 0.5 has its next chance cancelled out, while a likelier one starts
  // from 0. A forced win leaves the memory alone.
  if (!skills.b_mustTriSkill) grownChance = skill._idProb < 0.5f ? -chance : 0;
  return true;
}

bool MyEveryHpsTrue(const TankSkills& skills, float hp, float allHp, float share) {
  const float lost = skills._lastTriSkillHP - hp;
  return lost > 0 && lost > allHp * share;
}

EffectStrength effectStrength(const PassiveSkillDataClass& effect, const UnitNumbers& unit) {
  EffectStrength is{effect._int, effect._float};
  if (effect.levelAdd) {
    // Level 1 adds nothing. At level 11, 20 points become 40 and a share of 0.2 becomes 0.22;
    // beyond 50 nothing grows.
    const float levels = float(std::min(unit._level, kLastGrowingLevel) - 1);
    is.points = truncated(float(is.points) * (1 + 0.1f * levels));
    is.share = grown(is.share, 0.01f * levels);
  }
  const float skillDamage = unit._upSkillDmgPDZBF + unit._upSkillDmgP;
  if (effect.b_getSkillDmg && skillDamage > 0) is.share = grown(is.share, skillDamage);
  // Unlike grown(), this moves a negative share away from 0: -0.2 with 0.5 becomes -0.3.
  if (effect.b_getSkillZY) is.share += is.share * unit._upSkillZY;
  return is;
}

}  // namespace game
