// Animation state machines. They run headless too: units only shoot when their clip says so.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/component.h"

namespace eng {

/// Described in content: states with clips, and the triggers that lead from one to the next.
struct AnimatorController;

/// Under a canvas it runs in real time, so that menus open while the battle's clock stands; elsewhere in game
/// time. Events of a clip call the action of that name on a behaviour of this object, or of the nearest one above.
class Animator final : public Component {
 public:
  /// Replacing it starts at the new one's first state.
  void setController(std::shared_ptr<const AnimatorController> controller);
  const std::shared_ptr<const AnimatorController>& controller() const { return controller_; }

  /// Stays set until a transition uses it or it is reset. Unknown names do nothing.
  void setTrigger(std::string_view name);
  void resetTrigger(std::string_view name);
  void resetAllTriggers();
  bool triggerIsSet(std::string_view name) const;

  /// Scales playback; 0 freezes.
  void setSpeed(float speed) { speed_ = speed; }
  float speed() const { return speed_; }

  /// Jumps to a state's beginning.
  void play(std::string_view state);
  const std::string& state() const;
  /// Share of the clip played; above 1 counts the rounds of a looping one.
  float normalizedTime() const;

  /// One frame's progress with its events. Called by the world.
  void advance(float seconds) override;

 protected:
  /// Switching off and on starts again at the first state.
  void workingChanged(bool working) override;

 private:
  void enter(int state);

  std::shared_ptr<const AnimatorController> controller_;
  std::vector<std::string> triggers_;
  int state_ = -1;
  float time_ = 0;  ///< seconds into the state's clip
  float speed_ = 1;
};

}  // namespace eng
