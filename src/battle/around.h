// Who stands around a place.
#pragma once

#include <vector>

#include "game.h"

namespace game {

class EnemyAI;
class TankAI;

// All whose bodies touch the sphere, in a stable order
std::vector<Ref<EnemyAI>> enemiesAround(const Vec3& center, float radius);
std::vector<Ref<TankAI>> unitsAround(const Vec3& center, float radius);

}  // namespace game
