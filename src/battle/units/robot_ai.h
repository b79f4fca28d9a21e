// A clockwork helper that carries a mine to the enemies.
#pragma once

#include "game.h"
#include "rules/numbers/enemy_input.h"

namespace game {

class Mine;
class TankAI;

/// Walks a way against the enemies' direction, until its mine explodes or the way ends.
class RobotAI final : public Behaviour {
 public:
  Ref<Object> model;
  Ref<Mine> myMine;  ///< below it
  float _speed = 6;  ///< world units a second

  // Who made it says
  Ref<TankAI> frmTank;
  bool iAmEbase = false;  ///< it belongs to the opposing base

 protected:
  void started() override;
  void physicsStep() override;

 private:
  void GetMyRangePoint();
  void Move();
  void Dead();
  Route waypoints;
  int _index = 0;   ///< the point that it walks to
  float _time = 0;  ///< seconds since the last one
  bool stopMove = false;
};

}  // namespace game
