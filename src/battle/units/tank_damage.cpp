// How a unit is hurt and healed.
#include <algorithm>

#include "battle/field/map_cube.h"
#include "battle/units/tank_ai.h"
#include "engine/base/random.h"

namespace game {

namespace {

constexpr float kNoBlock = 100;  ///< hits of this rate are not halved by a block

}  // namespace

void TankAI::SetDamage(float damage, bool heal, float hitRate, bool frmTankDmg) {
  if (!alive()) return;
  if (heal) {
    _hp = std::min(_hp + damage * (1 + buff_healUp), _allhp);
  } else {
    if (frmTankDmg || rollWithPity("hitWudi", buff_hitWudi_Per) || wuDi || Dodge(hitRate)) return;
    if (Block() && hitRate < kNoBlock) damage *= 0.5f - _devBuff_JieJingBD;
    damage = Shield(damage);
    _offsetDefen = std::min(_offsetDefen, 0.8f);
    _hp -= damage * (1 - std::max(_offsetDefen, 0.f));
  }
  if (!alive()) myMapCube->DestroyTank();
}

bool TankAI::Dodge(float hitRate) {
  const int points = int((_dodge + _upDodgeP - hitRate) * 100);
  const bool dodged = _heapDodgeInt + points + chance().whole(1, 100) > 99;
  _heapDodgeInt = dodged ? 0 : _heapDodgeInt + points;
  return dodged;
}

bool TankAI::Block() {
  return rollWithPity("Block", _block + _upBlockP);
}

float TankAI::Shield(float damage) {
  const float taken = std::min(damage, use_shieldAll_Value);
  use_shieldAll_Value -= taken;
  return damage - taken;
}

bool TankAI::rollWithPity(const std::string& effect, float share) {
  if (share <= 0) return false;
  float& pity = dic_perBaoDi[effect];
  const bool succeeds = share > chance().unit() - pity;
  pity = succeeds ? 0 : pity + share;
  return succeeds;
}

}  // namespace game
