// Vectors, rotations and colours, shared by scene, physics and drawing.
#pragma once

#include <cmath>
#include <cstdint>
#include <glm/gtc/quaternion.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

namespace eng {

using Vec2 = glm::vec2;
using Vec3 = glm::vec3;
using Vec4 = glm::vec4;
using Quat = glm::quat;
using Mat4 = glm::mat4;

/// An sRGB colour with straight alpha, each channel 0 to 1.
struct Color {
  float r = 1, g = 1, b = 1, a = 1;

  bool operator==(const Color&) const = default;

  /// From channels of 0 to 255.
  static constexpr Color bytes(int r, int g, int b, int a = 255) {
    return {float(r) / 255.f, float(g) / 255.f, float(b) / 255.f, float(a) / 255.f};
  }
  /// From 0xRRGGBB.
  static constexpr Color hex(std::uint32_t rgb, float alpha = 1) {
    return {float(rgb >> 16 & 255) / 255.f, float(rgb >> 8 & 255) / 255.f, float(rgb & 255) / 255.f, alpha};
  }
  constexpr Color faded(float alpha) const { return {r, g, b, a * alpha}; }
};

/// The rotation by angles in degrees about x, y and z, applied in the order z, x, y.
inline Quat rotationBy(const Vec3& degrees) {
  const Vec3 half = glm::radians(degrees) / 2.f;
  return Quat(std::cos(half.y), 0, std::sin(half.y), 0) * Quat(std::cos(half.x), std::sin(half.x), 0, 0) *
         Quat(std::cos(half.z), 0, 0, std::sin(half.z));
}

}  // namespace eng
