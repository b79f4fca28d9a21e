// Draws the interface: the canvases of the world with all their widgets.
#pragma once

#include <memory>

#include "engine/view/widget_painter.h"

namespace eng {

class UiView {
 public:
  explicit UiView(MakePortrait makePortrait);
  ~UiView();

  /// Over what the current framebuffer, of that many pixels, holds.
  void draw(int width, int height);
  /// Whether what was drawn last hides everything below.
  bool coversAll() const;

 private:
  struct Data;
  std::unique_ptr<Data> data_;
};

}  // namespace eng
