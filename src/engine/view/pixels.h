// Pictures in memory and as PNG files.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace eng {

/// Red, green, blue and straight alpha, top row first.
struct Pixels {
  int width = 0, height = 0;
  std::vector<std::uint8_t> rgba;
};

/// Nothing when the bytes are no picture.
Pixels readPng(const std::string& bytes);
/// Returns false when the file can't be written.
bool writePng(const std::string& file, const Pixels& pixels);

/// What a framebuffer of OpenGL holds, whose colours are multiplied by their alpha.
Pixels readFramebuffer(unsigned framebuffer, int width, int height);

}  // namespace eng
