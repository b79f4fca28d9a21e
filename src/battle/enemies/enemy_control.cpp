// What slows, stops or moves an enemy. Only slows, freezes and stuns act yet.
#include <algorithm>

#include "battle/enemies/enemy_ai.h"
#include "engine/scene/pools.h"

namespace game {

namespace {

constexpr float kHold = 0.02f;  ///< exactly this holds it; less stuns it
constexpr float kSlowestClip = 0.3f;

}  // namespace

void EnemyAI::SetSlow(float left, float duration, bool freeze) {
  const bool immune = _defenSlowP >= 2 ? left == 0 : _defenSlowP >= 1;
  if (freezStart || stunStart || left >= 1 || !onField || immune) return;
  const bool stops = !freeze && left <= kHold;
  if (stops && flyStart) return;
  _timerslow = 0;
  _slowtime = duration * (thisIsBoss ? 0.5f : 1);
  _speed = _saveSpeed * left;
  if (stops) {
    if (!slowStart) saveQuaternion = model->localRotation();
    StopMoveAndAtk();
    stunStart = true;
    if (left == 0) {
      animator->setTrigger("Stun");
      stunEffectObject = CreatEffect("EF_debuff_stun", _slowtime, hpPosition);
    } else if (left == kHold) {
      stunEffectObject = CreatEffect("EF_debuff_wang", _slowtime, hitPosition ? hitPosition : object());
    }
  } else {
    animator->speed = freeze ? 0 : std::max(left, kSlowestClip);
  }
  freezStart = freeze;
  slowStart = true;
  RestColor();
}

void EnemyAI::DeBuff_SlowStun() {
  if (!slowStart) return;
  _timerslow += gameClock().delta();
  if (_timerslow < _slowtime) return;
  CheckLianHuanShuangBao();
  freezStart = slowStart = false;
  animator->speed = 1;
  if (!flyStart) {
    if (stunStart) {
      stunStart = false;
      animator->resetAllTriggers();
      model->setLocalRotation(saveQuaternion);
      CheckHaveAtkTarget();
    }
    _speed = _saveSpeed;
  }
  RestColor();
}

void EnemyAI::ClearMoveDeBuff() {
  freezStart = slowStart = stunStart = false;
  if (stunEffectObject && stunEffectObject->isBelow(object())) world().pools().giveBack(stunEffectObject);
  stunEffectObject = nullptr;
  RestColor();
}

/// A slow that wears off.
void EnemyAI::Call_DeBuff_Obtuse(float /*left*/, float /*lengthened*/) {}
/// Held by a zone.
void EnemyAI::Call_Debuff_DoNotMove(float /*duration*/) {}
void EnemyAI::Debuff_DoNotMove() {}
/// Thrown into the air.
void EnemyAI::SetFlying() {}
void EnemyAI::DeBuff_Fly() {}
/// Knocked back to where it came from, then stunned.
void EnemyAI::Call_JituiAtk(const Ref<Object>& /*towards*/, float /*stun*/, float /*distance*/) {}
/// Back to the beginning of its way.
void EnemyAI::Call_DeBuff_ChuanSong() {}
/// Caught in the air.
void EnemyAI::Call_DeBuff_BuSha(float /*duration*/) {}

}  // namespace game
