// The surfaces that widgets live on.
#pragma once

#include "engine/base/math.h"
#include "engine/scene/component.h"

namespace eng {

/// Canvases measure 1920 x 1080 units and are scaled to the window; a wider or higher window shows more at the
/// sides. All canvases lie over each other in the world, so that widgets can move between them in place.
class Canvas final : public Component {
 public:
  static constexpr Vec2 kSize{1920, 1080};
  /// Where the middle of all canvases is in the world, far from any battlefield.
  static constexpr Vec3 kOrigin{0, 0, 20000};

  int order = 0;      ///< higher ones are drawn over lower ones
  bool drawn = true;  ///< an active canvas that isn't drawn gets no pointer either; its behaviours go on
};

/// Fades and guards everything below it.
class Group final : public Component {
 public:
  float alpha = 1;
  bool takesPointer = true;
};

}  // namespace eng
