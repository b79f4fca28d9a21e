/*
 * Turns PNG data and framebuffers into pixels and pixels into PNG files, with libpng's simplified
 * interface. Reading gives empty pixels when either of its two steps fails.
 */
#include "engine/view/pixels.h"

#include <png.h>

#include "engine/view/gl.h"

namespace eng {

Pixels readPng(const std::string& bytes) {
  png_image image{};
  image.version = PNG_IMAGE_VERSION;
  if (!png_image_begin_read_from_memory(&image, bytes.data(), bytes.size())) return {};
  image.format = PNG_FORMAT_RGBA;
  Pixels pixels{int(image.width), int(image.height), {}};
  pixels.rgba.resize(PNG_IMAGE_SIZE(image));
  return png_image_finish_read(&image, nullptr, pixels.rgba.data(), 0, nullptr) ? pixels : Pixels{};
}

bool writePng(const std::string& file, const Pixels& pixels) {
  png_image image{};
  image.version = PNG_IMAGE_VERSION;
  image.width = png_uint_32(pixels.width);
  image.height = png_uint_32(pixels.height);
  image.format = PNG_FORMAT_RGBA;
  return png_image_write_to_file(&image, file.c_str(), 0, pixels.rgba.data(), 0, nullptr) != 0;
}

Pixels readFramebuffer(unsigned framebuffer, int width, int height) {
  const std::size_t row = std::size_t(width) * 4;
  std::vector<std::uint8_t> drawn(row * std::size_t(height));
  glBindFramebuffer(GL_READ_FRAMEBUFFER, framebuffer);
  glPixelStorei(GL_PACK_ALIGNMENT, 1);
  glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, drawn.data());
  Pixels pixels{width, height, std::vector<std::uint8_t>(drawn.size())};
  for (std::size_t from = 0; from < drawn.size(); from += 4) {
    // OpenGL delivers the bottom row first, so with a height of 3, row 0 goes to row 2.
    const std::size_t to = (std::size_t(height) - 1 - from / row) * row + from % row;
    const int alpha = drawn[from + 3];
    // Takes the alpha out of the colours again: 64 at an alpha of 128 becomes 64 * 255 / 128 =
    // 127. The limit of 255 holds where a colour is larger than its alpha. At alpha 0 nothing is
    // divided and the colour stays black.
    for (std::size_t channel = 0; channel < 3 && alpha > 0; ++channel) {
      pixels.rgba[to + channel] = std::uint8_t(std::min(255, drawn[from + channel] * 255 / alpha));
    }
    pixels.rgba[to + 3] = std::uint8_t(alpha);
  }
  return pixels;
}

}  // namespace eng
