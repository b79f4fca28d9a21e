/*
 * Turns letters and icons into coverage through FreeType. Both ways end in fill(), which draws an
 * outline measured in 64ths of a pixel: make() loads a glyph, shifts it and may stroke it, while
 * makeShape() passes on what IconPath has read. GlyphMaker::Data owns the library, the stroker and
 * the faces, which are opened at first use and kept until the maker ends. A stroked letter also
 * goes through softened(), which adds a pixel on each side.
 */
#include "engine/view/glyph_maker.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H

#include <charconv>
#include <stdexcept>

namespace eng {
namespace {

constexpr float kUnit = 64;  ///< FreeType counts in 64ths of a pixel

GlyphPixels fill(FT_Library library, FT_Outline& outline) {
  FT_BBox box;
  FT_Outline_Get_CBox(&outline, &box);
  // Clearing the low six bits rounds down below zero too: -70 becomes -128, so left is -2. Plain
  // division would give -1 and cut off the edge.
  const FT_Pos left = box.xMin & ~63, bottom = box.yMin & ~63;
  GlyphPixels pixels;
  pixels.left = int(left / 64);
  // Rounds up, so 130 gives 3. Below zero this may add an empty row but never loses one.
  pixels.top = int((box.yMax + 63) / 64);
  pixels.width = int((box.xMax + 63) / 64) - pixels.left;
  pixels.height = pixels.top - int(bottom / 64);
  pixels.coverage.resize(std::size_t(pixels.width) * std::size_t(pixels.height));
  // Glyphs without contours, such as a space, end here with no pixels.
  if (pixels.coverage.empty()) return pixels;

  // Changes the caller's outline: its lower left pixel moves to the origin, where the bitmap
  // begins.
  FT_Outline_Translate(&outline, -left, -bottom);
  FT_Bitmap bitmap{};
  bitmap.rows = unsigned(pixels.height);
  bitmap.width = unsigned(pixels.width);
  // A positive pitch puts the top row first in the buffer.
  bitmap.pitch = pixels.width;
  bitmap.buffer = pixels.coverage.data();
  bitmap.num_grays = 256;
  bitmap.pixel_mode = FT_PIXEL_MODE_GRAY;
  FT_Outline_Get_Bitmap(library, &outline, &bitmap);
  return pixels;
}

/// Spreads the coverage to the neighbouring pixels, so that dark lines around letters don't look hard.
GlyphPixels softened(const GlyphPixels& hard) {
  GlyphPixels soft{hard.width + 2, hard.height + 2, hard.left - 1, hard.top + 1, {}};
  soft.coverage.resize(std::size_t(soft.width) * std::size_t(soft.height));
  constexpr int kWeights[] = {1, 2, 1};
  for (int y = 0; y < soft.height; ++y) {
    for (int x = 0; x < soft.width; ++x) {
      int sum = 0;
      for (int i = 0; i < 9; ++i) {
        // Steps through the 3 by 3 neighbours. The margin shifts everything by one, so the middle,
        // i = 4, reads x - 1 and y - 1.
        const int fromX = x + i % 3 - 2, fromY = y + i / 3 - 2;
        if (fromX < 0 || fromY < 0 || fromX >= hard.width || fromY >= hard.height) continue;
        sum += kWeights[i % 3] * kWeights[i / 3] * hard.coverage[std::size_t(fromY * hard.width + fromX)];
      }
      // The nine weights add up to 16, so full coverage stays 255.
      soft.coverage[std::size_t(y * soft.width + x)] = std::uint8_t(sum / 16);
    }
  }
  return soft;
}

/// Points and contours read from an SVG path.
struct IconPath {
  std::vector<FT_Vector> points;
  std::vector<char> tags;
  std::vector<short> ends;

