// The surfaces that widgets live on.
#pragma once

#include "engine/base/math.h"
#include "engine/ui/widget.h"

namespace eng {

/// Canvases measure 1920 x 1080 units and are scaled to the window; a wider or higher window shows more at
/// the sides. All canvases lie over each other in the world, so that widgets can move between them in place.
/// One inside another is a part of it.
class Canvas final : public Widget {
 public:
  static constexpr Vec2 kSize{1920, 1080};
  /// Where the middle of all canvases is in the world, far from any battlefield.
  static constexpr Vec3 kOrigin{0, 0, 20000};
  /// Closed panels are parked this far to the right of their anchors: active, but neither drawn nor pressed.
  static constexpr float kParked = 8000;

  int order = 0;      ///< higher ones are drawn over lower ones
  bool drawn = true;  ///< an active canvas that isn't drawn gets no pointer either; its behaviours go on

  bool shutsOut(Vec2) const override { return !drawn; }

 protected:
  void workingChanged(bool working) override;
};

/// Fades and guards everything below it.
class Group final : public Widget {
 public:
  float alpha = 1;
  bool takesPointer = true;

  bool shutsOut(Vec2) const override { return !takesPointer; }
};

/// Whether an object is not to be seen, with all below it: switched off, scaled to 0 or parked.
bool isHidden(const Object& object);

}  // namespace eng
