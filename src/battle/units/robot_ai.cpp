/*
 * Walks a robot along a route of points until its mine is gone or the route is used up. The start
 * takes a route and the index at which to join it, and each physics step then moves towards that
 * point and counts the index down, so point 0 is the last one. A negative index means that the end
 * is reached.
 */
#include "battle/units/robot_ai.h"

#include <glm/geometric.hpp>

#include "battle/enemies/mine.h"
#include "battle/enemies/road.h"
#include "battle/enemies/routes.h"
#include "battle/field/game_manager.h"
#include "engine/anim/animator.h"
#include "engine/base/random.h"

namespace game {

BEHAVIOUR(RobotAI) {
  FIELD(model);
  FIELD(myMine);
}

namespace {

constexpr float kArrives = 0.2f;
constexpr float kWaits = 5;  ///< seconds at the end of the way
constexpr float kFalls = 2;  ///< seconds

/// One on which enemies are, if there are any.
const Route& GetRouteHaveEnemy(bool opponents) {
  if (opponents) return GetWaypointManager_EBase::me->GetRandomWay();
  const auto& enemies = GameManager::dic_enmInsID_routeID;
  if (enemies.empty()) return GetWaypointManager::me->GetRandomWay();
  // The draw is over enemies, not routes, so a crowded route comes up more often: with three of
  // four enemies on one route, it is taken three times in four.
  return GetWaypointManager::me->GetOne((enemies.begin() + chance().whole(0, int(enemies.size())))->second);
}

}  // namespace

void RobotAI::started() {
  GetMyRangePoint();
}

void RobotAI::GetMyRangePoint() {
  waypoints = GetRouteHaveEnemy(iAmEbase);
  _index = joinRoute(waypoints, object().position());
}

void RobotAI::physicsStep() {
  if (stopMove) return;
  if (!myMine) return Dead();
  if (_index < 0) {
    _time += gameClock().delta();
    if (_time > kWaits) object().destroy();
    return;
  }
  Move();
}

void RobotAI::Move() {
  const Vec3 goal = waypoints.at(std::size_t(_index));
  const Vec3 way = goal - object().position();
  const float distance = glm::length(way), step = _speed * gameClock().delta();
  // The goal was copied above, so this step still heads for the old point. At speed 6 and a step
  // of 0.02 s, the robot moves 0.12 and the index drops within 0.32 of the point.
  if (distance - step < kArrives) --_index;
  // Also catches a distance of zero, which the division below could not take.
  if (distance <= step) return object().setPosition(goal);
  object().setPosition(object().position() + way * (step / distance));
  object().lookAt({goal.x, object().position().y, goal.z});
}

void RobotAI::Dead() {
  // Stops later physics steps from setting the trigger and the delayed removal again.
  stopMove = true;
  model->get<Animator>()->setTrigger("Dead");
  object().destroyAfter(kFalls);
}

}  // namespace game
