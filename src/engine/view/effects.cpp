/*
 * Works out the sprites of an effect for one moment and keeps nothing between calls: a particle's
 * way, force and size follow from its index and the effect's age, so the same input gives the same
 * sprites. addEffect() goes through the emitters and their particles, and addSprite() appends one
 * sprite for each that is alive.
 */
#include "engine/view/effects.h"

#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <glm/gtc/constants.hpp>

namespace eng {

namespace {

/// The same number from 0 to 1 for the same two.
float chanceOf(int index, int which) {
  // Unsigned numbers wrap, so the products only mix bits. The low 16 bits over 65535 then give 0
  // to 1, both included.
  std::uint32_t bits = std::uint32_t(index * 7 + which + 1) * 2654435761u;
  bits = (bits ^ bits >> 15) * 2246822519u;
  return float((bits ^ bits >> 13) & 0xFFFF) / 65535.f;
}

void addSprite(const Emitter& emitter, int index, const DrawnEffect& effect, const Mat4& camera,
               std::vector<Sprite3d>& to) {
  float age = effect.age - emitter.start;
  // Spreads the particles evenly over one life: with a life of 2 and a count of 4 they are 0, 0.5,
  // 1 and 1.5 ahead, and fmod brings them round again.
  if (emitter.repeats)
    age = std::fmod(age + emitter.life * float(index) / float(emitter.count), emitter.life);
  // Without repeating, a life of 0 never ends; share then stays 0, which keeps the first size and
  // opacity.
  if (age < 0 || (emitter.life > 0 && age >= emitter.life)) return;
  const float share = emitter.life > 0 ? age / emitter.life : 0;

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
  const Color &own = emitter.color, &tint = effect.tint;
  const float opacity = glm::mix(emitter.opacity.x, emitter.opacity.y, share);
  sprite.color = {own.r * tint.r, own.g * tint.g, own.b * tint.b, opacity * tint.a};

  const float size = glm::mix(emitter.size.x, emitter.size.y, share);
  // glm indexes columns first, so these are the first two rows of the camera matrix: the viewer's
  // right and up in the world.
  const Vec3 viewRight(camera[0][0], camera[1][0], camera[2][0]),
      viewUp(camera[0][1], camera[1][1], camera[2][1]);
  switch (emitter.facing) {
    case Facing::Viewer: {
      const float scale = glm::length(Vec3(effect.matrix[0])) * size;
      const float angle = emitter.count > 1 && emitter.form == SpriteForm::Square ? turn * 3 + age * 6 : 0;
      sprite.right = (viewRight * std::cos(angle) + viewUp * std::sin(angle)) * scale;
      sprite.up = (viewUp * std::cos(angle) - viewRight * std::sin(angle)) * scale;
      break;
    }
    case Facing::Ground:
      sprite.right = Vec3(effect.matrix[0]) * size;
      sprite.up = Vec3(effect.matrix[2]) * size;
      break;
    case Facing::Forward: {
      // The place moves by half the forward axis and up gets that same half, so the length comes
      // from the matrix and only the width from size.
      const Vec3 along = Vec3(effect.matrix[2]) / 2.f;
      const Vec3 toViewer(camera[0][2], camera[1][2], camera[2][2]);
      sprite.at += along;
      sprite.up = along;
      // Square to both the axis and the view, which turns the sprite around its axis to the
      // viewer. The tiny addend keeps normalize from dividing by zero when looking straight along
      // the axis.
      sprite.right = glm::normalize(glm::cross(along, toViewer) + Vec3(1e-6f)) * size;
      break;
    }
  }
}

}  // namespace

void addEffect(const DrawnEffect& effect, const Mat4& camera, std::vector<Sprite3d>& to) {
  if (!effect.kind) return;
  for (const Emitter& emitter : effect.kind->emitters) {
    for (int i = 0; i < emitter.count; ++i) addSprite(emitter, i, effect, camera, to);
  }
}

}  // namespace eng
