// Whom a unit perceives, and whom it aims at.
#pragma once

#include <vector>

#include "battle/fighter.h"

namespace game {

class EnemyAI;
class TankAI;

struct TankSenses {
  enum class Kind { Units = 0, Enemies = 1, FlyingEnemies = 2 };

  // In range, in the order in which they came
  std::vector<Ref<EnemyAI>> enemylist;
  std::vector<Ref<TankAI>> tankList;            ///< only of units that care for partners
  std::vector<Ref<BoxCollider>> groundBoxList;  ///< ground cells, of units that place something there

  // The last shot
  std::vector<Ref<Fighter>> shootList;  ///< each gets a projectile; one listed twice gets two
  Ref<Fighter> oneTarget;
  Ref<Fighter> longdisTarget, neardisTarget;  ///< the farthest and nearest when they were last looked for

  Ref<EnemyAI> atkMeTarget;  ///< an enemy that attacks it: comes before most others

  // Seconds since the last look, the last taunt, and the last search for enemies that are alone
  float _lookTime = 0, _timerTaunt = 0, _timerAloChe = 0;
  float _lookTimeMax = 0.04f;
};

}  // namespace game
