// What an enemy can do at this moment: its own values, and all that is in force.
#pragma once

#include "rules/numbers/enemy_numbers.h"

namespace game {

/// Share of its speed that is left to it.
float slowedTo(const EnemyNumbers& enemy);
/// World units a second.
float speedOf(const EnemyNumbers& enemy);
/// Shares of its own damage that are gained and lost add up.
float damageOf(const EnemyNumbers& enemy, ZhuDamage kind);

}  // namespace game
