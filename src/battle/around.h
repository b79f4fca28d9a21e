// Who stands around a place.
#pragma once

#include <functional>
#include <glm/geometric.hpp>
#include <vector>

#include "game.h"

namespace game {

class EnemyAI;
class TankAI;

/// The one whose distance beats all others and `best`; the first one when there is none.
template <class Who, class IsBetter>
Ref<Who> pick(const std::vector<Ref<Who>>& list, const Vec3& from, float best, IsBetter isBetter) {
  Ref<Who> picked = list.empty() ? Ref<Who>() : list[0];
  for (const Ref<Who>& one : list) {
    const float distance = one ? glm::distance(from, one->object().position()) : best;
    if (!isBetter(distance, best)) continue;
    best = distance;
    picked = one;
  }
  return picked;
}

/// Whether two stand close enough to fight hand to hand, at a range of the unit table.
bool isInReach(const Vec3& from, const Vec3& to, float range);

// All whose bodies touch the sphere, in a stable order
std::vector<Ref<EnemyAI>> enemiesAround(const Vec3& center, float radius);
std::vector<Ref<TankAI>> unitsAround(const Vec3& center, float radius);

// Of a list, from a place. The first one when none is nearer than 30 units, or none farther than another;
// absent for an empty list
template <class Who>
Ref<Who> nearest(const std::vector<Ref<Who>>& list, const Vec3& from) {
  return pick(list, from, 30, std::less<>());
}
template <class Who>
Ref<Who> farthest(const std::vector<Ref<Who>>& list, const Vec3& from) {
  return pick(list, from, 0, std::greater<>());
}

}  // namespace game
