// What an enemy does in every step, and how it moves along its way.
#include <algorithm>
#include <glm/geometric.hpp>

#include "battle/enemies/enemy_ai.h"
#include "battle/field/supply_home.h"
#include "data/battle_layout.h"
#include "data/state/run_state.h"
#include "rules/enemy_in_force.h"

namespace game {

namespace {

constexpr float kAtPoint = 0.4f;  ///< distance at which a point of the way is reached
constexpr float kAtGoal = 0.5f;   ///< and that to which it is pushed
constexpr int kToSupplies = 12;   ///< the point of a loop's way that lies beyond the supply base

}  // namespace

void EnemyAI::frame() {
  HPSliderMoveMe();  // the view can change while the battle stands still
}

void EnemyAI::physicsStep() {
  if (RunState::gamePause || !onField) return;
  if (!HaveStopDeBuff()) Move();
  if (!onField) return;
  engage();
  if (!onField) return;
  if (haveTriggerSkill && !silent) AutoSkill(_triggerTime);
  if (haveHalo && !silent) HaloUpdate();
  DeBuff_SlowStun();
  DeBuff_Fly();
  MoveToPositionUpdate();
  Debuff_DoNotMove();
  HPRecover();
  setClipSpeed();
}

void EnemyAI::setClipSpeed() {
  constexpr float kSlowest = 0.3f;
  const float slowed = stunStart ? 1 : std::max(slowedTo(*this), kSlowest);
  animator->speed = freezStart ? 0 : slowed / (startAttack ? 1 - _upRatetimeP : 1);
}

void EnemyAI::Move() {
  if (stopMove) return;
  if (moveTowards(waypoints.at(std::size_t(_index)), speedOf(*this) * gameClock().delta()) >= kAtPoint)
    return;
  if (++_index == int(waypoints.size())) {
    if (RunState::battleMode != kEndlessLoop) return DeadInHome();
    object().setPosition(waypoints.front());  // out of the first gate again
    _index = 1;
  }
  if (_index == kToSupplies && SupplyHome::me) SupplyHome::me->SetDamage(1, false);
  turnToWay();
}

void EnemyAI::turnToWay() {
  if (_index < int(waypoints.size())) LookAtTarget(waypoints[std::size_t(_index)]);
}

void EnemyAI::ToMove() {
  if (!alive()) return;
  ResetGetPont();
  stopMove = logdisAtkPlaceTank = startAttack = startToEnmPoint = false;
  searchTank = true;
  _timer = _ratetime;
  turnToWay();
  animator->resetAllTriggers();
  animator->setTrigger("Run");
}

void EnemyAI::StopMoveAndAtk() {
  stopMove = true;
  startAttack = false;
  animator->resetAllTriggers();
}

void EnemyAI::CheckHaveAtkTarget() {
  if (!alive()) return animator->setTrigger("Dead");
  castStart = false;                                          // whatever interrupted it ended its skill
  if (stunStart || flyStart || moveForce || rearsUp) return;  // their end asks again
  if (CheckEnemyListError()) {
    stopMove = false;
    return animator->setTrigger("Run");
  }
  if (searchTank) return animator->setTrigger("Run");  // still on its way up to the unit
  startAttack = true;
  animator->setTrigger("Idle");
}

void EnemyAI::MoveToPosition(const Vec3& goal, float atMost, float speed) {
  if (moveForce) return;
  moveForce = true;
  gotoPosition = goal;
  moveForceMaxTime = atMost;
  _forceMoveSpeed = speed;
}

void EnemyAI::MoveToPositionUpdate() {
  if (!moveForce) return;
  StopMoveAndAtk();
  const float left = moveTowards(gotoPosition, _forceMoveSpeed * gameClock().delta());
  moveForceTime += gameClock().delta();
  if (left >= kAtGoal && moveForceTime <= moveForceMaxTime) return;
  moveForce = false;
  moveForceTime = 0;
  CheckHaveAtkTarget();
}

void EnemyAI::ClearMyAction(bool clearDebuffs) {
  ResetGetPont();
  listTank.clear();
  if (clearDebuffs) ClearMoveDeBuff();
  StopMoveAndAtk();
  CheckHaveAtkTarget();
}

}  // namespace game
