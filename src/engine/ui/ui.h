// Layout of the interface and where the pointer's events go.
#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/ui/canvas.h"
#include "engine/ui/pointer.h"
#include "engine/ui/widgets.h"

namespace eng {

class Camera;

class Ui {
 public:
  Ui();
  ~Ui();

  /// The window's size in pixels, which decides how much the canvases show.
  void setScreen(Vec2 pixels);
  /// What the canvases show, in canvas units: at least Canvas::kSize in one direction.
  Vec2 visibleSize() const;

  /// Whether the pointer is over a widget that takes it.
  bool pointerIsOverUi() const;
  /// Widgets that take the pointer at a point of the screen, topmost first.
  std::vector<Ref<Object>> hits(Vec2 screen) const;
  /// The middle of a widget on the screen, if it is shown inside the window.
  bool screenPointOf(const Object& widget, Vec2& screen) const;

  // Points of the screen, in canvas units from the lower left corner, and of the world
  Vec3 screenToWorld(Vec2 screen) const;  ///< on the canvases
  Vec2 screenToLocal(Vec2 screen, const Object& rectangle) const;

  /// Handles the pointer and keys, then lays out what changed. Called by the world.
  void frame();
  /// Lays out now, for code that reads sizes it has just changed.
  void layOut();

 private:
  struct Data;
  std::unique_ptr<Data> data_;
};

}  // namespace eng
