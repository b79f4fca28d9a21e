// Icons that no installed font has, or only as thin drawings.
#pragma once

#include <span>
#include <string_view>

namespace eng {

struct IconShape {
  std::string_view name;
  std::string_view path;  ///< its outline as an SVG path on a square of 24 units
};
/// As glyphs they count from 1.
std::span<const IconShape> iconShapes();

}  // namespace eng
