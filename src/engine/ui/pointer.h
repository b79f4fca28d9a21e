// The pointer, and who hears of it.
#pragma once

#include "engine/base/math.h"
#include "engine/scene/ref.h"

namespace eng {

class Object;

/// A press, drag or touch. On a PC the left mouse button is touch 0.
struct Pointer {
  int id = 0;
  Vec2 screen{0, 0};     ///< in canvas units from the lower left corner
  Vec2 moved{0, 0};      ///< since the last event
  Vec2 pressedAt{0, 0};  ///< like `screen`
  float wheel = 0;       ///< steps, away from the player
  Ref<Object> over;      ///< the topmost widget under it, or the object of the nearest collider

  /// Called by a handler that leaves the event to what lies above it in the tree.
  void passOn() const { passedOn = true; }
  mutable bool passedOn = false;

  /// Called on release by a handler for which the press was more than a click, which it isn't for anybody
  /// then.
  void endsWithoutClick() const { clicks = false; }
  mutable bool clicks = true;
};

/// A component that is also one of these hears of the pointer over its own object and over what lies below it
/// in the tree: over widgets, and over colliders where no widget takes the pointer.
class PointerHandler {
 public:
  virtual ~PointerHandler() = default;

  // Heard by all handlers under the pointer
  virtual void pointerEntered(const Pointer&) {}
  virtual void pointerLeft(const Pointer&) {}

  // Heard by the nearest object that doesn't pass the event on, as the empty ones here do
  virtual void pointerDown(const Pointer& pointer) { pointer.passOn(); }
  /// Wherever it is by then; also when the press has turned into a drag of something else.
  virtual void pointerUp(const Pointer& pointer) { pointer.passOn(); }
  /// Pressed and released on the same object without a drag.
  virtual void pointerClicked(const Pointer& pointer) { pointer.passOn(); }
  virtual void wheelTurned(const Pointer& pointer) { pointer.passOn(); }

  /// Asked when a press has moved more than 12 units. The nearest one that wants the drag gets all of it.
  virtual bool wantsDrag(const Pointer&) const { return false; }
  virtual void dragBegan(const Pointer&) {}
  virtual void dragged(const Pointer&) {}
  virtual void dragEnded(const Pointer&) {}
};

}  // namespace eng
