#include "battle/enemies/enemy_open_ebase.h"

#include "battle/enemies/enemy_ai.h"
#include "battle/enemies/enemy_open.h"
#include "battle/enemies/routes.h"

namespace game {

BEHAVIOUR(EnemyOpenEBase) {}

void EnemyOpenEBase::created() {
  me = *this;
  _enemyLife = 0;
}

void EnemyOpenEBase::sendEnemy(int enemyLine, EnemyInput input, int routeID) {
  input.iAmEbase = true;
  input.waypoints = GetWaypointManager_EBase::me->GetOne(routeID);
  EnemyOpen::me->putEnemy(enemyLine, input, input.waypoints.at(0));
}

}  // namespace game
