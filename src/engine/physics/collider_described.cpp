// The fields of colliders that content sets.
#include "engine/content/description.h"
#include "engine/physics/collider.h"

namespace eng {

COMPONENT(SphereCollider) {
  FIELD(isTrigger);
  FIELD(center);
  FIELD(radius);
}

COMPONENT(BoxCollider) {
  FIELD(isTrigger);
  FIELD(center);
  FIELD(size);
}

}  // namespace eng
