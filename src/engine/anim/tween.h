// Movements from one value to another in a given time.
#pragma once

#include <functional>

#include "engine/base/math.h"
#include "engine/scene/component.h"

namespace eng {

enum class Ease { Linear, In, Out, InOut, OutBack };

/// A movement that content gives to an object: restarted, paused and switched by code. Runs in real time under a
/// canvas, else in game time.
class Tween final : public Component {
 public:
  enum class What { Position, Scale, Alpha };
  What what = What::Scale;
  Vec3 from{1, 1, 1};
  Vec3 to{1, 1, 1};
  float duration = 0.3f;  ///< seconds
  Ease ease = Ease::Out;
  bool loop = false;  ///< there and back without end

  void restart();
  void setPaused(bool paused) { paused_ = paused; }
  bool running() const;
  /// Called by the world.
  void advance(float seconds) override;

 protected:
  void workingChanged(bool working) override;

 private:
  void show() const;
  float time_ = 0;
  bool paused_ = false;
};

/// Moves an object from where it is; replaces an earlier movement of the same value. `done` runs at the end, not
/// when the object or the movement ends early.
void tweenLocalPosition(Object& object, const Vec3& to, float seconds, Ease ease = Ease::Linear,
                        std::function<void()> done = {});
void tweenPosition(Object& object, const Vec3& to, float seconds, Ease ease = Ease::Linear,
                   std::function<void()> done = {});
void tweenScale(Object& object, const Vec3& to, float seconds, Ease ease = Ease::Linear,
                std::function<void()> done = {});
void tweenAlpha(Object& object, float to, float seconds, Ease ease = Ease::Linear,
                std::function<void()> done = {});
void stopTweens(Object& object);

}  // namespace eng
