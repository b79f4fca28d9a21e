// What an enemy can do and what was done to it, without its place in the scene: the rules of battle work on
// this.
#pragma once

#include "rules/numbers/enemy_status.h"
#include "rules/numbers/enemy_strength.h"

namespace game {

struct EnemyNumbers : EnemyStrength, EnemyStatus {};

}  // namespace game
