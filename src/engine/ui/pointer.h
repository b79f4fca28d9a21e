// The pointer and what it does to the interface and the map.
#pragma once

#include "engine/base/math.h"
#include "engine/scene/ref.h"

namespace eng {

class Object;

/// A press, drag or touch. On a PC the left mouse button is touch 0.
struct Pointer {
  int id = 0;
  Vec2 screen{0, 0};  ///< in canvas units from the lower left corner
  Vec2 moved{0, 0};   ///< since the last event
  Vec2 pressedAt{0, 0};
  Ref<Object> over;   ///< the topmost widget under it, or the object of the first collider
};

/// A behaviour that is also one of these hears of the pointer on its own object and on what lies below it in the
/// tree. What it does not override goes on to the nearest handler above.
class PointerHandler {
 public:
  virtual ~PointerHandler() = default;
  virtual void pointerEntered(const Pointer&) {}
  virtual void pointerLeft(const Pointer&) {}
  virtual void pointerDown(const Pointer&) {}
  virtual void pointerUp(const Pointer&) {}
  /// Pressed and released on the same object without a drag.
  virtual void pointerClicked(const Pointer&) {}
  /// Whether drags are taken here; else they scroll or move what lies above.
  virtual bool wantsDrags() const { return false; }
  virtual void dragBegan(const Pointer&) {}
  virtual void dragged(const Pointer&) {}
  virtual void dragEnded(const Pointer&) {}
};

/// What the player's hands do. Filled by the window or by a script; read by code that polls.
class Input {
 public:
  enum class Phase { Began, Moved, Still, Ended };
  struct Touch {
    int id = 0;
    Phase phase = Phase::Began;
    Vec2 position{0, 0};  ///< canvas units from the lower left corner
    Vec2 moved{0, 0};
  };

  // Asked by the game, true or valid for one frame
  const std::vector<Touch>& touches() const { return touches_; }
  Vec2 pointer() const { return pointer_; }
  bool buttonDown(int button) const { return buttonsDown_ & 1 << button; }  ///< went down: 0 left, 1 right
  bool buttonHeld(int button) const { return buttonsHeld_ & 1 << button; }
  float wheel() const { return wheel_; }
  bool keyDown(std::string_view key) const;

  // Told by the window or a script, taken up at the next frame
  void movePointer(Vec2 position);
  void pressButton(int button, bool down);
  void turnWheel(float steps);
  void typeText(std::string_view text);
  void pressKey(std::string_view key);

 private:
  friend class World;
  friend class Ui;
  struct Told {
    enum class What { Move, Press, Release, Wheel, Text, Key } what;
    Vec2 position{0, 0};
    int button = 0;
    std::string text;
  };
  /// Turns what was told into this frame's state. At most one press or release a frame, so that none is lost.
  void beginFrame();

  std::vector<Told> told_;
  std::vector<Touch> touches_;
  Vec2 pointer_{0, 0};
  int buttonsDown_ = 0, buttonsUp_ = 0, buttonsHeld_ = 0;
  float wheel_ = 0;
  std::string typed_;
  std::vector<std::string> keys_;
};

}  // namespace eng
