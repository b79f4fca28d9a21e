// The interface as a whole: what the pointer does to it, its layout, and where things are on the screen.
#pragma once

#include <memory>
#include <vector>

#include "engine/ui/arrange.h"
#include "engine/ui/canvas.h"
#include "engine/ui/widgets.h"

namespace eng {

class Ui {
 public:
  Ui();
  ~Ui();

  /// The window's size in pixels, which decides how much the canvases show.
  void setScreen(Vec2 pixels);
  /// What the canvases show, in canvas units: at least Canvas::kSize.
  Vec2 visibleSize() const;
  /// Those that are drawn, the lowest first.
  std::vector<Ref<Canvas>> canvases() const;

  /// Whether the pointer is over a widget that takes it, or was when the first half of a double click took it
  /// away.
  bool pointerIsOverUi() const;
  /// Widgets that take the pointer at a point of the screen, topmost first.
  std::vector<Ref<Object>> hits(Vec2 screen) const;
  /// The middle of the part of a widget that lies in the window and its scroll areas. Returns false when
  /// there is none or the widget is hidden. Other widgets may cover it.
  bool screenPointOf(const Object& widget, Vec2& screen) const;

  // Points of the screen, in canvas units from the lower left corner, and of the world
  Vec3 screenToWorld(Vec2 screen) const;        ///< on the canvases
  Vec2 worldToScreen(const Vec3& point) const;  ///< of a point on the canvases
  Vec2 screenToLocal(Vec2 screen, const Object& rectangle) const;

  /// Told of a widget that shows something else from now on. The second half of a double click on it or below
  /// it was meant for what it showed before, and does nothing.
  void showsAnother(const Object& widget);

  /// The text input that gets what the player types.
  Ref<TextInput> focus;

  /// Handles the pointer and keys. Called by the world at the start of a frame.
  void frame();
  /// Places what rows, columns and grids hold. Called by the world once a frame, and by code that reads sizes
  /// it has just changed.
  void layOut();

 private:
  friend class Canvas;
  friend class Flow;
  struct Data;
  std::unique_ptr<Data> data_;
};

}  // namespace eng
