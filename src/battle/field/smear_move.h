// Slides along a chain of points.
#pragma once

#include "game.h"
#include "rules/numbers/enemy_input.h"

namespace game {

/// The marks that show which way a wave will take.
class SmearMove final : public Behaviour {
 public:
  Route waypoints;
  float _speed = 16;    ///< world units a second
  float _deadLife = 5;  ///< seconds that it stays at the end

 protected:
  void physicsStep() override;

 private:
  void Move();
  void DelayDestroy();

  std::size_t _index = 0;  ///< the point it moves to
  float _time = 0;         ///< seconds at the end
};

}  // namespace game
