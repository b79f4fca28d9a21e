// What moves an enemy against its will.
#include "battle/enemies/enemy_ai.h"
#include "battle/enemies/routes.h"
#include "engine/anim/tween.h"

namespace game {

namespace {

constexpr float kHeight = 2.2f;   ///< of a throw
constexpr float kRises = 0.25f;   ///< seconds; the fall takes as long
constexpr float kPushed = 0.2f;   ///< seconds of a knock
constexpr float kPushSpeed = 8;   ///< for each unit of its distance
constexpr float kCaught = 0.02f;  ///< speed that is left: it is held

}  // namespace

void EnemyAI::SetFlying() {
  if (!onField || thisIsBoss || flyStart || freezStart || stunStart) return;
  StopMoveAndAtk();
  animator->setTrigger("Stun");
  tweenLocalPosition(*model, model->localPosition() + Vec3(0, kHeight, 0), kRises, Ease::Out);
  flyStart = true;
}

void EnemyAI::DeBuff_Fly() {
  if (!flyStart) return;
  _timefly += gameClock().delta();
  if (_timefly > kRises && !flyMoveStart) {
    flyMoveStart = true;
    fall();
  } else if (_timefly > 2 * kRises) {
    flyStart = flyMoveStart = false;
    _timefly = 0;
    CheckHaveAtkTarget();
  }
}

void EnemyAI::fall() {
  const Vec3 here = model->localPosition();
  tweenLocalPosition(*model, {here.x, 0, here.z}, kRises, Ease::In);
}

void EnemyAI::Call_JituiAtk(const Ref<Object>& towards, float stun, float distance) {
  if (!onField) return;
  LookAtTarget(towards->position());
  ClearMyAction(false);
  const Vec3 lair = Ways::to(iAmEbase).monsterCreatPoint;
  MoveToPosition({lair.x, 0, lair.z}, kPushed, distance * kPushSpeed);
  if (stun > 0) DelayStun(kPushed, stun);
}

void EnemyAI::DelayStun(float delay, float duration) {
  later(delay, [this, duration] { SetSlow(0, duration, false); });
}

void EnemyAI::Call_DeBuff_ChuanSong() {
  if (!onField) return;
  _index = 0;
  if (!waypoints.empty()) object().setPosition(waypoints.front());
  ClearMyAction(true);
}

void EnemyAI::Call_DeBuff_BuSha(float duration) {
  if (!onField) return;
  ClearMoveDeBuff();
  SetSlow(kCaught, borne(duration), false);
}

}  // namespace game
