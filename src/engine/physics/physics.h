// Questions about colliders.
#pragma once

#include <memory>
#include <vector>

#include "engine/physics/collider.h"

namespace eng {

/// One bit for each layer.
using LayerMask = std::uint32_t;
constexpr LayerMask kAllLayers = ~0u;
constexpr LayerMask layerBit(int layer) {
  return 1u << layer;
}

enum class Triggers { Ignore, Include };

struct RayHit {
  Ref<Collider> collider;
  Vec3 point;
  float distance;
};

/// Answers are fresh lists in a stable order and see colliders where they are now.
class Physics {
 public:
  Physics();
  ~Physics();

  /// Colliders that touch a sphere, in the order in which they were made.
  std::vector<Ref<Collider>> overlapSphere(const Vec3& center, float radius, LayerMask layers = kAllLayers,
                                           Triggers triggers = Triggers::Ignore) const;
  /// The nearest collider hit; its reference is absent when there is none.
  RayHit ray(const Vec3& from, const Vec3& direction, float length = 1000, LayerMask layers = kAllLayers,
             Triggers triggers = Triggers::Ignore) const;
  /// All hits, nearest first.
  std::vector<RayHit> rayAll(const Vec3& from, const Vec3& direction, float length = 1000,
                             LayerMask layers = kAllLayers, Triggers triggers = Triggers::Ignore) const;

  // Called by the world
  /// Reports contacts that began or ended since the last step.
  void step();
  /// Reports only the ends for colliders that were switched off. Needed right before anything destroyed is
  /// released, after its components were told that they no longer work.
  void reportEnds();

 private:
  friend class Collider;
  void add(Collider& collider);
  void remove(Collider& collider);

  struct Bodies;
  std::unique_ptr<Bodies> bodies_;
};

}  // namespace eng
