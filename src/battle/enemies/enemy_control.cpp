// What slows or stops an enemy.
#include <algorithm>
#include <utility>

#include "battle/enemies/enemy_ai.h"

namespace game {

namespace {

constexpr float kHold = 0.02f;  ///< exactly this holds it; less stuns it

constexpr const char* kSlowMarks[] = {"EF_debuff_stun", "EF_debuff_wang", "EF_debuff_bing",
                                      "EF_debuff_jiansu"};

// A slow that wears off
constexpr float kLasts = 4;    ///< seconds for a slow that leaves nothing
constexpr float kStep = 0.6f;  ///< seconds

/// What a slow leaves of the speed of somebody who resists a part of it.
float resisted(float left, float resistance) {
  return resistance < 1 ? 1 - (1 - left) * (1 - resistance) : left;
}

}  // namespace

bool EnemyAI::ignoresSlow(float left) const {
  return _defenSlowP >= 2 ? left == 0 : _defenSlowP >= 1;
}

void EnemyAI::SetSlow(float left, float duration, bool freeze) {
  if (freezStart || stunStart || left >= 1 || !onField || ignoresSlow(left)) return;
  const bool stops = !freeze && left <= kHold;
  if (stops && flyStart) return;
  duration = borne(duration);
  if (!stops && !freeze) left = resisted(left, _defenSlowP);
  if (slowStart && left >= _slowLeft) {  // a weaker one changes nothing, and an equal one only lasts longer
    if (left > _slowLeft || duration <= _slowtime - _timerslow) return;
  }
  _timerslow = 0;
  _slowtime = duration;
  _slowLeft = left;
  for (const char* const mark : kSlowMarks) endMark(mark);
  if (stops) {
    if (!slowStart) saveQuaternion = model->localRotation();
    StopMoveAndAtk();
    stunStart = true;
    if (left * _speed <= 0) {
      animator->setTrigger("Stun");
      showMark("EF_debuff_stun", _slowtime, hpPosition);
    } else if (left == kHold) {
      showMark("EF_debuff_wang", _slowtime, hitPosition ? hitPosition : object());
    }
  } else {
    showMark(freeze ? "EF_debuff_bing" : "EF_debuff_jiansu", _slowtime, object());
  }
  freezStart = freeze;
  slowStart = true;
  RestColor();
}

void EnemyAI::DeBuff_SlowStun() {
  if (!wearingSlows.empty()) {
    for (WearingSlow& slow : wearingSlows) slow.passed += gameClock().delta();
    std::erase_if(wearingSlows, [](const WearingSlow& slow) { return slow.passed >= slow.end; });
    if (wearingSlows.empty()) RestColor();
  }
  if (!slowStart) return;
  _timerslow += gameClock().delta();
  if (_timerslow < _slowtime) return;
  CheckLianHuanShuangBao();
  freezStart = slowStart = false;
  if (std::exchange(stunStart, false)) {
    animator->resetAllTriggers();
    model->setLocalRotation(saveQuaternion);
    CheckHaveAtkTarget();
  }
  RestColor();
}

void EnemyAI::ClearMoveDeBuff() {
  if (stunStart) model->setLocalRotation(saveQuaternion);
  freezStart = slowStart = stunStart = false;
  wearingSlows.clear();
  for (const char* const mark : kSlowMarks) endMark(mark);
  endMark("EF_debuff_chihuan");
  RestColor();
}

void EnemyAI::Call_DeBuff_Obtuse(float left, float lengthened) {
  if (freezStart || stunStart || left >= 1 || !onField || ignoresSlow(left)) return;
  const float duration = borne(borne((1 - left) * kLasts)) * (1 + lengthened);
  wearingSlows.push_back(
      {.left = resisted(left, _defenSlowP), .step = kStep * (1 + lengthened), .end = duration});
  showMark("EF_debuff_chihuan", duration, object());
  RestColor();
}

void EnemyAI::Call_Debuff_DoNotMove(float duration) {
  if (freezStart || stunStart || !onField) return;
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
