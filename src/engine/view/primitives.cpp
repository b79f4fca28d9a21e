/*
 * Builds the triangles of a model's pieces from their primitive, size and detail. Boxes, wedges,
 * octahedra and icosahedra are put together from flat faces. The others are described by an
 * outline that is turned around the y axis, with corners shared between neighbours unless the
 * piece is flat. Faces must list their corners so that the cross product of their edges points
 * outwards, as the normals come from it.
 */
#include "engine/view/primitives.h"

#include <glm/geometric.hpp>
#include <glm/gtc/constants.hpp>

namespace eng {

// Splits a flat, convex polygon into a fan around its first corner: four corners give 0, 1, 2 and
// 0, 2, 3. The corners are never shared with other faces, so the edges look sharp. If two of four
// fell together, one triangle is left and gives the normal.
void Surface::addFace(std::initializer_list<Vec3> polygon) {
  const Vec3* at = polygon.begin();
  const auto first = std::uint32_t(corners.size());
  Vec3 normal(0);
  for (std::uint32_t i = 2; i < polygon.size(); ++i) {
    const Vec3 product = glm::cross(at[i - 1] - at[0], at[i] - at[0]);
    if (glm::dot(product, product) < 1e-12f) continue;  // corners that fell together, as at a tip
    normal = glm::normalize(product);
    triangles.insert(triangles.end(), {first, first + i - 1, first + i});
  }
  for (const Vec3& corner : polygon) corners.push_back({corner, normal});
}

namespace {

constexpr float kPi = glm::pi<float>();

/// A point of the outline that is turned around the y axis. Two points at one place make a crease.
struct OutlinePoint {
  float radius, y;
  Vec2 normal;  ///< outwards and up
};
using Outline = std::vector<OutlinePoint>;

/// From below to above; `from` and `to` are angles over the horizon.
void addArc(Outline& outline, Vec2 middle, Vec2 radii, float from, float to, int steps) {
  for (int i = 0; i <= steps; ++i) {
    const float angle = from + (to - from) * float(i) / float(steps);
    const Vec2 way(std::cos(angle), std::sin(angle));
    // Dividing by the radii gives the true normal of a squashed circle. At the poles the cosine
    // may come out slightly below zero; the limit makes the radius exactly 0, which `turned` tests
    // for.
    outline.push_back(
        {std::max(0.f, middle.x + way.x * radii.x), middle.y + way.y * radii.y, glm::normalize(way / radii)});
  }
}

// `top` is half the height, as pieces are centred on the origin. With 16 sides an arc has 4 steps
// and a sphere twice as many.
Outline outlineOf(const ModelPiece& piece, int sides) {
  const float radius = piece.size.x / 2, top = piece.size.y / 2;
  const int arc = std::max(2, sides / 4);
  Outline outline;
  switch (piece.primitive) {
    case Primitive::Sphere:
      addArc(outline, {0, 0}, {radius, top}, -kPi / 2, kPi / 2, arc * 2);
      break;
    case Primitive::Dome:
      outline = {{0, -top, {0, -1}}, {radius, -top, {0, -1}}};
      addArc(outline, {0, -top}, {radius, top * 2}, 0, kPi / 2, arc);
      break;
    case Primitive::Capsule: {
      // A capsule that is wider than high has no straight part left and becomes a ball of its
      // width.
      const float straight = std::max(0.f, top - radius);
      addArc(outline, {0, -straight}, {radius, radius}, -kPi / 2, 0, arc);
      addArc(outline, {0, straight}, {radius, radius}, 0, kPi / 2, arc);
      break;
    }
    case Primitive::Torus:
      // The height is the thickness of the ring, and its middle is moved in by half of that, so
      // that the outer edge keeps to the piece's width.
      addArc(outline, {radius - top, 0}, {top, top}, -kPi, kPi, std::clamp(sides / 3, 5, 12));
      break;
    case Primitive::Disc:
      // From the rim to the middle, with a normal upwards: it has just an upper side.
      outline = {{radius, 0, {0, 1}}, {0, 0, {0, 1}}};
      break;
    default: {
      const float upper = piece.primitive == Primitive::Cone ? 0 : radius * piece.taper;
      // At right angles to the slope: for a cone with a radius of 1 and a height of 2 it points 2
      // outwards for each 1 up.
      const Vec2 side = glm::normalize(Vec2(piece.size.y, radius - upper));
      // The lower rim appears twice, with the normal of the bottom and that of the side, which
      // makes the edge sharp. The upper one does too, unless it is a tip, which needs no lid.
      outline = {{0, -top, {0, -1}}, {radius, -top, {0, -1}}, {radius, -top, side}, {upper, top, side}};
      if (upper > 0) outline.insert(outline.end(), {{upper, top, {0, 1}}, {0, top, {0, 1}}});
    }
  }
  return outline;
}

/// Turns the outline around the y axis; `depth` stretches the result along z.
Surface turned(const Outline& outline, int sides, float depth, bool flat) {
  const auto direction = [&](int side) {
    // The half step puts the corners beside the axes: four sides make a box that faces along x and
    // z.
    const float angle = 2 * kPi * (float(side) + 0.5f) / float(sides);
    return Vec2(std::sin(angle), std::cos(angle));
  };
  const auto place = [&](const OutlinePoint& point, int side) {
    const Vec2 way = direction(side);
    return Vec3(way.x * point.radius, point.y, way.y * point.radius * depth);
  };
  Surface surface;
  if (!flat) {
    for (const OutlinePoint& point : outline) {
      // Each point of the outline gives one row of corners, so row i starts at i * sides, which
      // the triangles below rely on.
      for (int side = 0; side < sides; ++side) {
        const Vec2 way = direction(side) * point.normal.x;
        // The normal is divided by the stretch that the place was multiplied by, or it would lean
        // the wrong way on stretched shapes.
        surface.corners.push_back(
            {place(point, side), glm::normalize(Vec3(way.x, point.normal.y, way.y / depth))});
      }
    }
  }
  for (std::size_t i = 1; i < outline.size(); ++i) {
    const OutlinePoint &low = outline[i - 1], &high = outline[i];
    // Both points of a crease keep their rows, but nothing is drawn between them.
    if (low.radius == high.radius && low.y == high.y) continue;
    for (int side = 0; side < sides; ++side) {
      if (flat) {
        surface.addFace({place(low, side), place(low, side + 1), place(high, side + 1), place(high, side)});
        continue;
      }
      const auto lowRow = std::uint32_t((int(i) - 1) * sides), highRow = std::uint32_t(int(i) * sides);
      // The last side ends at the corners of the first.
      const auto left = std::uint32_t(side), right = std::uint32_t((side + 1) % sides);
      // A row with no radius is a single point, so the triangle with its base there would be
      // empty.
      if (low.radius > 0)
        surface.triangles.insert(surface.triangles.end(), {lowRow + left, lowRow + right, highRow + left});
      if (high.radius > 0)
        surface.triangles.insert(surface.triangles.end(), {lowRow + right, highRow + right, highRow + left});
    }
  }
  return surface;
}

Surface chamferedBox(const ModelPiece& piece, float detail) {
  const Vec3 half = piece.size / 2.f;
  const float shortest = std::min({piece.size.x, piece.size.y, piece.size.z});
  // Less than half of the shortest edge, so that bevels from opposite sides can't meet. A box of 2
  // × 1 × 4 with a chamfer of 0.25 is cut by 0.25.
  float cut = std::min(piece.chamfer, 0.49f) * shortest;
  if (detail < 1 && cut < 0.1f) cut = 0;
  // The corner at the given signs, moved inwards along all axes but one
  const auto corner = [&](Vec3 sign, int keptAxis) {
    Vec3 at = half - Vec3(cut);
    at[keptAxis] = half[keptAxis];
    at *= sign;
    // Goes from 1 at the bottom to the taper at the top: with a taper of 0.5 it is 0.75 halfway
    // up. The small limit avoids dividing by zero for a box without height.
    const float narrow = 1 + (piece.taper - 1) * (at.y + half.y) / std::max(piece.size.y, 1e-6f);
    return Vec3(at.x * narrow, at.y, at.z * narrow);
  };
  Surface surface;
  for (int axis = 0; axis < 3; ++axis) {
    const int second = (axis + 1) % 3, third = (axis + 2) % 3;
    for (const float sign : {-1.f, 1.f}) {
      // A face
      const auto at = [&](float a, float b) {
        Vec3 signs;
        signs[axis] = sign;
        // Mirrored together with the side, so that the faces on both sides point outwards.
        signs[second] = a * sign;
        signs[third] = b;
        return corner(signs, axis);
      };
      surface.addFace({at(-1, -1), at(1, -1), at(1, 1), at(-1, 1)});
      // Without a cut the faces already meet at the edges.
      if (cut == 0) continue;
      // The two bevels along this axis on one side
      for (const float other : {-1.f, 1.f}) {
        Vec3 low, high;
        // Swapping the ends by both signs keeps all twelve bevels turned outwards.
        low[axis] = sign * other;
        high[axis] = -sign * other;
        low[second] = high[second] = sign;
        low[third] = high[third] = other;
        surface.addFace({corner(low, second), corner(high, second), corner(high, third), corner(low, third)});
      }
    }
  }
  if (cut == 0) return surface;
  for (const float x : {-1.f, 1.f}) {
    for (const float y : {-1.f, 1.f}) {
      for (const float z : {-1.f, 1.f}) {
        const Vec3 signs(x, y, z);
        // Mirroring along an odd number of axes turns the order of the corners around, so two of
        // them are swapped back.
        if (x * y * z > 0) {
          surface.addFace({corner(signs, 0), corner(signs, 1), corner(signs, 2)});
        } else {
          surface.addFace({corner(signs, 0), corner(signs, 2), corner(signs, 1)});
        }
      }
    }
  }
  return surface;
}

// A ramp that rises from the lower front edge to the upper back edge; the taper narrows only that
// upper edge.
Surface wedge(const ModelPiece& piece) {
  const Vec3 half = piece.size / 2.f;
  const float narrow = half.x * piece.taper;
  const Vec3 backLeft(-half.x, -half.y, -half.z), backRight(half.x, -half.y, -half.z);
  const Vec3 frontLeft(-half.x, -half.y, half.z), frontRight(half.x, -half.y, half.z);
  const Vec3 topLeft(-narrow, half.y, -half.z), topRight(narrow, half.y, -half.z);
  Surface surface;
  surface.addFace({backLeft, backRight, frontRight, frontLeft});
  surface.addFace({backRight, backLeft, topLeft, topRight});
  surface.addFace({frontLeft, frontRight, topRight, topLeft});
  surface.addFace({backLeft, frontLeft, topLeft});
  surface.addFace({frontRight, backRight, topRight});
  return surface;
}

Surface octahedron(const Vec3& size) {
  const Vec3 half = size / 2.f;
  Surface surface;
  for (const float x : {-1.f, 1.f}) {
    for (const float y : {-1.f, 1.f}) {
      for (const float z : {-1.f, 1.f}) {
        const Vec3 a(x * half.x, 0, 0), b(0, y * half.y, 0), c(0, 0, z * half.z);
        // As at the corners of the box, the sign of the product tells whether the order must be
        // reversed.
        if (x * y * z > 0) {
          surface.addFace({a, b, c});
        } else {
          surface.addFace({a, c, b});
        }
      }
    }
  }
  return surface;
}

/// Twenty faces, or eighty.
Surface icosahedron(const Vec3& size, bool finer) {
  // The squares of both add up to 1, so all points lie on a ball of radius 1 until `add` scales
  // them to the size.
  const float a = 0.525731f, b = 0.850651f;
  const Vec3 points[] = {{-a, b, 0},  {a, b, 0},  {-a, -b, 0}, {a, -b, 0}, {0, -a, b},  {0, a, b},
                         {0, -a, -b}, {0, a, -b}, {b, 0, -a},  {b, 0, a},  {-b, 0, -a}, {-b, 0, a}};
  const int faces[][3] = {{0, 11, 5},  {0, 5, 1},  {0, 1, 7},  {0, 7, 10}, {0, 10, 11}, {1, 5, 9}, {5, 11, 4},
                          {11, 10, 2}, {10, 7, 6}, {7, 1, 8},  {3, 9, 4},  {3, 4, 2},   {3, 2, 6}, {3, 6, 8},
                          {3, 8, 9},   {4, 9, 5},  {2, 4, 11}, {6, 2, 10}, {8, 6, 7},   {9, 8, 1}};
  Surface surface;
  const Vec3 half = size / 2.f;
  const auto add = [&](const Vec3& x, const Vec3& y, const Vec3& z) {
    surface.addFace({x * half, y * half, z * half});
  };
  for (const auto& face : faces) {
    const Vec3 &x = points[face[0]], &y = points[face[1]], &z = points[face[2]];
    if (!finer) {
      add(x, y, z);
      continue;
    }
    // The middles of the edges are pushed out onto the ball, and each face becomes four, which
    // makes it rounder.
    const Vec3 xy = glm::normalize(x + y), yz = glm::normalize(y + z), zx = glm::normalize(z + x);
    add(x, xy, zx);
    add(xy, y, yz);
    add(zx, yz, z);
    add(xy, yz, zx);
  }
  return surface;
}

/// Small things need fewer sides for the same smoothness.
int smoothSides(const ModelPiece& piece, float detail) {
  const float radius = std::max(piece.size.x, piece.size.z) / 2;
  // With the root, four times the radius only doubles the sides: at a detail of 1, a radius of
  // 0.25 gives 11 and a radius of 1 gives 22.
  return std::clamp(int(detail * 22 * std::sqrt(radius)), 6, 48);
}

}  // namespace

// A flat sphere without a number of sides becomes an icosahedron of eighty faces instead of a
// turned outline. For turned shapes a given number of sides goes before the detail, but is at
// least 3.
Surface surfaceOf(const ModelPiece& piece, float detail) {
  switch (piece.primitive) {
    case Primitive::Box:
      return chamferedBox(piece, detail);
    case Primitive::Wedge:
      return wedge(piece);
    case Primitive::Octahedron:
      return octahedron(piece.size);
    case Primitive::Icosahedron:
      return icosahedron(piece.size, false);
    default:
      break;
  }
  if (piece.primitive == Primitive::Sphere && piece.flat && piece.sides == 0)
    return icosahedron(piece.size, true);
  const int sides = piece.sides > 0 ? std::max(3, piece.sides) : smoothSides(piece, detail);
  // The outline is measured along x, so the stretch along z is relative to that, and size.x must
  // not be zero.
  return turned(outlineOf(piece, sides), sides, piece.size.z / piece.size.x, piece.flat);
}

}  // namespace eng
