// What slows or stops an enemy.
#include <algorithm>
#include <utility>

#include "battle/enemies/enemy_ai.h"

namespace game {

namespace {

// Keeps two kinds of hindrance apart: stops, which are freezes and stuns sharing one timer, and a
// single slow held in slowInForce. SetSlow picks the kind, DeBuff_SlowStun counts both down, and
// ClearMoveDeBuff ends them early. A stop discards the slow in force, and a stopped enemy takes no
// further slow or stop. The ban on moving has its own flag and timer.
constexpr float kHold = 0.02f;  ///< exactly this holds it; less stuns it

constexpr const char* kStopMarks[] = {"EF_debuff_stun", "EF_debuff_wang"};
constexpr const char* kSlowMark = "EF_debuff_jiansu";
constexpr const char* kWearingMark = "EF_debuff_chihuan";

// A slow that wears off
constexpr float kLasts = 4;    ///< seconds for a slow that leaves nothing
constexpr float kStep = 0.6f;  ///< seconds

/// What a slow leaves of the speed of somebody who resists a part of it.
float resisted(float left, float resistance) {
  // Resistance scales the part that is lost: 0.4 left against a resistance of 0.5 becomes 1 - 0.6
  // * 0.5 = 0.7.
  return resistance < 1 ? 1 - (1 - left) * (1 - resistance) : left;
}

}  // namespace

bool EnemyAI::ignoresSlow(float left) const {
  // From 1 up to 2 every slow is ignored. From 2 on only a complete stop is, and resisted then
  // passes the other slows on at full strength.
  return _defenSlowP >= 2 ? left == 0 : _defenSlowP >= 1;
}

void EnemyAI::SetSlow(float slowPersent, float slowTime, bool freez) {
  if (isStopped() || slowPersent >= 1 || !onField || ignoresSlow(slowPersent)) return;
  const bool stuns = !freez && slowPersent <= kHold;
  if (stuns && flyStart) return;
  slowTime = borne(slowTime);
  if (!freez && !stuns) return slow({resisted(slowPersent, _defenSlowP), slowTime}, kSlowMark);
  _timerslow = 0;
  _slowtime = slowTime;
  _slowLeft = slowPersent;
  (freez ? freezStart : stunStart) = true;
  slowInForce.reset();
  if (stuns) {
    // Kept so that the end of the stun, or ClearMoveDeBuff, can turn the model back to where it
    // faced.
    saveQuaternion = model->localRotation();
    StopMoveAndAtk();
    if (slowPersent * _speed <= 0) {
      animator->setTrigger("Stun");
      showMark("EF_debuff_stun", _slowtime, hpPosition);
    } else if (slowPersent == kHold) {
      showMark("EF_debuff_wang", _slowtime, hitPosition ? hitPosition : object());
    }
  }
  RestColor();
}

void EnemyAI::slow(const Slow& now, const char* mark) {
  // The newest slow wins even if it is weaker. Either mark may be showing from the last one, so
  // both are ended.
  slowInForce = now;
  endMark(kSlowMark);
  endMark(kWearingMark);
  showMark(mark, now.slowTime, object());
  RestColor();
}

void EnemyAI::DeBuff_SlowStun() {
  if (slowInForce) {
    slowInForce->passed += gameClock().delta();
    if (slowInForce->passed >= slowInForce->slowTime) {
      slowInForce.reset();
      RestColor();
    }
  }
  if (!isStopped()) return;
  _timerslow += gameClock().delta();
  if (_timerslow < _slowtime) return;
  // Called while the flags are still up, so it can see which stop is ending.
  CheckLianHuanShuangBao();
  freezStart = false;
  if (std::exchange(stunStart, false)) {
    animator->resetAllTriggers();
    model->setLocalRotation(saveQuaternion);
    CheckHaveAtkTarget();
  }
  RestColor();
}

// Call_DeBuff_BuSha relies on this before its own SetSlow, which would be refused while a stop is
// in force.
void EnemyAI::ClearMoveDeBuff() {
  if (stunStart) model->setLocalRotation(saveQuaternion);
  freezStart = stunStart = false;
  slowInForce.reset();
  for (const char* const mark : kStopMarks) endMark(mark);
  endMark(kSlowMark);
  endMark(kWearingMark);
  RestColor();
}

void EnemyAI::Call_DeBuff_Obtuse(float left, float lengthened) {
  if (isStopped() || left >= 1 || !onField || ignoresSlow(left)) return;
  // Stronger slows last longer: with 0.5 left and lengthened at 0.5, and leaving borne aside, 0.5
  // * 4 * 1.5 gives 3 seconds. The step is stretched by the same factor, so the number of steps
  // stays the same.
  const float duration = borne(borne((1 - left) * kLasts)) * (1 + lengthened);
  slow({.slowPersent = resisted(left, _defenSlowP), .slowTime = duration, .step = kStep * (1 + lengthened)},
       kWearingMark);
}

void EnemyAI::Call_Debuff_DoNotMove(float duration) {
  if (isStopped() || !onField) return;
  notMoveStart = true;
  _timerNotMove = 0;
  _notMove_Duration = duration;
}

void EnemyAI::Debuff_DoNotMove() {
  if (!notMoveStart) return;
  _timerNotMove += gameClock().delta();
  if (_timerNotMove < _notMove_Duration) return;
  notMoveStart = false;
}

}  // namespace game
