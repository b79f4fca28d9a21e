// The surfaces of the primitives that models are made of.
#pragma once

#include <vector>

#include "engine/base/math.h"
#include "engine/look/model_shape.h"

namespace eng {

/// Triangles with a normal at each corner, seen from outside in the order a, b, c with cross(b - a, c - a)
/// outwards.
struct Surface {
  struct Corner {
    Vec3 at;
    Vec3 normal;
  };
  std::vector<Corner> corners;
  std::vector<std::uint32_t> triangles;

  /// A flat polygon that turns around its outside.
  void addFace(std::initializer_list<Vec3> polygon);
};

/// The piece around the origin, neither turned nor moved. `detail` scales the number of sides of round ones
/// that don't name it; below 1 small chamfers are left out as well.
Surface surfaceOf(const ModelPiece& piece, float detail);

}  // namespace eng
