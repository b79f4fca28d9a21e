#include "features/roster/touch_set.h"

#include "engine/content/description.h"

namespace game {

BEHAVIOUR(TouchSet) {}

void TouchSet::dragged(const Pointer& pointer) {
  const Vec3 angles = object().localAngles();
  object().setLocalAngles({angles.x, angles.y - pointer.moved.x, angles.z});  // a degree for each unit
}

}  // namespace game
