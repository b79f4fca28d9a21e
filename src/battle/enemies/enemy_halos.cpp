// What enemies do to all around them, and what units do to all enemies in their range. None acts yet.
#include "battle/enemies/enemy_ai.h"

namespace game {

/// Every two seconds, for each of its skills that is a halo.
void EnemyAI::HaloUpdate() {}

void EnemyAI::DeBuffHalo_DownDamage_ON(float /*share*/) {}
void EnemyAI::DeBuffHalo_DownDamage_OFF() {}
void EnemyAI::DeBuffHalo_DownDefen_ON(float /*share*/) {}
void EnemyAI::DeBuffHalo_DownDefen_OFF() {}

}  // namespace game
