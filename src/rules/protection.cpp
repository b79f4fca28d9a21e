#include "rules/protection.h"

#include <algorithm>

namespace game {

bool ignoresHit(UnitNumbers& unit, float random) {
  const float chance = unit.buff_hitWudi_Per;
  return chance > 0 && unit.chances.succeeds("hitWudi", chance, random, EffectChances::At::AtLeast);
}

bool dodgesHit(UnitNumbers& unit, float hitRate, int roll) {
  return addUpChance(unit._heapDodgeInt, unit._dodge + unit._upDodgeP - hitRate, roll);
}

bool blocksHit(UnitNumbers& unit, float random) {
  const float chance = unit._block + unit._upBlockP;
  return chance > 0 && unit.chances.succeeds("Block", chance, random);
}

float afterBlock(const UnitNumbers& unit, float damage, float hitRate) {
  constexpr float kUnstoppable = 100;
  return hitRate >= kUnstoppable ? damage : damage * (0.5f - unit._devBuff_JieJingBD);
}

float afterShield(UnitNumbers& unit, float damage) {
  const float taken = std::min(damage, unit.use_shieldAll_Value);
  unit.use_shieldAll_Value -= taken;
  return damage - taken;
}

float afterOffset(UnitNumbers& unit, float damage) {
  unit._offsetDefen = std::min(unit._offsetDefen, 0.8f);
  return damage * (1 - std::max(unit._offsetDefen, 0.f));
}

bool makesLastStand(UnitNumbers& unit) {
  if (!unit.hpMinTrigr || unit._hp > 1) return false;
  unit.hpMinTrigr = false;
  unit.wuDi = true;
  unit._hp = 1;
  return true;
}

void heal(UnitNumbers& unit, float amount) {
  if (unit._hp > 0) unit._hp = std::min(unit._hp + amount * (1 + unit.buff_healUp), unit._allhp);
}

}  // namespace game
