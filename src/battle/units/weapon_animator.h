// What a weapon's model brings along for the unit that holds it.
#pragma once

#include <memory>
#include <string>

#include "engine/anim/controller.h"
#include "game.h"

namespace game {

class WeaponAnimator final : public Behaviour {
 public:
  std::shared_ptr<const AnimatorController> newAnimator;  ///< how the unit moves; absent: as always

  // Where some heroes hold it: local position and degrees
  bool changePos = false;
  Vec3 newPosition{0, 0, 0}, newRotation{0, 0, 0};

  std::string weaReadyEffectName;  ///< shown with each shot; empty: none
  Ref<Object> weaEFPoint;          ///< there; absent: around the unit
};

}  // namespace game
