/*
 * Settles a hit: the first three functions decide by chance, the others work out the damage that
 * is left. afterShield also uses up the shield, so it may run just once for each hit.
 */
#include "rules/protection.h"

#include <algorithm>

#include "rules/chance.h"
#include "rules/numbers/unit_numbers.h"

namespace game {

bool ignoresHit(UnitNumbers& unit, float random) {
  return growChance(unit, "hitWudi", unit.buff_hitWudi_Per, random);
}

bool dodgesHit(UnitNumbers& unit, float hitRate, int roll) {
  return addUpChance(unit._heapDodgeInt, unit._dodge + unit._upDodgeP - hitRate, roll);
}

bool blocksHit(UnitNumbers& unit, float random) {
  return growChance(unit, "Block", unit._block + unit._upBlockP, random);
}

float afterBlock(const UnitNumbers& unit, float damage, float hitRate) {
  constexpr float kUnstoppable = 100;
  return hitRate >= kUnstoppable ? damage : damage * (0.5f - unit._devBuff_JieJingBD);
}

// A shield of 30 falls to 0 under 50 damage and lets 20 through.
float afterShield(UnitNumbers& unit, float damage) {
  const float taken = std::min(damage, unit.use_shieldAll_Value);
  unit.use_shieldAll_Value -= taken;
  return damage - taken;
}

// A negative share counts as 0.
float afterOffset(const UnitNumbers& unit, float damage) {
  return damage * (1 - std::clamp(unit._offsetDefen, 0.f, 0.8f));
}

}  // namespace game
