#include "battle/field/smear_move.h"

#include <glm/geometric.hpp>

namespace game {

BEHAVIOUR(SmearMove) {
  FIELD(_speed);
  FIELD(_deadLife);
}

namespace {

constexpr float kArrived = 0.25f;  ///< squared distance

}  // namespace

void SmearMove::physicsStep() {
  const float passed = gameClock().delta();
  if (_index >= waypoints.size()) {
    _time += passed;
    if (_time >= _deadLife) object().destroy();
    return;
  }
  const Vec3 way = waypoints[_index] - object().position();
  const float length = glm::length(way);
  if (length > 0)
    object().setPosition(object().position() + way * (std::min(passed * _speed, length) / length));
  const Vec3 rest = waypoints[_index] - object().position();
  if (glm::dot(rest, rest) < kArrived) ++_index;
}

}  // namespace game
