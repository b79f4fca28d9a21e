// The base of everything that shows, arranges or guards the interface.
#pragma once

#include "engine/base/math.h"
#include "engine/scene/component.h"
#include "engine/ui/pointer.h"

namespace eng {

/// A widget fills its object's rectangle.
class Widget : public Component {
 public:
  Widget* asWidget() final { return this; }

  /// Whether the pointer over the rectangle stops here instead of reaching what lies behind.
  virtual bool catchesPointer() const { return false; }
  /// Whether the pointer at a point of the world can't reach this object, nor anything below it in the tree.
  virtual bool shutsOut(Vec2 /*point*/) const { return false; }
};

/// A widget that is pressed. Presses on it go no further up the tree.
class PressWidget : public Widget, public PointerHandler {
 public:
  bool clickable = true;
  /// Pressed at this moment; drawn so.
  bool isHeld() const { return held_; }

  /// A picture on the same object decides by itself whether it lets the pointer through.
  bool catchesPointer() const override;

 protected:
  void pointerDown(const Pointer&) override { held_ = clickable; }
  void pointerUp(const Pointer&) override { held_ = false; }
  void workingChanged(bool /*working*/) override { held_ = false; }

 private:
  bool held_ = false;
};

/// A point of the world in the coordinates of an object, whose origin is the pivot of its rectangle.
Vec2 toLocal(const Object& object, Vec2 point);
/// Whether a point of the world lies in an object's rectangle.
bool rectContains(const Object& object, Vec2 point);

}  // namespace eng
