/*
 * Packs pictures into a square texture row by row: add() looks for a row of fitting height with
 * enough width left, opens a new one after the last if there is none, and uploads the pixels
 * there. Single pictures are never freed; clear() wipes the texture and forgets all rows, so spots
 * given out earlier no longer hold.
 */
#include "engine/view/atlas.h"

namespace eng {

void Atlas::clear() {
  // Filled with zeros: the borders between pictures must be empty, as smooth filtering reaches into them.
  const std::vector<std::uint8_t> zeros(std::size_t(kSize) * kSize * 4);
  gl::fillTexture(texture_, GL_RGBA8, kSize, kSize, zeros.data());
  rows_.clear();
}

std::optional<Atlas::Spot> Atlas::add(int width, int height, const std::uint8_t* pixels) {
  const auto fits = [&](const Row& row) {
    // A row may be taller than the picture by a quarter and 4 texels, which limits the waste: a
    // height of 20 takes rows of 20 to 29.
    return row.used + width <= kSize && height <= row.height && row.height <= height + height / 4 + 4;
  };
  auto row = std::ranges::find_if(rows_, fits);
  if (row == rows_.end()) {
    const int y = rows_.empty() ? 0 : rows_.back().y + rows_.back().height + 1;
    if (width > kSize || y + height > kSize) return {};
    row = rows_.insert(rows_.end(), {y, std::min(height + 2, kSize - y), 0});
  }
  const Spot spot{std::uint16_t(row->used), std::uint16_t(row->y), std::uint16_t(width),
                  std::uint16_t(height)};
  row->used += width + 1;
  glBindTexture(GL_TEXTURE_2D, texture_);
  glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
  glTexSubImage2D(GL_TEXTURE_2D, 0, spot.x, spot.y, width, height, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
  return spot;
}

}  // namespace eng
