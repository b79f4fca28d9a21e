/*
 * Gives decoration its movement. The light drifts and flickers in an endless routine begun by
 * started(), while turning and swinging are worked out anew in each frame from the game clock.
 */
#include "content/scenery/scenery.h"

#include <glm/geometric.hpp>
#include <glm/gtc/quaternion.hpp>

#include "engine/base/random.h"

namespace game {

BEHAVIOUR(LightAnimation) {
  FIELD(_radius);
  FIELD(_speed);
  FIELD(_randomIntensity);
}
BEHAVIOUR(RotateAnim) {
  FIELD(rotationObject).optional();
  FIELD(rotateDirection);
  FIELD(rotationSpeed);
  FIELD(pinpong);
  FIELD(oscillationAngle);
}
BEHAVIOUR(FindMe_EnenmyHome) {}

Ref<FindMe_EnenmyHome> FindMe_EnenmyHome::me;

void LightAnimation::started() {
  start(FlameAnimation());
}

Routine LightAnimation::FlameAnimation() {
  const Ref<Light> light = object().get<Light>();
  const Vec3 rest = object().position();
  const float strength = light->strength;
  while (true) {
    const Vec3 from = object().position();
    const float dimmed = light->strength;
    Vec3 away{1, 1, 1};
    // Draws again until the point lies within a ball of radius 1, so the light never strays
    // further than _radius. The starting value, about 1.73 long, forces the first draw.
    while (glm::length(away) > 1) {
      away = {chance().between(-1, 1), chance().between(-1, 1), chance().between(-1, 1)};
    }
    const float next = strength * chance().between(1 - _randomIntensity, 1 + _randomIntensity);
    // At a speed of 5 one flicker lasts about 0.2 seconds.
    for (float share = 0; share < 1; share += gameClock().delta() * _speed) {
      object().setPosition(glm::mix(from, rest + away * _radius, share));
      light->strength = glm::mix(dimmed, next, share);
      co_await nextFrame();
    }
    co_await nextFrame();
  }
}

void RotateAnim::frame() {
  if (!rotationObject) return;
  if (pinpong) {
    // With an angle of 10, way runs from 0 to 20 and is folded back at 10, so 13 becomes 7. Taking
    // it from the clock instead of adding up turns keeps the swing from drifting.
    const float way = std::fmod(float(gameClock().gameTime()) * rotationSpeed, 2 * oscillationAngle);
    rotationObject->setLocalAngles(rotateDirection *
                                   (way < oscillationAngle ? way : 2 * oscillationAngle - way));
  } else {
    const float turn = glm::radians(rotationSpeed * gameClock().delta());
    rotationObject->setLocalRotation(rotationObject->localRotation() *
                                     glm::angleAxis(turn, glm::normalize(rotateDirection)));
  }
}

}  // namespace game
