// The volumes of colliders as plain geometry.
#pragma once

#include <optional>

#include "engine/base/math.h"

namespace eng {

/// A sphere, or a box that may be turned.
struct Shape {
  Vec3 center{0, 0, 0};
  float reach = 0;  ///< radius of the sphere, or of the one around the box
  bool isBox = false;
  Vec3 axes[3];            ///< of the box: the directions of its sides, of length 1
  Vec3 halfSize{0, 0, 0};  ///< of the box, along its axes

  bool operator==(const Shape&) const = default;

  /// A sphere grows with the largest scale of its placement, a box with each.
  static Shape sphere(const Mat4& placement, const Vec3& center, float radius);
  static Shape box(const Mat4& placement, const Vec3& center, const Vec3& size);
};

/// Whether the volumes have a point in common.
bool touch(const Shape& a, const Shape& b);

/// How far a ray flies until it hits; 0 when it starts inside. The direction has length 1.
std::optional<float> hitDistance(const Shape& shape, const Vec3& from, const Vec3& direction);

}  // namespace eng
