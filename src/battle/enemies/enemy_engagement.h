// How an enemy deals with the units on its way.
#pragma once

#include <vector>

#include "battle/fighter.h"

namespace game {

class TankAI;

/// It walks; a unit holds it; it goes up to a free place beside that unit; there it attacks.
struct EnemyEngagement {
  std::vector<Ref<TankAI>> listTank;  ///< who holds it; only the first counts

  bool searchTank = true;           ///< it reacts to units
  bool stopMove = false;            ///< it left its route
  bool startToEnmPoint = false;     ///< it goes up to the unit
  bool startAttack = false;         ///< it attacks
  bool logdisAtkPlaceTank = false;  ///< it shoots at a unit on a platform, once
  float _timSerch = 0;              ///< seconds since it looked around

  // The place that it took, and where that was before it was put out of reach of others
  Ref<Object> enmyPointTsSave;
  Vec3 enmyPointVector3Save{0, 0, 0};

  // Rage, once in a life
  bool angerOver = false;

  // Moved against its will
  bool moveForce = false;
  Vec3 gotoPosition{0, 0, 0};
  float moveForceTime = 0, moveForceMaxTime = 0, _forceMoveSpeed = 0;
};

}  // namespace game
