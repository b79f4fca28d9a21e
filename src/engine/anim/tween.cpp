/*
 * Changes an object's position, scale or alpha over time in two ways. A Tween stays on its object
 * and starts again whenever it begins to work. The tween functions instead add a Movement, at most
 * one for each kind of value, which removes itself at the end. Both turn elapsed time into a
 * share, bend it with eased() and write the result through a Setter.
 */
#include "engine/anim/tween.h"

#include <algorithm>
#include <cmath>

#include "engine/look/look.h"
#include "engine/scene/object.h"
#include "engine/ui/canvas.h"

namespace eng {

namespace {

// A model's own tint comes first, then a group. With neither, a group is added and stays on the
// object.
float& alphaOf(Object& object) {
  if (const Ref<Model> model = object.get<Model>()) return model->tint.a;
  if (const Ref<Group> group = object.get<Group>()) return group->alpha;
  return object.add<Group>().alpha;
}

using Setter = void (*)(Object& object, const Vec3& value);

void setLocalPosition(Object& object, const Vec3& value) {
  object.setLocalPosition(value);
}
void setPosition(Object& object, const Vec3& value) {
  object.setPosition(value);
}
void setScale(Object& object, const Vec3& value) {
  object.setLocalScale(value);
}
void setAlpha(Object& object, const Vec3& value) {
  alphaOf(object) = value.x;
}

/// A movement that code asked for. The copy of an object has none: there it only goes.
class Movement final : public Component {
 public:
  Tween::What what = Tween::What::Position;
  Setter set = nullptr;  ///< none once it is over
  Vec3 from{0, 0, 0}, to{0, 0, 0};
  float duration = 0;
  Ease ease = Ease::Linear;
  std::function<void()> done;

  void advance(float seconds) override {
    time_ += seconds;
    // A duration of 0 fails this test, so it goes straight to the end value without a division.
    if (set && time_ < duration) {
      set(object(), glm::mix(from, to, eased(ease, time_ / duration)));
      return;
    }
    if (set) set(object(), to);
    // `done` is moved out first because destroyNow() ends the component that holds it. Calling it
    // last lets it start a new movement of the same value.
    const auto call = set ? std::move(done) : nullptr;
    destroyNow();
    if (call) call();
  }

 protected:
  void workingChanged(bool) override {
    // Emptying `set` along with the jump keeps a later advance() from writing the value again or
    // running `done`.
    if (set && !object().active()) std::exchange(set, nullptr)(object(), to);
  }

 private:
  float time_ = 0;
};

template <class Which>
void stop(Object& object, Which which) {
  for (const auto& component : object.components()) {
    const auto* movement = dynamic_cast<const Movement*>(component.get());
    if (movement && which(*movement)) component->destroyNow();
  }
}

void move(Object& object, Tween::What what, Setter set, const Vec3& from, const Vec3& to, float seconds,
          Ease ease, std::function<void()> done) {
  // Local and world movements both count as Position, so either replaces the other. This comes
  // before the test for an inactive object, so an old movement can't overwrite the jump.
  stop(object, [&](const Movement& earlier) { return earlier.what == what; });
  if (!object.active()) return set(object, to);
  auto& movement = object.add<Movement>();
  movement.what = what;
  movement.set = set;
  movement.from = from;
  movement.to = to;
  movement.duration = seconds;
  movement.ease = ease;
  movement.done = std::move(done);
}

}  // namespace

float eased(Ease ease, float share) {
  const float left = 1 - share;
  switch (ease) {
    case Ease::Linear:
      return share;
    case Ease::In:
      return share * share;
    case Ease::Out:
      return 1 - left * left;
    case Ease::InOut:
      // Both halves give 0.5 at the middle, so the curve has no jump.
      return share < 0.5f ? 2 * share * share : 1 - 2 * left * left;
    case Ease::OutBack:
      // At half the time this is 1 - 0.25 * (1.35 - 1.7) = 1.0875.
      return 1 - left * left * (2.7f * left - 1.7f);  // a tenth too far, then back
  }
  return share;
}

void Tween::restart() {
  time_ = 0;
  paused_ = false;
  // Shows the start value at once, not only after the next advance().
  show();
}

void Tween::workingChanged(bool working) {
  if (working) restart();
}

void Tween::advance(float seconds) {
  if (!running()) return;
  time_ += seconds;
  show();
}

void Tween::show() const {
  // Without a duration the tween rests at `to`, looping or not.
  float share = duration > 0 ? time_ / duration : 1;
  // Folds time into there and back: a share of 1.25 becomes 0.75, and 2 is the start again.
  if (loop) share = 1 - std::abs(std::fmod(share, 2.f) - 1);
  // The order must match Tween::What, whose value is the index.
  constexpr Setter kSetters[] = {setLocalPosition, setScale, setAlpha};
  // The last step usually overshoots the duration; the cap makes it land on `to`.
  kSetters[int(what)](object(), glm::mix(from, to, eased(ease, std::min(share, 1.f))));
}

void tweenLocalPosition(Object& object, const Vec3& to, float seconds, Ease ease,
                        std::function<void()> done) {
  move(object, Tween::What::Position, setLocalPosition, object.localPosition(), to, seconds, ease,
       std::move(done));
}

void tweenPosition(Object& object, const Vec3& to, float seconds, Ease ease, std::function<void()> done) {
  move(object, Tween::What::Position, setPosition, object.position(), to, seconds, ease, std::move(done));
}

void tweenScale(Object& object, const Vec3& to, float seconds, Ease ease, std::function<void()> done) {
  move(object, Tween::What::Scale, setScale, object.localScale(), to, seconds, ease, std::move(done));
}

void stopTweens(Object& object) {
  stop(object, [](const Movement&) { return true; });
}

}  // namespace eng
