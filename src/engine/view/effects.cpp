#include "engine/view/effects.h"

#include <glm/geometric.hpp>
#include <glm/gtc/constants.hpp>

namespace eng {

namespace {

using Form = Sprite3d::Form;

enum class Facing {
  Viewer,
  Ground,
  Forward
};  ///< Forward: lies along the object's forward axis, one unit long

struct Range {
  float from, to;
};
struct Tone {
  std::uint32_t color;
  float from, to;  ///< opacity
};

/// A handful of equal sprites that begin together. Lengths are world units at scale 1.
struct Emitter {
  std::string_view kind;
  Form form;
  float detail;
  int count;
  Range time;  ///< seconds, from when to when; to 0: for ever
  Range size;
  Tone tone;
  bool isLight = false;
  Facing facing = Facing::Viewer;
  float outwards = 0;  ///< speed to all sides
  float upwards = 0;
  float weight = 0;      ///< pulls down
  float spread = 0;      ///< how far from the middle they begin
  bool repeats = false;  ///< each sprite begins again when it ends, one after the other
};

constexpr Emitter kEmitters[] = {
    {"muzzle", Form::Spot, 0, 1, {0, 0.14f}, {2.4f, 1.0f}, {0xFFE9A8, 0.9f, 0}, true},
    {"muzzle", Form::Star, 8, 1, {0, 0.08f}, {0.9f, 0.3f}, {0xFFFFFF, 1, 0.6f}, true},

    {"hit", Form::Spot, 0, 1, {0, 0.2f}, {1.2f, 2.0f}, {0xFFDFA0, 0.8f, 0}, true},
    {"hit", Form::Star, 8, 1, {0, 0.12f}, {0.4f, 1.3f}, {0xFFFFFF, 1, 1}},
    {"hit", Form::Square, 0, 7, {0, 0.4f}, {0.1f, 0.04f}, {0xFFE664, 1, 1}, false, Facing::Viewer, 5, 2, 9},

    {"ring", Form::Ring, 0.03f, 1, {0, 0.5f}, {0.3f, 2.2f}, {0x2FD0C0, 1, 0}, false, Facing::Ground},

    {"beam", Form::Beam, 0, 1, {0, 0.16f}, {0.22f, 0.08f}, {0xFFE9A8, 1, 0}, true, Facing::Forward},
    {"beam", Form::Beam, 0, 1, {0, 0.12f}, {0.08f, 0.03f}, {0xFFFFFF, 1, 0.4f}, true, Facing::Forward},

    {"smoke",
     Form::Disc,
     0,
     9,
     {0, 1},
     {0.25f, 0.6f},
     {0xE8E0D2, 0.5f, 0},
     false,
     Facing::Viewer,
     0.5f,
     0.9f,
     0,
     0.4f},

    {"heal",
     Form::Plus,
     0,
     8,
     {0, 1.1f},
     {0.22f, 0.12f},
     {0xB8F5A0, 1, 0},
     false,
     Facing::Viewer,
     0.2f,
     1.6f,
     0,
     1.1f},
    {"heal", Form::Spot, 0, 1, {0, 0.6f}, {1.8f, 2.6f}, {0x78ED8C, 0.45f, 0}, true},

    {"coins",
     Form::Disc,
     0,
     7,
     {0, 0.8f},
     {0.16f, 0.16f},
     {0xFFE664, 1, 0.8f},
     false,
     Facing::Viewer,
     1.6f,
     5,
     11},

    {"explosion", Form::Spot, 0, 1, {0, 0.35f}, {3.0f, 5.5f}, {0xFFB060, 1, 0}, true},
    {"explosion", Form::Ring, 0.05f, 1, {0, 0.4f}, {1, 4}, {0xFFE0A0, 0.8f, 0}, false, Facing::Ground},
    {"explosion",
     Form::Disc,
     0,
     14,
     {0.05f, 0.9f},
     {0.9f, 1.5f},
     {0x8A7F86, 0.6f, 0},
     false,
     Facing::Viewer,
     2,
     1.4f,
     0,
     1},
    {"explosion", Form::Star, 10, 1, {0, 0.16f}, {1, 2.6f}, {0xFFF3D0, 1, 0.8f}},
    {"explosion",
     Form::Square,
     0,
     14,
     {0, 0.6f},
     {0.2f, 0.06f},
     {0xFF9A4A, 1, 1},
     false,
     Facing::Viewer,
     8,
     4,
     12},

    {"portal", Form::Spot, 0, 1, {0, 0}, {3.4f, 3.4f}, {0xE060E8, 0.4f, 0.4f}, true},
    {"portal",
     Form::Square,
     0,
     10,
     {0, 1.8f},
     {0.12f, 0.02f},
     {0xF0A0FF, 1, 0.2f},
     true,
     Facing::Viewer,
     0.3f,
     1.1f,
     0,
     1.6f,
     true},

    {"frost", Form::Disc, 0, 1, {0, 1.6f}, {2.3f, 2.6f}, {0xBDEBF7, 0.6f, 0}, false, Facing::Ground},
    {"frost", Form::Spot, 0, 1, {0, 0.7f}, {3, 3.6f}, {0xA8E4FF, 0.7f, 0}, true},
    {"frost",
     Form::Square,
     0,
     12,
     {0, 0.9f},
     {0.22f, 0.1f},
     {0xE2FAFF, 1, 0.3f},
     false,
     Facing::Viewer,
     2.4f,
     2.2f,
     4,
     0.5f},

    // Signs on the ground, one unit wide at scale 1, that stay as long as their object
    {"range", Form::Ring, 0.006f, 1, {0, 0}, {1, 1}, {0xB1EA64, 0.85f, 0.85f}, false, Facing::Ground},
    {"cell", Form::Frame, 0.022f, 1, {0, 0}, {1.88f, 1.88f}, {0xB1EA64, 0.9f, 0.9f}, false, Facing::Ground},
    {"cellReady",
     Form::RoundedSquare,
     0,
     1,
     {0, 0},
     {1.9f, 1.9f},
     {0xB1EA64, 0.5f, 0.5f},
     false,
     Facing::Ground},
    {"cellReady", Form::Frame, 0.05f, 1, {0, 0}, {2, 2}, {0xAEF54A, 1, 1}, false, Facing::Ground},
    {"lamp", Form::Spot, 0, 1, {0, 0}, {1.5f, 1.5f}, {0xFFE9A8, 0.5f, 0.5f}, true},
};

/// The same number from 0 to 1 for the same two.
float chanceOf(int index, int which) {
  std::uint32_t bits = std::uint32_t(index * 7 + which + 1) * 2654435761u;
  bits = (bits ^ bits >> 15) * 2246822519u;
  return float((bits ^ bits >> 13) & 0xFFFF) / 65535.f;
}

float mixed(const Range& range, float share) {
  return range.from + (range.to - range.from) * share;
}

void addSprite(const Emitter& emitter, int index, const DrawnEffect& effect, const Mat4& camera,
               std::vector<Sprite3d>& to) {
  const float length = emitter.time.to - emitter.time.from;
  float age = effect.age - emitter.time.from;
  if (emitter.repeats) age = std::fmod(age + length * float(index) / float(emitter.count), length);
  if (age < 0 || (length > 0 && age >= length)) return;
  const float share = length > 0 ? age / length : 0;

  const float turn = 2 * glm::pi<float>() * (float(index) + chanceOf(index, 0)) / float(emitter.count);
  const Vec3 side(std::sin(turn), 0, std::cos(turn));
  const float force = 0.5f + chanceOf(index, 1);
  const Vec3 way = side * (emitter.spread * chanceOf(index, 2) + emitter.outwards * force * age) +
                   Vec3(0, emitter.upwards * force * age - emitter.weight * age * age / 2, 0);

  Sprite3d& sprite = to.emplace_back();
  sprite.form = emitter.form;
  sprite.detail = emitter.detail;
  sprite.at = Vec3(effect.matrix * Vec4(way, 1));
  sprite.isLight = emitter.isLight;
  const Color tone = Color::hex(emitter.tone.color);
  const float opacity = emitter.tone.from + (emitter.tone.to - emitter.tone.from) * share;
  sprite.color = {tone.r * effect.tint.r, tone.g * effect.tint.g, tone.b * effect.tint.b,
                  opacity * effect.tint.a};

  const float size = mixed(emitter.size, share);
  const Vec3 viewRight(camera[0][0], camera[1][0], camera[2][0]),
      viewUp(camera[0][1], camera[1][1], camera[2][1]);
  switch (emitter.facing) {
    case Facing::Viewer: {
      const float scale = glm::length(Vec3(effect.matrix[0])) * size;
      const float angle = emitter.count > 1 && emitter.form == Form::Square ? turn * 3 + age * 6 : 0;
      sprite.right = (viewRight * std::cos(angle) + viewUp * std::sin(angle)) * scale;
      sprite.up = (viewUp * std::cos(angle) - viewRight * std::sin(angle)) * scale;
      break;
    }
    case Facing::Ground:
      sprite.right = Vec3(effect.matrix[0]) * size;
      sprite.up = Vec3(effect.matrix[2]) * size;
      break;
    case Facing::Forward: {
      const Vec3 along = Vec3(effect.matrix[2]) / 2.f;
      const Vec3 toViewer(camera[0][2], camera[1][2], camera[2][2]);
      sprite.at += along;
      sprite.up = along;
      sprite.right = glm::normalize(glm::cross(along, toViewer) + Vec3(1e-6f)) * size;
      break;
    }
  }
}

}  // namespace

void addEffect(const DrawnEffect& effect, const Mat4& camera, std::vector<Sprite3d>& to) {
  const auto isKnown = [&](std::string_view kind) {
    return std::any_of(std::begin(kEmitters), std::end(kEmitters),
                       [&](const Emitter& e) { return e.kind == kind; });
  };
  const std::string_view kind = isKnown(effect.kind) ? std::string_view(effect.kind) : "hit";
  for (const Emitter& emitter : kEmitters) {
    if (emitter.kind != kind) continue;
    for (int i = 0; i < emitter.count; ++i) addSprite(emitter, i, effect, camera, to);
  }
}

}  // namespace eng
