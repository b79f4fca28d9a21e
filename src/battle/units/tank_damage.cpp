// How a unit is hurt and healed.
#include <algorithm>

#include "battle/field/map_cube.h"
#include "battle/units/tank_ai.h"
#include "engine/base/random.h"
#include "rules/protection.h"

namespace game {

void TankAI::SetDamage(float damage, bool heal, float hitRate, bool frmTankDmg) {
  if (!alive()) return;
  if (heal) {
    _hp = std::min(_hp + damage * (1 + buff_healUp), _allhp);
  } else {
    if (frmTankDmg || ignoresHit(*this, chance().unit()) || wuDi || Dodge(hitRate)) return;
    if (Block()) damage = afterBlock(*this, damage, hitRate);
    damage = Shield(damage);
    _hp -= afterOffset(*this, damage);
  }
  if (!alive()) myMapCube->DestroyTank();
}

bool TankAI::Dodge(float hitRate) {
  return dodgesHit(*this, hitRate, chance().whole(1, 100));
}

bool TankAI::Block() {
  return blocksHit(*this, chance().unit());
}

float TankAI::Shield(float damage) {
  return afterShield(*this, damage);
}

}  // namespace game
