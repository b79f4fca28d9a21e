/*
 * Checks the surfaces of primitives in two ways. Each case is copied into a model piece and turned
 * into triangles, whose enclosed volume must lie within 5 % of the one known from geometry. Then
 * the normals at the corners of each triangle must point to the side that its winding makes the
 * front.
 */
#include "engine/view/primitives.h"

#include <gtest/gtest.h>

#include <glm/geometric.hpp>

namespace eng {
namespace {

struct Case {
  const char* name;
  Primitive primitive;
  Vec3 size;
  float volume;
  float taper = 1;
  float chamfer = 0;
  int sides = 0;
  bool flat = false;
};

/// The volume inside the surface, which only comes out right when it has no holes and all faces look
/// outwards.
float volumeOf(const Surface& surface) {
  // Each triangle spans a tetrahedron with the origin, whose volume is a sixth of the triple
  // product and negative when the face looks towards the origin. Over a closed surface the parts
  // that lie outside cancel out.
  float sum = 0;
  for (std::size_t i = 0; i < surface.triangles.size(); i += 3) {
    const auto at = [&](std::size_t corner) { return surface.corners[surface.triangles[i + corner]].at; };
    sum += glm::dot(at(0), glm::cross(at(1), at(2))) / 6;
  }
  return sum;
}

TEST(Primitives, AreClosedAndFaceOutwards) {
  // Sizes are whole extents. The capsule has a radius of 0.5 and a straight middle of 2, so 1.57 +
  // 0.52 = 2.09; the cylinder with four sides stands on a square with a diagonal of 2, so its area
  // is 2.
  const Case cases[] = {
      {"box", Primitive::Box, {2, 1, 3}, 6},
      {"chamfered box", Primitive::Box, {2, 1, 3}, 5.9f, 1, 0.1f},
      {"pyramid", Primitive::Box, {2, 1, 3}, 2, 0},
      {"sphere", Primitive::Sphere, {2, 1, 3}, 3.14f},
      {"faceted ball", Primitive::Sphere, {2, 1, 3}, 2.75f, 1, 0, 0, true},
      {"dome", Primitive::Dome, {2, 1, 2}, 2.09f},
      {"cylinder", Primitive::Cylinder, {2, 1, 2}, 3.14f},
      {"faceted cylinder", Primitive::Cylinder, {2, 1, 2}, 2, 1, 0, 4, true},
      {"cone", Primitive::Cone, {2, 1, 2}, 1.05f},
      {"capsule", Primitive::Capsule, {1, 3, 1}, 2.09f},
      {"torus", Primitive::Torus, {3, 1, 3}, 4.93f},
      {"octahedron", Primitive::Octahedron, {2, 2, 2}, 1.33f},
      {"icosahedron", Primitive::Icosahedron, {2, 2, 2}, 2.54f},
      {"wedge", Primitive::Wedge, {2, 1, 3}, 3},
  };
  for (const Case& test : cases) {
    ModelPiece piece;
    piece.primitive = test.primitive;
    piece.size = test.size;
    piece.taper = test.taper;
    piece.chamfer = test.chamfer;
    piece.sides = test.sides;
    piece.flat = test.flat;
    const Surface surface = surfaceOf(piece, 2);
    EXPECT_NEAR(volumeOf(surface), test.volume, test.volume * 0.05f) << test.name;
    for (std::size_t i = 0; i < surface.triangles.size(); i += 3) {
      const Surface::Corner& a = surface.corners[surface.triangles[i]];
      const Surface::Corner& b = surface.corners[surface.triangles[i + 1]];
      const Surface::Corner& c = surface.corners[surface.triangles[i + 2]];
      EXPECT_GT(glm::dot(a.normal + b.normal + c.normal, glm::cross(b.at - a.at, c.at - a.at)), 0)
          << test.name;
    }
  }
}

}  // namespace
}  // namespace eng