  IconPath(std::string_view path, float scale) {
    const char *at = path.data(), *const end = at + path.size();
    const auto number = [&] {
      while (at < end && (*at == ' ' || *at == ',')) ++at;
      float value = 0;
      // Stops at the first character that can't belong to the number, so "1-2" reads as 1 and then
      // -2.
      at = std::from_chars(at, end, value).ptr;
      return value;
    };
    Vec2 pen{0, 0};
    const auto point = [&](char tag) {
      pen.x = number();
      pen.y = number();
      add(pen * scale, tag);
    };
    char command = ' ';
    while (at < end) {
      // Anything else leaves the command as it was, so more numbers after one letter repeat it.
      if (std::string_view("MLHVCZ").find(*at) != std::string_view::npos) command = *at++;
      // A new M ends the contour before it at its last point. Z needs no step of its own, as
      // FreeType closes contours itself.
      if (command == 'M' && !points.empty()) ends.push_back(short(points.size() - 1));
      if (command == 'M' || command == 'L') point(FT_CURVE_TAG_ON);
      if (command == 'H') add(Vec2(pen.x = number(), pen.y) * scale, FT_CURVE_TAG_ON);
      if (command == 'V') add(Vec2(pen.x, pen.y = number()) * scale, FT_CURVE_TAG_ON);
      if (command == 'C') point(FT_CURVE_TAG_CUBIC), point(FT_CURVE_TAG_CUBIC), point(FT_CURVE_TAG_ON);
      // Further pairs after an M are lines: "M0 0 10 0" moves and then draws. It also keeps the
      // next round from ending the contour again.
      if (command == 'M') command = 'L';
      while (at < end && *at == ' ') ++at;
    }
    ends.push_back(short(points.size() - 1));
  }
  void add(Vec2 at, char tag) {
    // SVG counts y downwards and FreeType upwards, hence the minus.
    points.push_back({FT_Pos(at.x * kUnit), FT_Pos(-at.y * kUnit)});
    tags.push_back(tag);
  }
};

}  // namespace

struct GlyphMaker::Data {
  FT_Library library = nullptr;
  FT_Stroker stroker = nullptr;
  std::array<FT_Face, std::size_t(Font::Shapes)> faces{};

  ~Data() {
    // Faces and stroker belong to the library and must go before it. Any of them may be null, as
    // when the start has failed halfway.
    for (const FT_Face face : faces) {
      if (face) FT_Done_Face(face);
    }
    if (stroker) FT_Stroker_Done(stroker);
    if (library) FT_Done_FreeType(library);
  }

  FT_Face face(Font font) {
    FT_Face& face = faces[std::size_t(font)];
    if (!face) {
      const FontFile& file = fontFile(font);
      if (FT_New_Face(library, file.path.c_str(), file.face, &face) != 0) {
        throw std::runtime_error("The font " + file.path + " can't be opened");
      }
    }
    return face;
  }
};

GlyphMaker::GlyphMaker() : data_(std::make_unique<Data>()) {
  if (FT_Init_FreeType(&data_->library) != 0 || FT_Stroker_New(data_->library, &data_->stroker) != 0) {
    throw std::runtime_error("FreeType doesn't start");
  }
}

// Stands here because unique_ptr needs the complete Data to delete it.
GlyphMaker::~GlyphMaker() = default;

GlyphPixels GlyphMaker::make(Font font, std::uint32_t glyph, float pixelSize, float shift, float outline) {
  const FT_Face face = data_->face(font);
  // At 72 dots per inch a point is a pixel, so the size passes unchanged; the 0 takes the width
  // from the height.
  FT_Set_Char_Size(face, 0, FT_F26Dot6(pixelSize * kUnit), 72, 72);
  // Light hinting moves edges up or down to whole pixels and leaves the widths that the layout has measured.
  if (FT_Load_Glyph(face, glyph, FT_LOAD_NO_BITMAP | FT_LOAD_TARGET_LIGHT) != 0) return {};
  // Lives in the face's glyph slot, which the next load overwrites.
  FT_Outline& letter = face->glyph->outline;
  FT_Outline_Translate(&letter, FT_Pos(shift * kUnit), 0);
  if (outline <= 0) return fill(data_->library, letter);

  FT_Stroker_Set(data_->stroker, FT_Fixed(outline * kUnit), FT_STROKER_LINECAP_ROUND,
                 FT_STROKER_LINEJOIN_ROUND, 0);
  FT_Glyph outlined = nullptr;
  // Copies the letter with its shift out of the slot; the copy has to be freed below.
  if (FT_Get_Glyph(face->glyph, &outlined) != 0) return {};
  // With false it takes the outer border, which encloses the letter as well; with true the stroked
  // glyph replaces the copy and the old one is freed.
  FT_Glyph_StrokeBorder(&outlined, data_->stroker, false, true);
  const GlyphPixels pixels = fill(data_->library, reinterpret_cast<FT_OutlineGlyph>(outlined)->outline);
  FT_Done_Glyph(outlined);
  return softened(pixels);
}

GlyphPixels GlyphMaker::makeShape(std::string_view path, float pixelSize) {
  // At 48 pixels a unit becomes 2 pixels. The outline below only borrows these vectors, so shape
  // must outlive fill().
  IconPath shape(path, pixelSize / 24);
  FT_Outline outline{};
  outline.n_contours = short(shape.ends.size());
  outline.n_points = short(shape.points.size());
  outline.points = shape.points.data();
  outline.tags = shape.tags.data();
  outline.contours = shape.ends.data();
  return fill(data_->library, outline);
}

}  // namespace eng
