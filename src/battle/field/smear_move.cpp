/*
 * Moves its object through the waypoints in order, then waits _deadLife seconds and destroys it;
 * with no waypoints that wait begins at once.
 */
#include "battle/field/smear_move.h"

#include <glm/geometric.hpp>

namespace game {

BEHAVIOUR(SmearMove) {
  FIELD(_speed);
  FIELD(_deadLife);
}

namespace {

constexpr float _disMin = 0.25f;  ///< squared distance

}  // namespace

void SmearMove::physicsStep() {
  _index < waypoints.size() ? Move() : DelayDestroy();
}

void SmearMove::DelayDestroy() {
  _time += gameClock().delta();
  if (_time >= _deadLife) object().destroy();
}

void SmearMove::Move() {
  const Vec3 way = waypoints[_index] - object().position();
  // Never longer than the way left, so a point is not overshot.
  const float length = glm::length(way), step = std::min(gameClock().delta() * _speed, length);
  if (length > 0) object().setPosition(object().position() + way * (step / length));
  const Vec3 rest = waypoints[_index] - object().position();
  // Squared, so 0.25 means within half a unit.
  if (glm::dot(rest, rest) < _disMin) ++_index;
}

}  // namespace game
