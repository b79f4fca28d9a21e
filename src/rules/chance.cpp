/*
 * Two ways to make failures count towards the next try, in whole points or in fractions.
 */
#include "rules/chance.h"

#include "engine/base/numbers.h"
#include "rules/numbers/tank_defence.h"

namespace game {

bool addUpChance(int& heap, float chance, int roll) {
  heap += eng::truncated(chance * 100);
  // With a chance of 0.25 the first try needs a roll of 75, the second 50, and the fourth succeeds
  // at any roll.
  if (heap + roll <= 99) return false;
  heap = 0;
  return true;
}

bool growChance(float& grown, float chance, float random) {
  if (chance <= 0) return false;
  const bool success = chance > random - grown;
  grown = success ? 0 : grown + chance;
  return success;
}

bool growChance(TankDefence& unit, const std::string& effect, float chance, float random) {
  if (chance <= 0) return false;
  const bool success = chance > random - unit.GetPerBaoDi(effect);
  success ? unit.ResetPerBaoDi(effect) : unit.SetPerBaoDi(effect, chance);
  return success;
}

}  // namespace game
