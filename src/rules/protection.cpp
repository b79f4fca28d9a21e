#include "rules/protection.h"

#include <algorithm>

#include "rules/chance.h"

namespace game {

bool ignoresHit(UnitNumbers& unit, float random) {
  return growChance(unit.dic_perBaoDi, "hitWudi", unit.buff_hitWudi_Per, random);
}

bool dodgesHit(UnitNumbers& unit, float hitRate, int roll) {
  return addUpChance(unit._heapDodgeInt, unit._dodge + unit._upDodgeP - hitRate, roll);
}

bool blocksHit(UnitNumbers& unit, float random) {
  return growChance(unit.dic_perBaoDi, "Block", unit._block + unit._upBlockP, random);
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

}  // namespace game
