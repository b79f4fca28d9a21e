// The drawn shapes that content names in Image::shape. docs/look.md lists them.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/math.h"

namespace eng {

/// Sides: from the middle to the left and the right.
enum class Gradient : std::uint8_t { Down, Right, Outwards, Sides };
enum Corners : std::uint8_t { kTopLeft = 1, kTopRight = 2, kLowLeft = 4, kLowRight = 8, kAllCorners = 15 };

/// How a rounded rectangle is filled. Lengths are in local units.
struct Fill {
  Color from{0, 0, 0, 0}, to{0, 0, 0, 0};
  Gradient gradient = Gradient::Down;
  float radius = 0;
  float mostRadius = 0.5f;  ///< as a share of the shorter side, so that small ones don't look round
  std::uint8_t corners = kAllCorners;
  bool oval = false;  ///< fills the rectangle's inner ellipse
  Color border{0, 0, 0, 0};
  float borderWidth = 0;
  bool dashed = false;  ///< the border
  float highlight = 0;  ///< strength of a white line below the upper border
  float softness = 0;   ///< width of a blurred edge, for shadows and glows
};

struct Layer {
  Fill fill;
  Vec2 low{0, 0}, high{0, 0};  ///< added to the corners of the widget's rectangle
  int rays = 0;                ///< a fan of so many rays in the fill's colours instead
};

struct Style {
  std::vector<Layer> layers;  ///< from back to front
  /// For icons and for letters on it that have no colour of their own, which means that they are white. What
  /// is transparent here takes the colour of the shape further below.
  Color ink{}, text{};
  bool isTile = false;  ///< icons on it stand without a tile of their own, in its colour
};

/// A name of the theme, or "tile" and a colour, "tile gear". nullptr for unknown ones.
const Style* findStyle(std::string_view name);
/// All but the tiles, sorted.
std::vector<std::string> styleNames();
/// For content that names a shape, as Field::mistakeIn.
std::string mistakeInShape(const std::string& name);

/// The filled part of a bar in any colour.
Style barStyle(const Color& color);

}  // namespace eng
