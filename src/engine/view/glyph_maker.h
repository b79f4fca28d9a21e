// Letters and icons as pixels, crisp at the size they are drawn in.
#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/text/fonts.h"

namespace eng {

/// How much of each pixel a glyph covers.
struct GlyphPixels {
  int width = 0, height = 0;
  int left = 0, top = 0;  ///< from the pen to the upper left pixel, top upwards
  std::vector<std::uint8_t> coverage;
};

class GlyphMaker {
 public:
  GlyphMaker();
  ~GlyphMaker();

  /// `shift` is the pen's share of a pixel to the right. With an outline only the band around the letter and
  /// the letter itself are covered, all in one.
  GlyphPixels make(Font font, std::uint32_t glyph, float pixelSize, float shift, float outline);
  /// A filled shape written as an SVG path with absolute commands (M L H V C Z), on a square of 24 units.
  GlyphPixels makeShape(std::string_view path, float pixelSize);

 private:
  struct Data;
  std::unique_ptr<Data> data_;
};

}  // namespace eng
