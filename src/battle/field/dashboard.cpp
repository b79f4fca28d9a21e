/*
 * Sums up what units do in a battle, in static tallies keyed by chKey. They outlive the Dashboard
 * object, so reset has to empty them before the next battle.
 */
#include "battle/field/dashboard.h"

#include "battle/field/map_cube.h"
#include "battle/units/tank_ai.h"

namespace game {

namespace {

// The unit is tested first because the other conditions read through it. Units with the same chKey
// share one sum.
void add(OrderedMap<std::string, int>& tally, const Ref<TankAI>& unit, int amount) {
  if (unit && !unit->iAmSumon && !unit->myMapCube->iAmEbase) tally[unit->chKey] += amount;
}

}  // namespace

void Dashboard::reset() {
  for (auto* tally : {&dicStatData_chKey_Damage, &dicStatData_chKey_Bear, &dicStatData_chKey_Heal,
                      &dicStatData_chKey_Kills}) {
    tally->clear();
  }
}

void Dashboard::SaveStatData_Damage(const Ref<TankAI>& unit, int _damage) {
  add(dicStatData_chKey_Damage, unit, _damage);
}

void Dashboard::SaveStatData_Bear(const Ref<TankAI>& unit, int _damage) {
  add(dicStatData_chKey_Bear, unit, _damage);
}

void Dashboard::SaveStatData_Heal(const Ref<TankAI>& unit, int _heal) {
  add(dicStatData_chKey_Heal, unit, _heal);
}

void Dashboard::SaveStatData_Kill(const Ref<TankAI>& unit) {
  add(dicStatData_chKey_Kills, unit, 1);
}

}  // namespace game
