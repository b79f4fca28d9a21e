/*
 * Works out what a shot does to an enemy and what an enemy does to a unit. loadShot adds up the
 * bonuses, makes raw damage of them and leaves its parts in the unit's _damageGo_ fields, where
 * each shot overwrites the last. Critical hits and dodges are rolls of their own, whose failures
 * pile up on the shooter or the enemy. Several functions change the numbers they are given, so the
 * order and count of calls matter.
 */
#include "rules/damage.h"

#include <algorithm>
#include <utility>

#include "engine/base/numbers.h"
#include "rules/chance.h"
#include "rules/enemy_in_force.h"
#include "rules/numbers/enemy_numbers.h"
#include "rules/numbers/unit_numbers.h"

namespace game {

namespace {

/// All bonuses, of which those for a single shot are used up.
float bonusAgainst(const EnemyNumbers& enemy, float health, UnitNumbers& unit) {
  float bonus = unit._userSkillDmgUp + bonusBySuffering(enemy, health, unit);
  if (enemy.thisIsBoss) bonus += unit._bossKiler_Up;
  // The two thresholds overlap: at 0.8 of its health an enemy draws both bonuses, at 0.6 only the
  // second, at exactly 0.5 neither.
  if (health >= 0.75f) bonus += unit._talentBuff_XianFa;
  if (health > 0.5f) bonus += unit._geniusBuff_chaoqianjj;
  if (unit.buff_duxing) bonus += 0.2f;
  bonus += std::max(unit._buff_sunsha_Per, 0.f);
  // Reading these clears them, so they are spent when the shot is loaded, and a second call for
  // the same shot would come out lower.
  if (unit._houfaDmgUpP > 0) bonus += std::exchange(unit._houfaDmgUpP, 0.f);
  if (unit._fuchouDmgUpP > 0) bonus += std::exchange(unit._fuchouDmgUpP, 0.f);
  return bonus;
}

/// Points of damage added against an enemy in this state.
float pointsAgainst(const EnemyNumbers& enemy, const UnitNumbers& unit) {
  int points = std::max(truncated(unit._fuzuoyDmgAdd), 0);
  if (enemy.slowStart()) points += unit.buff_stunAddDmg;
  if (unit.fashiKiler && enemy.runMode == RunMode::LongGround) points += unit._fashiKlier_addDmg;
  if (unit.flyKiler && enemy.runMode == RunMode::Fly) points += unit._flyKlier_addDmg;
  return float(points);
}

/// Turns a share of the damage electric or thermal; electric wins. Returns the rest.
float DamageConversion(UnitNumbers& unit, float damage) {
  constexpr float kMost = 0.95f;
  // The cap is written back to the unit. Of 100 damage, shares of 0.25 electric and 0.5 thermal
  // give 25 electric, nothing thermal and a rest of 75.
  for (float* const share : {&unit._dianCi_Conver, &unit._reNeng_Conver}) *share = std::min(*share, kMost);
  unit._damageGo_dianCi = damage * std::max(unit._dianCi_Conver, 0.f);
  unit._damageGo_reNeng = unit._damageGo_dianCi > 0 ? 0 : damage * std::max(unit._reNeng_Conver, 0.f);
  return damage - unit._damageGo_dianCi - unit._damageGo_reNeng;
}

float GetCutSpecalDefenAndPenetP(float damage, float resistance, float penetration) {
  // At least a quarter gets through; penetration beyond the resistance raises the damage, at most
  // to double.
  return damage * (1 - std::clamp(resistance - penetration, -1.f, 0.75f));
}

/// Adds a share of the damage to what has become electric or thermal of it. The enemy resists that; it
/// doesn't resist what was only converted.
void AddUpSpecialDmg(UnitNumbers& unit, float damage, const EnemyNumbers& enemy) {
  // An added share takes the converted part through bonus and resistance with it: 15 converted
  // plus 0.25 of 100 is 40, a bonus of 0.5 makes 60, and a resistance of 0.25 leaves 45.
  if (unit._dianCi_AddTo > 0) {
    const float all = (unit._damageGo_dianCi + unit._dianCi_AddTo * damage) * (1 + unit._dianCi_Up);
    unit._damageGo_dianCi = GetCutSpecalDefenAndPenetP(all, enemy._defenDianCiP, unit._dianCi_penetP);
  } else if (unit._reNeng_AddTo > 0) {
    const float all = (unit._damageGo_reNeng + unit._reNeng_AddTo * damage) * (1 + unit._reNeng_Up);
    unit._damageGo_reNeng = GetCutSpecalDefenAndPenetP(all, enemy._defenReNengP, unit._reNeng_penetP);
  }
}

}  // namespace

float bonusBySuffering(const EnemyNumbers& enemy, float health, const UnitNumbers& unit) {
  float bonus = 0;
  if (enemy.slowStart()) bonus += unit._upslowDeEnm;
  if (enemy.fushiStart) bonus += unit._upFuShiDeEnm;
  if (enemy.bleedStart) bonus += unit._upBleedDeEnm;
  if (enemy.stunStart) bonus += unit._upStunDeEnm;
  if (enemy.burningStart) bonus += unit._upFireDeEnm;
  if (enemy.lingGMarkStart) bonus += unit._uplingGMarkDeEnmP;
  if (health <= 0.25f) bonus += unit._talentBuff_LieShaBN;
  return bonus;
}

float GetCutHuJiaDmg(float damage, float defence) {
  if (damage <= 0) return 1;  // where the formula breaks down
  // Defence weighs less the harder the hit: against 150, 100 damage leaves 50 and 300 damage
  // leaves 225.
  return std::max(damage * (1 - defence / (defence + 1.5f * damage)), 1.f);
}

ShotEffects loadShot(UnitNumbers& unit, EnemyNumbers& enemy, float health, float random) {
  ShotEffects effects;
  if (enemy.runMode == RunMode::Fly)
    effects.capture = unit.flyBuZhuo ? 3 : std::max(unit._devBuff_Daibu, 0.f);

  float bonus = bonusAgainst(enemy, health, unit);
  if (health <= 0.4f) {
    // Tried only at low health, so failures pile up only there.
    effects.ambush = growChance(unit, "AnShaF1", unit._talentBuff_AnShaF1, random);
    if (effects.ambush) bonus += 1.5f;
  }

  const bool physical = unit.b_damageWL >= unit.b_damageYS;
  const float raw = ((physical ? unit.b_damageWL : unit.b_damageYS) + pointsAgainst(enemy, unit)) *
                    (1 + bonus + unit._upDamageP + (physical ? unit._upDamageWLP : unit._upDamageYSP));

  const float ignored = physical ? unit._penetWLP : unit._penetYSP;
  // However much is ignored, a twentieth of the defence stays.
  const float defence = TrueDefen(enemy, physical) * std::max(1 - ignored, 0.05f);
  const float resistance = physical ? enemy._defenWLPer : enemy._defenYSPer;
  // Conversion has to run before AddUpSpecialDmg, as it sets the fields that the latter adds to.
  const float normal = GetCutHuJiaDmg(DamageConversion(unit, raw), defence) * (1 - resistance);
  unit._damageGo_zhenshi = raw;
  unit._damageGo_normal = std::max(normal, 0.f);
  AddUpSpecialDmg(unit, raw, enemy);
  return effects;
}

float GetAllDamage(const UnitNumbers& unit) {
  return unit._damageWL >= unit._damageYS ? unit._damageWL * (1 + unit._upDamageWLP + unit._upDamageP)
                                          : unit._damageYS * (1 + unit._upDamageYSP + unit._upDamageP);
}

bool isCrit(ShotLoad& shot, UnitNumbers& shooter, const EnemyNumbers& enemy, float health, int roll) {
  // WithBuff can raise the shot's critical damage, so this may run only once for each shot.
  const float chance = (shot._crit + WithBuff(shot, shooter, enemy, health)) * (1 + shot._upCritP);
  return chance > 0 && addUpChance(shooter._heapCritInt, chance, roll);
}

float WithBuff(ShotLoad& shot, const UnitNumbers& shooter, const EnemyNumbers& enemy, float health) {
  float more = -enemy._defenCritP;
  if (shot.zheFenDamageTrue) {
    if (health < 0.35f) {
      more += 1;
      shot._critDamageP += shot.buff_zhenFenAddCritDmgP;
    }
  } else if (shooter.fashiKiler && enemy.runMode == RunMode::LongGround) {
    // Doubles the shot's own chance. Shots with zheFenDamageTrue don't get here, even while the
    // enemy's health is too high for their own bonus.
    more += shot._crit;
  }
  return more;
}

float TrueDefen(EnemyNumbers& enemy, bool physical) {
  float& lost = physical ? enemy._downDefenWL : enemy._downDefenYS;
  // Written back to the enemy, which is why it can't be const.
  lost = std::clamp(lost, 0.f, 1.f);
  const float own = (physical ? enemy._defenWL : enemy._defenYS) * (1 - enemy._haloDownDefen);
  const float defence = own + (physical ? enemy._addDefenWL : enemy._addDefenYS);
  // The halo weakens only the enemy's own defence, the loss also what was added: 100 less 0.2 plus
  // 20 is 100, and a loss of 0.5 leaves 50.
  return std::max(defence * (1 - lost), 0.f);
}

bool dodgesHit(EnemyNumbers& enemy, float hitRate, int roll) {
  // A hit rate of 1 changes nothing; what lies above it is taken from the dodge.
  const float chance = enemy._dodge - (hitRate - 1);
  return chance > 0 && addUpChance(enemy._heapDodgeInt, chance, roll);
}

float GetDamage(const EnemyNumbers& enemy, const UnitNumbers& unit) {
  const float defence = enemy.zhuDamage == ZhuDamage::WuLi ? unit._defenWL * (1 + unit._upDefenWLP)
                                                           : unit._defenYS * (1 + unit._upDefenYSP);
  return GetCutHuJiaDmg(damageOf(enemy, enemy.zhuDamage), defence);
}

}  // namespace game
