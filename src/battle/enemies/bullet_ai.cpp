// How projectiles fly.
#include "battle/enemies/bullet_ai.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "battle/enemies/enemy_ai.h"
#include "battle/units/tank_ai.h"

namespace game {

BEHAVIOUR(BulletAI) {
  FIELD(hitEffectName);
  FIELD(hitEffect).optional();
  FIELD(_hitLife);
  FIELD(_trailLife);
  FIELD(_speed);
  FIELD(_thorwSpeed);
  FIELD(fixY);
  FIELD(_boomRange);
}

namespace {

constexpr float kHits = 1;      ///< distance at which a straight shot hits
constexpr float kLands = 0.1f;  ///< the same for a thrown one
constexpr float kClimb = 45;    ///< degrees at which that one leaves
constexpr float kFuse = 6;      ///< seconds until a charge that stuck explodes
constexpr float kCannonSpeed = 35;

}  // namespace

void BulletAI::SetTarget(const Ref<Fighter>& target, const Ref<Fighter>& shooter) {
  target_ = target;
  whoAtk_ = shooter;
  tankAI = shooter->object().get<TankAI>();
  savetargetPos = target->object().position();
  const Ref<EnemyAI> enemy = target->object().get<EnemyAI>();
  hitPositon = (enemy && enemy->hitPosition ? enemy->hitPosition->position() : savetargetPos) + fixY;
  distanceToTarget = glm::distance(object().position(), savetargetPos);
  if (_getNewSpeed > 0) _speed = _getNewSpeed;
  if (!tankAI) return;
  const Job job = tankAI->receivedTankData.job;
  if (moveID == Straight && (job == Job::teBing || job == Job::teHuo)) _speed = kCannonSpeed;
  if (atkID == Explosion) _boomRange = job == Job::sheQiang ? 3.5f : tankAI->_myLine == 1 ? 4.5f : 3.8f;
}

void BulletAI::physicsStep() {
  if (actionOver) return;
  if (!target_ || !target_->body()) return object().destroy();
  if (moveID == Thrown ? flyInArc() : moveID == Sticky ? stick() : flyStraight()) Atk();
}

bool BulletAI::flyStraight() {
  const float step = _speed * (1 + buff_Bullet_SpeedUp) * gameClock().delta();
  const Vec3 here = object().position();
  const float left = glm::distance(here, hitPositon);
  object().lookAt(hitPositon);
  object().setPosition(here + (hitPositon - here) * std::min(step / std::max(left, step), 1.f));
  return left - step < kHits;
}

bool BulletAI::flyInArc() {
  const float left = glm::distance(object().position(), savetargetPos);
  object().lookAt(savetargetPos);
  const float climb = kClimb * std::min(1.f, left / distanceToTarget);
  object().setRotation(object().rotation() * rotationBy({-climb, 0, 0}));
  const float step = std::min(1.5f * _thorwSpeed * gameClock().delta(), left);
  object().setPosition(object().position() + object().forward() * step);
  return left < kLands || object().position().y < savetargetPos.y;
}

bool BulletAI::stick() {
  if (!stuck_) {
    stuck_ = flyStraight();
    if (stuck_) object().setParent(target_->model);
    return false;
  }
  _moveID3time += gameClock().delta();
  return _moveID3time > kFuse;
}

}  // namespace game
