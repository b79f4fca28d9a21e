// What the interface remembers from frame to frame. For its own sources.
#pragma once

#include "engine/ui/pointer_router.h"
#include "engine/ui/ui.h"

namespace eng {

struct Ui::Data {
  Vec2 visible = Canvas::kSize;
  std::vector<Ref<Canvas>> canvases;  ///< in the order in which they first worked
  std::vector<Ref<Flow>> flows;
  int restlessFrames = 0;  ///< how many frames in a row the flows have found no rest
  PointerRouter pointer;
  bool pointerIsOverWidget = false;
};

}  // namespace eng
