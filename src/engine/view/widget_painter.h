// What each kind of widget looks like.
#pragma once

#include <functional>
#include <string>

#include "engine/ui/arrange.h"
#include "engine/ui/widgets.h"
#include "engine/view/painter2d.h"

namespace eng {

/// Pixels of a sprite's portrait with a transparent background.
using MakePortrait = std::function<Pixels(const Sprite& sprite, int width, int height)>;

/// How an object's widgets are drawn at the moment.
struct WidgetLook {
  Area area{};             ///< the object's rectangle
  bool isLit = false;      ///< the pointer is over it, and it can be pressed
  bool isOn = false;       ///< a toggle in this state
  bool caretShows = true;  ///< it blinks
  // These count for what lies below in the tree too
  bool isOff = false;   ///< part of something that can't be pressed now
  Color ink{}, text{};  ///< instead of white, on the shape around
  bool isTile = false;  ///< that shape, so that icons need none of their own
};

class WidgetPainter {
 public:
  WidgetPainter(Painter2d& painter, MakePortrait makePortrait)
      : painter_(painter), makePortrait_(std::move(makePortrait)) {}

  /// The shape that an image is drawn with; nullptr for none.
  static const Style* styleOf(const Image& image, const WidgetLook& look);
  /// Draws nothing for widgets that only arrange or guard others.
  void draw(Component& widget, const WidgetLook& look);
  /// Shows how far the content is scrolled. Drawn after it.
  void drawBar(const ScrollArea& scrollArea, const WidgetLook& look);

 private:
  void draw(const Image& image, const WidgetLook& look);
  void draw(const Label& label, const WidgetLook& look);
  void draw(const TextInput& input, const WidgetLook& look);
  void draw(const DropDown& dropDown, const WidgetLook& look);
  void draw(const Slider& slider, const WidgetLook& look);
  void draw(const Toggle& toggle, const WidgetLook& look);
  void draw(const Sprite& sprite, const Area& area, bool hasShape, bool isOnTile, const Color& color);
  void draw(const TextLayout& layout, const WidgetLook& look, float outline = 0, const Color& around = {});

  Painter2d& painter_;
  MakePortrait makePortrait_;
};

}  // namespace eng
