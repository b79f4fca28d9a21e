// How an enemy walks, is held by units, and goes up to them.
#include <glm/geometric.hpp>

#include "battle/enemies/enemy_ai.h"
#include "battle/units/tank_ai.h"
#include "data/save_manager.h"
#include "engine/physics/physics.h"

namespace game {

namespace {

constexpr float kAtPoint = 0.4f;       ///< distance at which a point of the way is reached
constexpr float kToUnitSpeed = 1.35f;  ///< how much faster it goes up to a unit
constexpr float kAtPlace = 0.32f;      ///< distance at which its place beside the unit is reached
const Vec3 kOutOfReach{5000, 0, 0};

}  // namespace

void EnemyAI::physicsStep() {
  if (SaveManager::gamePause || !onField) return;
  if (!HaveStopDeBuff()) Move();
  if (!onField) return;
  lookForUnits();
  if (startToEnmPoint && !listTank.empty() && listTank.front() && MoveToTraget(*listTank.front())) {
    searchTank = startToEnmPoint = false;
    startAttack = true;
  }
  if (!listTank.empty() && startAttack) {
    stopMove = true;
    RateTimeToAttack();
  }
  HPSliderMoveMe();
}

void EnemyAI::lookForUnits() {
  if (!listTank.empty() && !listTank.front()) listTank.clear();  // removed from the field
  if (listTank.empty()) {
    if (stopMove && !HaveStopDeBuff()) ToMove();
    if (runMode == RunMode::LongGround) LongMonsterCheckRangeAndAtk();
    return;
  }
  if (!searchTank) return;
  const TankAI& unit = *listTank.front();
  if (runMode == RunMode::LongGround && !unit.PlaceInGround()) {
    startAttack = logdisAtkPlaceTank = true;
    searchTank = false;
  } else if (InMyDir(unit, _range)) {
    startToEnmPoint = stopMove = true;
  } else if (!startToEnmPoint) {
    listTank.clear();
  }
}

void EnemyAI::Move() {
  if (stopMove) return;
  const Vec3& next = waypoints.at(std::size_t(_index));
  if (moveTowards(next, _speed * gameClock().delta()) >= kAtPoint) return;
  if (++_index == int(waypoints.size())) return DeadInHome();
  LookAtTarget(waypoints[std::size_t(_index)]);
}

void EnemyAI::ToMove() {
  if (_speed <= 0) _speed = _saveSpeed;
  stopMove = logdisAtkPlaceTank = startAttack = startToEnmPoint = false;
  searchTank = true;
  _timer = _ratetime;
  LookAtTarget(waypoints.at(std::size_t(_index)));
  animator->resetAllTriggers();
  animator->setTrigger("Run");
}

void EnemyAI::StopMoveAndAtk() {
  stopMove = true;
  startAttack = false;
  animator->resetAllTriggers();
}

void EnemyAI::LongMonsterCheckRangeAndAtk() {
  _timSerch += gameClock().delta();
  if (_timSerch <= _ratetime / 2) return;
  _timSerch = 0;
  for (const auto& body :
       world().physics().overlapSphere(object().position(), _range, layerBit(kUnitLayer))) {
    const Ref<TankAI> unit = body->object().get<TankAI>();
    if (!unit || unit->sneak || unit->attackMeCountIsMax || unit->PlaceInGround()) continue;
    if (unit->AttackMeCount() <= 2) listTank.push_back(unit);
    return;
  }
}

bool EnemyAI::MoveToTraget(const TankAI& unit) {
  if (startAttack || HaveStopDeBuff()) return false;
  const Vec3 here = object().position();
  Ref<Object> place;
  for (int i = 0; i < unit.enemyPoint->childCount(); ++i) {
    const Ref<Object> other = unit.enemyPoint->child(i);
    if (!place || glm::distance(here, other->position()) < glm::distance(here, place->position())) {
      place = other;
    }
  }
  LookAtTarget(unit.object().position());
  if (moveTowards(place->position(), _speed * kToUnitSpeed * gameClock().delta()) >= kAtPlace) return false;
  ResetGetPont();
  enmyPointTsSave = place;
  enmyPointVector3Save = place->localPosition();
  place->setLocalPosition(kOutOfReach);
  return true;
}

void EnemyAI::ResetGetPont() {
  if (enmyPointTsSave) enmyPointTsSave->setLocalPosition(enmyPointVector3Save);
  enmyPointTsSave = nullptr;
}

}  // namespace game
