// A projectile.
#pragma once

#include <string>

#include "game.h"

namespace game {

class BulletAI final : public Behaviour {
 public:
  std::string hitEffectName;  ///< empty or "0": none
  Ref<Object> hitEffect;      ///< its template, set when the projectile's own template is loaded
};

}  // namespace game
