// Tells whoever wants to know that the player pressed something, whatever it is.
#pragma once

#include "engine/base/event.h"
#include "engine/scene/object.h"
#include "engine/ui/widget.h"

namespace eng {

/// A button, toggle or list that answers to the click. Told before it acts.
inline Event<const Ref<Object>&> onPlayerPress;

/// For the widgets: whether a click counts. If so, all are told.
inline bool takesClick(const PressWidget& widget) {
  if (widget.clickable) onPlayerPress(widget.object());
  return widget.clickable;
}

}  // namespace eng
