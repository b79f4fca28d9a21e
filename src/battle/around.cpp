/*
 * Answers who is near a place: the physics world yields the bodies on one layer that touch a
 * sphere, and those without the wanted fighter component are dropped.
 */
#include "battle/around.h"

#include "battle/enemies/enemy_ai.h"
#include "battle/units/tank_ai.h"
#include "engine/physics/physics.h"

namespace game {

namespace {

template <class Who>
std::vector<Ref<Who>> bodiesAround(const Vec3& center, float radius, int layer) {
  std::vector<Ref<Who>> all;
  for (const Ref<Collider>& body : world().physics().overlapSphere(center, radius, layerBit(layer))) {
    if (const Ref<Who> fighter = body->object().get<Who>()) all.push_back(fighter);
  }
  return all;
}

}  // namespace

bool isInReach(const Vec3& from, const Vec3& to, float range) {
  constexpr float kReach = 6.6f;  // squared distance for each unit of range
  const Vec3 way = to - from;
  // Range scales the squared distance, so reach grows with its root: range 1 reaches about 2.57
  // units, range 4 only about 5.14.
  return glm::dot(way, way) < range * kReach;
}

std::vector<Ref<EnemyAI>> enemiesAround(const Vec3& center, float radius) {
  return bodiesAround<EnemyAI>(center, radius, kEnemyLayer);
}

std::vector<Ref<TankAI>> unitsAround(const Vec3& center, float radius) {
  return bodiesAround<TankAI>(center, radius, kUnitLayer);
}

}  // namespace game
