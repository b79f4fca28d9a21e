// Movements from one value to another in a given time: real time under a canvas, else game time.
#pragma once

#include <functional>

#include "engine/base/math.h"
#include "engine/scene/component.h"

namespace eng {

enum class Ease { Linear, In, Out, InOut, OutBack };
/// How far a movement is after a share of its time, both 0 to 1; OutBack goes beyond on its way.
float eased(Ease ease, float share);

/// A movement that content gives to an object. Begins whenever it is switched on.
class Tween final : public Component {
 public:
  enum class What { Position, Scale, Alpha };
  What what = What::Scale;
  Vec3 from{1, 1, 1};  ///< a local position or scale; of an alpha only x counts
  Vec3 to{1, 1, 1};
  float duration = 0.3f;  ///< seconds
  Ease ease = Ease::Out;
  bool loop = false;  ///< there and back without end

  /// Ends a pause too.
  void restart();
  void setPaused(bool paused) { paused_ = paused; }
  bool running() const { return working() && !paused_ && (loop || time_ < duration); }

  void advance(float seconds) override;

 protected:
  void workingChanged(bool working) override;

 private:
  void show() const;

  float time_ = 0;
  bool paused_ = false;
};

/// Moves an object from where it is; replaces an earlier movement of the same value. `done` runs at the end,
/// but not when the movement is replaced or stopped or the object goes. An object that is switched off jumps
/// to the end.
void tweenLocalPosition(Object& object, const Vec3& to, float seconds, Ease ease = Ease::Linear,
                        std::function<void()> done = {});
void tweenPosition(Object& object, const Vec3& to, float seconds, Ease ease = Ease::Linear,
                   std::function<void()> done = {});
void tweenScale(Object& object, const Vec3& to, float seconds, Ease ease = Ease::Linear,
                std::function<void()> done = {});
/// Ends the movements above where they are.
void stopTweens(Object& object);

}  // namespace eng
