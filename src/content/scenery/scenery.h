// Small behaviours that scenes carry on their decoration.
#pragma once

#include "engine/look/look.h"
#include "game.h"

namespace game {

/// A light that flickers like a flame, around where and how bright it is at the start.
class LightAnimation final : public Behaviour {
 public:
  float _radius = 0.1f;           ///< world units that it may leave its place
  float _speed = 5;               ///< flickers a second
  float _randomIntensity = 0.2f;  ///< largest change, as a share

 protected:
  void started() override;

 private:
  Routine FlameAnimation();
};

/// Turns an object, or swings it there and back.
class RotateAnim final : public Behaviour {
 public:
  Ref<Object> rotationObject;
  Vec3 rotateDirection{0, 0, 1};
  float rotationSpeed = 1;  ///< degrees a second
  bool pinpong = false;
  float oscillationAngle = 10;  ///< degrees

 protected:
  void frame() override;
};

/// Marks the root of the enemy's half of a map with two bases.
class FindMe_EnenmyHome final : public Behaviour {
 public:
  static Ref<FindMe_EnenmyHome> me;

 protected:
  void created() override { me = *this; }
};

}  // namespace game
