// Volumes that notice each other. Nothing is pushed: game code moves objects, physics reports contacts.
#pragma once

#include "engine/base/math.h"
#include "engine/scene/component.h"

namespace eng {

/// Follows its object's place, turn and scale. Contacts in which one of the two is a trigger are reported to
/// all behaviours of both objects at the next physics step, whatever made them begin or end; ends also before
/// one of the two is released.
class Collider : public Component {
 public:
  bool isTrigger = false;  ///< rays pass through it
  Vec3 center{0, 0, 0};    ///< relative to the object

 protected:
  Collider() = default;
  void workingChanged(bool working) override;

 private:
  friend class Physics;
  int body_ = -1;  ///< what physics calls it while it works
};

class SphereCollider final : public Collider {
 public:
  float radius = 0.5f;  ///< grows with the object's largest scale
};

class BoxCollider final : public Collider {
 public:
  Vec3 size{1, 1, 1};
};

}  // namespace eng
