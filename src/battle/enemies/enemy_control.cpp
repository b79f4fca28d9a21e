// What slows or stops an enemy.
#include <algorithm>

#include "battle/enemies/enemy_ai.h"

namespace game {

namespace {

constexpr float kHold = 0.02f;  ///< exactly this holds it; less stuns it
constexpr float kSlowestClip = 0.3f;
constexpr float kHeldByZone = 0.015f;  ///< world units a second

// A slow that wears off
constexpr float kLasts = 4;          ///< seconds for a slow that leaves nothing
constexpr float kStep = 0.6f;        ///< seconds
constexpr float kBack = 0.125f;      ///< share of what it left at first that comes back with each step ...
constexpr float kAlmostOver = 0.8f;  ///< ... up to this share of the speed

}  // namespace

bool EnemyAI::ignoresSlow(float left) const {
  return _defenSlowP >= 2 ? left == 0 : _defenSlowP >= 1;
}

void EnemyAI::SetSlow(float left, float duration, bool freeze) {
  if (freezStart || stunStart || left >= 1 || !onField || ignoresSlow(left)) return;
  const bool stops = !freeze && left <= kHold;
  if (stops && flyStart) return;
  _timerslow = 0;
  _slowtime = borne(duration);
  _speed = _saveSpeed * left;
  if (stops) {
    if (!slowStart) saveQuaternion = model->localRotation();
    StopMoveAndAtk();
    stunStart = true;
    if (_speed <= 0) {
      animator->setTrigger("Stun");
      showMark("EF_debuff_stun", _slowtime, hpPosition);
    } else if (left == kHold) {
      showMark("EF_debuff_wang", _slowtime, hitPosition ? hitPosition : object());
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
  if (slowStart) {
    _speed = _saveSpeed;
    animator->speed = 1;
  }
  if (stunStart) model->setLocalRotation(saveQuaternion);
  freezStart = slowStart = stunStart = false;
  endMark("EF_debuff_stun");
  endMark("EF_debuff_wang");
  RestColor();
}

void EnemyAI::Call_DeBuff_Obtuse(float left, float lengthened) {
  if (onField && !ignoresSlow(left)) start(DeBuff_Obtuse(left, lengthened));
}

Routine EnemyAI::DeBuff_Obtuse(float left, float lengthened) {
  const float duration = borne((1 - left) * kLasts), back = left * kBack;
  SetSlow(left, duration, false);
  showMark("EF_debuff_chihuan", duration, object());
  const auto leave = [this](float share) {
    if (freezStart || stunStart) return;
    _speed = _saveSpeed * share;
    animator->speed = share;
  };
  for (int step = 0; step < int(2 * duration) && left < 1; ++step) {
    co_await seconds((lengthened + 1) * kStep);
    if (left < kAlmostOver) left += back;
    leave(std::min(left, 1.f));
  }
  leave(1);
}

void EnemyAI::Call_Debuff_DoNotMove(float duration) {
  if (freezStart || stunStart || !onField) return;
  notMoveStart = true;
  _timerNotMove = 0;
  _notMove_Duration = duration;
  _speed = kHeldByZone;
}

void EnemyAI::Debuff_DoNotMove() {
  if (!notMoveStart) return;
  _timerNotMove += gameClock().delta();
  if (_timerNotMove < _notMove_Duration) return;
  notMoveStart = false;
  _speed = _saveSpeed;
}

}  // namespace game
