/*
 * Walks an object along its route by the game clock; the start, each arrival and the last hit go
 * through goTo, which sets it on a point and picks the next.
 */
#include "proving/walker.h"

#include <glm/geometric.hpp>

namespace game {

BEHAVIOUR(Walker) {
  FIELD(route).optional();
  FIELD(speed);
  FIELD(from);
  FIELD(strength);
}

void Walker::started() {
  goTo(from);
}

void Walker::frame() {
  const Vec3 target = route->child(next_)->position();
  const Vec3 way = target - object().position();
  const float step = speed * gameClock().delta();
  // A step that would overshoot ends on the point.
  if (glm::length(way) <= step) return goTo(next_);
  object().setPosition(object().position() + glm::normalize(way) * step);
  object().lookAt(target);
}

void Walker::takeHit() {
  if (++hits_ < strength) return;
  hits_ = 0;
  goTo(0);
}

void Walker::goTo(int point) {
  object().setPosition(route->child(point)->position());
  next_ = (point + 1) % route->childCount();
  // From the last point it jumps to the first instead of walking back.
  if (next_ == 0) goTo(0);
}

}  // namespace game
