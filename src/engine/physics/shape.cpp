/*
 * Places spheres and boxes in the world and tests them against each other and against rays. The
 * factories put the scale into the lengths and keep a box's axes at length 1, which lets the tests
 * read a dot product with an axis as a distance. `reach` is a sphere's radius, and for a box the
 * radius of the sphere around it. Just touching counts as touching.
 */
#include "engine/physics/shape.h"

#include <glm/geometric.hpp>

namespace eng {

namespace {

float squaredLength(const Vec3& v) {
  return glm::dot(v, v);
}

bool sphereTouchesBox(const Shape& sphere, const Shape& box) {
  const Vec3 away = sphere.center - box.center;
  const float reach = sphere.reach * sphere.reach;
  if (squaredLength(away) <= reach) return true;
  // Clamps the sphere's centre to the box along each axis. With a half size of 1 and the centre 3
  // away on x, the nearest point is at 1, so a reach of 2 is enough.
  Vec3 nearest = box.center;
  for (int i = 0; i < 3; ++i) {
    nearest += box.axes[i] * glm::clamp(glm::dot(away, box.axes[i]), -box.halfSize[i], box.halfSize[i]);
  }
  return squaredLength(sphere.center - nearest) <= reach;
}

/// Boxes are apart when their shadows on some line are. Only sides and pairs of edges give lines that matter.
bool boxesTouch(const Shape& a, const Shape& b) {
  const auto shadow = [](const Shape& box, const Vec3& line) {
    float half = 0;
    for (int i = 0; i < 3; ++i) half += box.halfSize[i] * std::abs(glm::dot(box.axes[i], line));
    return half;
  };
  const Vec3 away = b.center - a.center;
  const auto apart = [&](const Vec3& line) {
    // Both sides grow with the line's length, so lines needn't be normalized. Parallel edges give
    // a zero line, where 0 > 0 is false and decides nothing.
    return std::abs(glm::dot(away, line)) > shadow(a, line) + shadow(b, line);
  };
  for (int i = 0; i < 3; ++i) {
    if (apart(a.axes[i]) || apart(b.axes[i])) return false;
  }
  for (const Vec3& edge : a.axes) {
    for (const Vec3& other : b.axes) {
      if (apart(glm::cross(edge, other))) return false;
    }
  }
  return true;
}

}  // namespace

Shape Shape::sphere(const Mat4& placement, const Vec3& center, float radius) {
  // The largest scale wins: scales of 1, 2 and 3 turn a radius of 0.5 into 1.5.
  const float scale = std::max({squaredLength(Vec3(placement[0])), squaredLength(Vec3(placement[1])),
                                squaredLength(Vec3(placement[2]))});
  Shape shape;
  shape.center = Vec3(placement * Vec4(center, 1));
  shape.reach = radius * std::sqrt(scale);
  return shape;
}

Shape Shape::box(const Mat4& placement, const Vec3& center, const Vec3& size) {
  Shape shape;
  shape.center = Vec3(placement * Vec4(center, 1));
  shape.isBox = true;
  for (int i = 0; i < 3; ++i) {
    const Vec3 side(placement[i]);
    const float scale = glm::length(side);
    // A scale of 0 would divide by zero, so that axis becomes zero.
    shape.axes[i] = scale > 0 ? side / scale : Vec3(0);
    shape.halfSize[i] = std::abs(size[i]) * scale / 2;
  }
  shape.reach = glm::length(shape.halfSize);
  return shape;
}

bool touch(const Shape& a, const Shape& b) {
  if (a.isBox && b.isBox) return boxesTouch(a, b);
  if (a.isBox) return sphereTouchesBox(b, a);
  if (b.isBox) return sphereTouchesBox(a, b);
  const float reach = a.reach + b.reach;
  return squaredLength(a.center - b.center) <= reach * reach;
}

std::optional<float> hitDistance(const Shape& shape, const Vec3& from, const Vec3& direction) {
  const Vec3 away = shape.center - from;
  const float along = glm::dot(away, direction);
  // Squared half of the way through the sphere, for a `direction` of length 1. With a reach of 5
  // and the centre 10 ahead and 3 aside it is 16, so the ray enters at 6 and leaves at 14.
  const float half = shape.reach * shape.reach - squaredLength(away - direction * along);
  if (half < 0) return {};  // passes the sphere, or the one around the box
  if (!shape.isBox) {
    const float out = along + std::sqrt(half);
    return out < 0 ? std::nullopt : std::optional(std::max(0.f, along - std::sqrt(half)));
  }
  // Starting at 0 makes a ray from inside hit at 0, and drops boxes behind it, whose `out` is
  // negative.
  float in = 0, out = INFINITY;
  for (int i = 0; i < 3; ++i) {
    const float speed = glm::dot(direction, shape.axes[i]);
    const float distance = glm::dot(away, shape.axes[i]);
    if (speed == 0) {
      if (std::abs(distance) > shape.halfSize[i]) return {};
      continue;
    }
    // The ray is between two opposite sides from middle - width to middle + width. It hits when
    // these spans share a stretch on all axes.
    const float middle = distance / speed, width = shape.halfSize[i] / std::abs(speed);
    in = std::max(in, middle - width);
    out = std::min(out, middle + width);
  }
  return in <= out ? std::optional(in) : std::nullopt;
}

}  // namespace eng
