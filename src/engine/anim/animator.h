// Animation state machines. They run headless too: units only shoot when their clip says so.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/anim/controller.h"
#include "engine/scene/component.h"

namespace eng {

/// Under a canvas it runs in real time, so that menus open while the battle's clock stands; elsewhere in game
/// time. Events of a clip call the action of that name on a behaviour of this object, or of the nearest one
/// above. Switching it off and on starts again at the first state.
class Animator final : public Component {
 public:
  /// Replacing it starts at the new one's first state. Set triggers stay set.
  std::shared_ptr<const AnimatorController> controller;
  /// Scales playback; 0 freezes, and triggers wait.
  float speed = 1;

  /// Stays set until a transition uses it or it is reset. Names that the controller doesn't know do nothing.
  void setTrigger(std::string_view name);
  void resetTrigger(std::string_view name) { std::erase(triggers_, name); }
  void resetAllTriggers() { triggers_.clear(); }
  bool triggerIsSet(std::string_view name) const;

  /// Jumps to a state's beginning. Returns false when there is no such state.
  bool play(std::string_view state);

  /// What is played now, for drawing too; nullptr without a controller.
  const AnimatorState* clip() const;
  /// Seconds into the clip.
  float clipTime() const { return moment().time; }
  /// Share of the clip played; above 1 counts the rounds of a looping one.
  float normalizedTime() const;

  void advance(float seconds) override;

 protected:
  void workingChanged(bool working) override;

 private:
  struct Moment {
    std::shared_ptr<const AnimatorController> in;
    std::size_t state = 0;
    std::size_t nextEvent = 0;
    int rounds = 0;
    float time = 0;
  };
  /// The beginning of the first state after the controller was replaced.
  Moment& moment() const;
  /// The transition that is due: one whose trigger is set, or, at the clip's end, one without a trigger.
  const Transition* dueTransition(bool atEnd) const;
  void raise(const ClipEvent& event);

  mutable Moment moment_;
  std::vector<std::string> triggers_;
};

}  // namespace eng
