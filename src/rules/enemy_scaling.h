// What an enemy is worth when it enters the battle.
#pragma once

#include <array>
#include <vector>

#include "data/records/enemies.h"
#include "data/records/levels.h"
#include "data/records/skills.h"
#include "engine/base/ordered_map.h"
#include "rules/numbers/enemy_input.h"
#include "rules/numbers/enemy_strength.h"

namespace game {

/// Level and bonuses of a wave's group. Difficulties 2 and 3 strengthen it.
EnemyInput enemyInput(const WaveChildDataClass& group, int difficulty);
/// How many levels would give an enemy as much more health as a difficulty does.
int levelsAddedBy(int difficulty);
/// Ten more with every ten layers of the loop.
int XunHuanAddLevel(int layer);
// Levels of all enemies in the modes that count layers, and in the clash
int loopEnemyLevel(int layer);
int seasonEnemyLevel(int layer);
int clashEnemyLevel(int base, int teamLevel);
/// Of enemies that are as strong as a team: they grow less by a level than it, its weapons and its cores do.
int equalEnemyLevel(int teamLevel);

/// What an attribute of the season changes: the kinds in its table.
namespace season_gain {
enum Kind {
  kLastWaves = -2,
  kFirstWaves = -1,
  kPhysicalDamage = 1,
  kElementalDamage,
  kPhysicalDefence,
  kElementalDefence,
  kAttackInterval,
  kSpeed,
  kCorrosion,
  kBurning,
  kSlow,
  kHitPoints,
  kDamage,
  kDefence,
  kSkill,
  kElectric,
  kThermal,
  kBleeding,
};
}  // namespace season_gain

/// Gains by kind. What is missing counts as 0.
using EnemyGains = eng::OrderedMap<int, float>;
/// Sums the season's attributes that apply to this enemy.
EnemyGains seasonGains(const std::vector<int>& attributes, const GroupSkillDataClassObject& table,
                       const EnemyDataClass& enemy);
/// The enemy skill that the season adds in this wave; 0 for none.
int seasonSkill(const EnemyGains& season, const EnemyDataClass& enemy, int wave, int waves);

struct EnemyCircumstances {
  float hpFactor = 1;   ///< first levels of a new player
  EnemyGains season;    ///< season mode only
  EnemyGains invasion;  ///< by the kind of the invaded place, which raises one attribute
};
struct ScaledEnemy {
  EnemyStrength strength;
  float hp = 0;
};
ScaledEnemy scaledEnemy(const EnemyDataClass& enemy, const EnemyInput& input, const EnemyCircumstances& now);

/// For the levels "1|0" to "1|3", counted from 0.
float newPlayerHpFactor(int level);

}  // namespace game
