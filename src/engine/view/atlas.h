// Letters and small pictures in one texture, so that they can be drawn in one call.
#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "engine/view/gl.h"

namespace eng {

class Atlas {
 public:
  static constexpr int kSize = 2048;  ///< width and height in texels

  /// Where a picture lies, in texels; its top row comes first.
  struct Spot {
    std::uint16_t x = 0, y = 0, width = 0, height = 0;
  };

  Atlas() { clear(); }

  /// Takes premultiplied RGBA. Nothing when there is no room; clear() makes some.
  std::optional<Spot> add(int width, int height, const std::uint8_t* pixels);
  void clear();
  GLuint texture() const { return texture_; }

 private:
  gl::Texture texture_;
  struct Row {
    int y, height;
    int used;  ///< from the left
  };
  std::vector<Row> rows_;
};

}  // namespace eng
