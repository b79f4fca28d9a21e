/*
 * Works out the damage and healing of a shot from its load and the units involved. The hunter's
 * step rewrites the load itself, so damage computed afterwards includes it, and a second call
 * would scale it again. The other functions only read what they are given.
 */
#include "rules/shots.h"

#include <algorithm>

#include "rules/numbers/unit_numbers.h"

namespace game {

void HunterDamage(ShotLoad& shot, float flown) {
  constexpr float kFar = 40;
  const float most = shot.buff_hunter_Per;
  // With a most of 1.2, a squared distance of 20 gives 0.2 + 0.03 * 20 = 0.8. At 40 the sum of 1.4
  // is cut to 1.2, and at 0 it is raised to 0.4.
  const float grown = 0.2f + most / kFar * std::min(flown, kFar);
  const float factor = grown > most ? most : std::max(grown, 0.4f);
  shot._damageGo_dianCi *= factor;
  shot._damageGo_reNeng *= factor;
  // The flat bonus is added after scaling, so distance doesn't change it.
  shot._damageGo_normal = float(shot.buff_hunter_damage) + factor * shot._damageGo_normal;
}

float NormalDamage(const ShotLoad& shot, float enemyHp, float allDamage) {
  if (shot.huntHalo || shot._devBuffToB_XiHun <= 0) return shot._damageGo_normal;
  // A share of 0.05 of 1000 hit points adds 50, or only 30 if allDamage is 30.
  return shot._damageGo_normal + std::min(enemyHp * shot._devBuffToB_XiHun, allDamage);
}

float CritDamageNormal(const ShotLoad& shot, float enemyHp, float allDamage) {
  return NormalDamage(shot, enemyHp, allDamage) * shot._critDamageP;
}

float CritDamageSpecal(const ShotLoad& shot) {
  // Half the critical factor counts, but at least 1.05: 3 gives 1.5, and 2 gives 1.05.
  return (shot._damageGo_dianCi + shot._damageGo_reNeng) * std::max(shot._critDamageP * 0.5f, 1.05f);
}

float partnerHealing(const ShotLoad& shot, const UnitNumbers& shooter, std::size_t partners,
                     bool onFavouredCell) {
  const float byPartners = shooter.partNumHealTrue ? shot.buff_partNumHeal * float(partners) : 0;
  return byPartners + (shooter.TankBuffs::buff_taiziHealUp && onFavouredCell ? shot._buff_taiziHealUp : 0);
}

float healing(const ShotLoad& shot, const UnitNumbers& target, float health, float partnerHealing) {
  float bonus = shot._upHeal + partnerHealing + std::max(shot._devBuff_HealJHQ, 0.f);
  // This talent favours the badly hurt: a target above half its health gets 0.2 less instead.
  if (shot._talentBuff_ReCheng > 0) bonus += health <= 0.5f ? shot._talentBuff_ReCheng : -0.2f;
  // The target's own bonus grows with what it has lost: 0.4 at a health of 0.25 adds 0.3.
  return shot._damageGo_normal * (1 + bonus + shot._upHealDamage + target._upHealMe * (1 - health));
}

float recovery(const ShotLoad& shot, const UnitNumbers& target, float health, float allHp,
               float partnerHealing) {
  const float factor = 1 + partnerHealing + shot._upHealDamage + target._upHealMe * (1 - health);
  // One percent of allHp comes on top, untouched by the bonuses.
  return shot.buff_recover_Value * factor + allHp * 0.01f;
}

}  // namespace game
