// Draws flat shapes, pictures and letters: thousands of them in one call.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/math.h"
#include "engine/look/theme.h"
#include "engine/text/fonts.h"
#include "engine/ui/widgets.h"
#include "engine/view/pixels.h"

namespace eng {

/// An upright rectangle. Here as everywhere in the interface, y goes upwards.
struct Area {
  Vec2 low{0, 0}, high{0, 0};

  Vec2 size() const { return high - low; }
  Vec2 middle() const { return (low + high) * 0.5f; }
  Area grown(float by) const { return {low - by, high + by}; }
  /// A part of it, from shares of its width and height.
  Area part(Vec2 from, Vec2 to) const { return {low + size() * from, low + size() * to}; }
  bool empty() const { return low.x >= high.x || low.y >= high.y; }
};
Area overlap(const Area& a, const Area& b);

class Painter2d {
 public:
  /// Where local units lie on the target, in pixels from its lower left corner.
  struct Place {
    Vec2 origin{0, 0};
    Vec2 right{1, 0}, up{0, 1};  ///< what one unit to the right and one upwards are

    Vec2 at(Vec2 local) const { return origin + right * local.x + up * local.y; }
    float scale() const;
    /// The pixels that an area touches.
    Area around(const Area& area) const;
  };
  /// Applies to all that is drawn; set and put back by the caller.
  struct State {
    Place place;
    Area clip;     ///< in pixels
    Color tint{};  ///< multiplies all colours
    Material material = Material::Normal;
    float pie = 1;  ///< draws only this share of each shape, clockwise from the top
  };
  State state;

  Painter2d();
  ~Painter2d();

  /// Starts a picture of that many pixels, over what the current framebuffer holds, and resets the state.
  void begin(int width, int height);
  /// Draws what was painted since begin().
  void finish();

  /// How many shapes this picture has so far.
  std::size_t count() const;
  /// Whether one of them hides everything below.
  bool coversAll() const;
  /// Shapes that outlive what they show.
  struct Copy;
  /// Those of the last picture from one count up to another.
  std::shared_ptr<const Copy> copyOfLast(std::size_t from, std::size_t to) const;
  /// Paints them where they were.
  void repeat(const Copy& copy, float alpha);

  void box(const Area& area, const Fill& fill);
  /// A shape of the theme; a lit one is a little lighter, for what the pointer is over.
  void shape(const Area& area, const Style& style, bool isLit = false);
  /// Rays from the middle, fading from one colour to the other.
  void rays(const Area& area, int count, const Color& from, const Color& to);
  /// `make` is only called when the pixels are not at hand; what it makes is kept under the name for a while.
  void picture(const Area& area, const std::string& name, const std::function<Pixels()>& make,
               const Color& tint = {}, float radius = 0);
  /// A letter whose pen stands at a point. An outline is drawn by itself, below the letter.
  void letter(Font font, std::uint32_t glyph, float size, Vec2 pen, const Color& color, float outline = 0);
  /// A glyph of the icon fonts or a shape of our own in the middle of a square; nothing for unknown names.
  void icon(std::string_view name, Vec2 middle, float size, const Color& color);

 private:
  struct Data;
  std::unique_ptr<Data> data_;
};

}  // namespace eng
