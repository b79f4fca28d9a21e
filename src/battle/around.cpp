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

std::vector<Ref<EnemyAI>> enemiesAround(const Vec3& center, float radius) {
  return bodiesAround<EnemyAI>(center, radius, kEnemyLayer);
}

std::vector<Ref<TankAI>> unitsAround(const Vec3& center, float radius) {
  return bodiesAround<TankAI>(center, radius, kUnitLayer);
}

}  // namespace game
