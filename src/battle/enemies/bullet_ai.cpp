// How projectiles fly.
#include "battle/enemies/bullet_ai.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "battle/enemies/enemy_ai.h"
#include "battle/units/tank_ai.h"
#include "engine/base/random.h"

namespace game {

BEHAVIOUR(BulletAI) {
  FIELD(hitEffectName);
  FIELD(hitEffect).optional();
  FIELD(_hitLife);
  FIELD(_trailLife);
  FIELD(_speed);
  FIELD(_thorwSpeed);
  FIELD(pingpongSpeed);
  FIELD(fixY);
  FIELD(_boomRange);
}

namespace {

constexpr float kHits = 1;         ///< distance at which a straight shot hits
constexpr float kSticks = 0.67f;   ///< the same for a charge
constexpr float kLands = 0.1f;     ///< and for a thrown one
constexpr float kGround = 0.2f;    ///< height at which that one explodes wherever it is ...
constexpr float kInTheAir = 0.5f;  ///< ... once it has been as high as this
constexpr float kClimb = 45;       ///< degrees at which it leaves
constexpr float kFuse = 6;         ///< seconds until a charge that stuck explodes
constexpr float kCannonSpeed = 35;

// Where a charge clings to an enemy, from its middle
constexpr float kBody = 0.8f, kHigher = 0.7f;

}  // namespace

void BulletAI::SetTarget(const Ref<Fighter>& aim, const Ref<Fighter>& shooter) {
  target = aim;
  tankAI = shooter->object().get<TankAI>();
  frmEnemy = !tankAI;
  _allDamage = _damageGo_normal + _damageGo_dianCi + _damageGo_reNeng;
  ResetMe();
}

void BulletAI::ResetMe() {
  savetargetPos = target->object().position();
  hitPositon = aimedAt();
  distanceToTarget = glm::distance(object().position(), savetargetPos);
  object().lookAt(hitPositon);
  if (_getNewSpeed > 0) _speed = _getNewSpeed;
  if (!tankAI) return;
  const Job job = tankAI->myjob;
  if (moveID == Straight && (job == Job::teBing || job == Job::teHuo)) _speed = kCannonSpeed;
  if (atkID == Explosion) _boomRange = job == Job::sheQiang ? 3.5f : tankAI->_myLine == 1 ? 4.5f : 3.8f;
}

Vec3 BulletAI::aimedAt() const {
  const Ref<EnemyAI> enemy = target->object().get<EnemyAI>();
  return fixY + (enemy && enemy->hitPosition ? *enemy->hitPosition : target->object()).position();
}

void BulletAI::physicsStep() {
  if (actionOver) return;
  if (!target || !target->NoOnBoxCollider()) {
    actionOver = true;
    // A charge on its way or in place still shows where it ends.
    return moveID == Sticky ? end() : object().destroy();
  }
  if (moveID == Thrown ? ThrowShoot() : moveID == Sticky ? stick() : Translate()) Atk();
}

bool BulletAI::Translate() {
  if (tankAI && target == Ref<Fighter>(*tankAI)) {  // the unit helps itself
    hitEffect = nullptr;
    return true;
  }
  const Vec3 way = hitPositon - object().position();
  const float distance = glm::length(way);
  IFHunterGetDir(distance * distance);
  const float step = std::min(_speed * (1 + buff_Bullet_SpeedUp) * gameClock().delta(), distance);
  if (distance > 0) object().setPosition(object().position() + way * (step / distance));
  return distance - step < (moveID == Sticky ? kSticks : kHits);
}

void BulletAI::IFHunterGetDir(float dir) {
  if (huntHalo && saveDir == 0) saveDir = dir;
}

bool BulletAI::ThrowShoot() {
  const float left = glm::distance(object().position(), savetargetPos);
  object().lookAt(savetargetPos);
  const float climb = kClimb * std::min(1.f, left / distanceToTarget);
  object().setRotation(object().rotation() * rotationBy({-climb, 0, 0}));
  const float step = 1.5f * std::min(_thorwSpeed * gameClock().delta(), left);
  object().setPosition(object().position() + object().forward() * step);
  if (left < kLands) return true;

  const float height = object().position().y;
  const bool flies = height >= kInTheAir || height < _savethorwY;
  _savethorwY = height;
  return !flies || height < kGround;
}

bool BulletAI::stick() {
  if (setMoveParentOver) {
    _moveID3time += gameClock().delta();
    return _moveID3time > kFuse;
  }
  setMoveParentOver = Translate();
  if (setMoveParentOver) clingTo(*target);
  return false;
}

void BulletAI::clingTo(const Fighter& carrier) {
  object().setParent(carrier.model);
  if (const Ref<Object> streak = object().child("streak")) streak->setActive(false);
  if (!tankAI) return;
  object().setPosition(aimedAt() + Vec3(0, kHigher * chance().unit(), 0));  // one beside the other
  object().lookAt(tankAI->object().position());
  object().setPosition(object().position() + object().forward() * kBody * carrier.markScale);
}

}  // namespace game
