/*
 * Describes the fields of WeaponAnimator to the engine; newAnimator and weaEFPoint may be absent.
 */
#include "battle/units/weapon_animator.h"

#include "engine/content/description.h"

namespace game {

BEHAVIOUR(WeaponAnimator) {
  FIELD(newAnimator).optional();
  FIELD(changePos);
  FIELD(newPosition);
  FIELD(newRotation);
  FIELD(weaReadyEffectName);
  FIELD(weaEFPoint).optional();
}

}  // namespace game
