// Turns what the pointer does into events for the objects under it.
#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "engine/ui/pointer.h"

namespace eng {

class Input;

class PointerRouter {
 public:
  /// `over` is the topmost object under the pointer, if any.
  void frame(const Input& input, const Ref<Object>& over);
  /// See Ui::showsAnother.
  void showsAnother(const Object& widget);
  /// Whether the press that is held counts for nothing.
  bool ignoresPress() const { return ignoresPress_; }

 private:
  using Event = void (PointerHandler::*)(const Pointer&);

  void hover();
  void press();
  /// Whether this is the second press of a double click whose first one has put something else there.
  bool isMeantForWhatWas() const;
  void drag();
  void release();

  /// Tells all handlers of one object. Returns whether one of them kept the event.
  bool tell(const Ref<Object>& object, Event event) const;
  /// Tells the object or those above it, until one keeps the event.
  void tellNearest(Ref<Object> object, Event event) const;
  void tellDragger(Event event) const;

  Pointer pointer_;
  std::vector<Ref<Object>> under_;  ///< the object under the pointer and all above it
  Ref<Object> pressed_;             ///< the object under the pointer when it went down, until it goes up
  Ref<Object> clicked_;             ///< where a click would go, until the press turns into a drag
  Ref<Component> dragger_;          ///< the handler that took the drag
  Ref<Object> lastClicked_;
  double lastClick_ = -1;  ///< real time
  bool ignoresPress_ = false;
};

}  // namespace eng
