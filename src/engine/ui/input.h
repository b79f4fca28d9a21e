// What the player's hands do.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/math.h"

namespace eng {

/// Filled by the window or by a script, read by code that polls. Places are in canvas units from the lower
/// left corner of the window.
class Input {
 public:
  enum class Phase { Began, Moved, Still, Ended };
  struct Touch {
    int id = 0;
    Phase phase = Phase::Began;
    Vec2 position{0, 0};
    Vec2 moved{0, 0};
  };

  // Asked by the game, valid for one frame
  const std::vector<Touch>& touches() const { return touches_; }
  Vec2 pointer() const { return pointer_; }
  // Buttons: 0 left, 1 right
  bool buttonDown(int button) const { return changed_ & held_ & bit(button); }  ///< went down in this frame
  bool buttonUp(int button) const { return changed_ & ~held_ & bit(button); }   ///< went up in this frame
  bool buttonHeld(int button) const { return held_ & bit(button); }
  float wheel() const { return wheel_; }
  const std::string& typed() const { return typed_; }
  /// Keys go by SDL's names, like "Escape" and "Backspace".
  bool keyDown(std::string_view key) const;
  const std::vector<std::string>& keysDown() const { return keys_; }
  /// A text input has taken this frame's keys, which mean nothing else then.
  void takeKeys() { keys_.clear(); }

  // Told by the window or a script, taken up at the next frame
  void movePointer(Vec2 position) { told_.push_back({Told::What::Move, position}); }
  void pressButton(int button, bool down) {
    told_.push_back({down ? Told::What::Press : Told::What::Release, {}, button});
  }
  /// A finger, by any number of its own. Without fingers the left button is the only touch.
  void touch(int id, Phase phase, Vec2 position) {
    told_.push_back({Told::What::Touch, position, id, {}, phase});
  }
  void turnWheel(float steps) { told_.push_back({Told::What::Wheel, {0, steps}}); }
  void typeText(std::string_view text) { told_.push_back({Told::What::Text, {}, 0, std::string(text)}); }
  void pressKey(std::string_view key) { told_.push_back({Told::What::Key, {}, 0, std::string(key)}); }

 private:
  friend class World;
  struct Told {
    enum class What { Move, Press, Release, Touch, Wheel, Text, Key } what;
    Vec2 amount{0, 0};  ///< the position, or how far the wheel was turned
    int button = 0;     ///< or finger
    std::string text{};
    Phase phase = Phase::Began;
  };
  /// Turns what was told into this frame's state. A frame ends with a press or release, so that none is lost
  /// and each happens where the pointer was, and before a text that was typed after a key like "Backspace".
  void beginFrame();
  void moveFinger(const Told& told);
  static unsigned bit(int button) { return 1u << button; }

  std::vector<Told> told_;
  std::vector<Touch> touches_, fingers_;
  Vec2 pointer_{0, 0};
  unsigned held_ = 0, changed_ = 0;  ///< a bit for each button
  float wheel_ = 0;
  std::string typed_;
  std::vector<std::string> keys_;
};

}  // namespace eng
