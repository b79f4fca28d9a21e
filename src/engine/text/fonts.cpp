/*
 * Turns letters and icon names into glyphs: a font, an index in it and an advance in parts of the
 * font size. All functions share one Fonts object, which opens font files through FreeType on
 * first use and keeps them open. Letters are looked up once and then remembered, separately for
 * Taiwan forms and for bold; icons are searched anew each time. Index 0 means throughout that a
 * font lacks the glyph, and this is what sends a search on to the next font.
 */
#include "engine/text/fonts.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_ADVANCES_H

#include <charconv>
#include <stdexcept>

#include "engine/text/icon_names.h"
#include "engine/text/icon_shapes.h"

namespace eng {
namespace {

struct FontSource {
  const char* path;
  const char* family;
};
// Indexed by the value of Font, so the order must follow that enum.
constexpr FontSource kSources[] = {
    {"/usr/share/fonts/opentype/noto/NotoSansCJK-Regular.ttc", "Noto Sans CJK SC"},
    {"/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc", "Noto Sans CJK SC"},
    {"/usr/share/fonts/truetype/roboto/unhinted/RobotoTTF/Roboto-Regular.ttf", "Roboto"},
    {"/usr/share/fonts/truetype/roboto/unhinted/RobotoTTF/Roboto-Bold.ttf", "Roboto"},
    {"/usr/share/fonts/truetype/materialdesignicons-webfont/materialdesignicons-webfont.ttf",
     "Material Design Icons"},
    {"/usr/share/fonts/truetype/ancient-scripts/Symbola_hint.ttf", "Symbola"},
};

/// These name other glyphs of the same files for many letters.
constexpr FontSource kTaiwanSources[] = {{kSources[0].path, "Noto Sans CJK TC"},
                                         {kSources[1].path, "Noto Sans CJK TC"}};

class OpenFont {
 public:
  OpenFont(FT_Library library, const FontSource& source) {
    file.path = source.path;
    // Tries the faces of a file in turn, as a collection holds several. If the third fits, the
    // first two are closed again and file.face is 2. Opening fails behind the last face, or at
    // once when the file is missing, and both end in the exception.
    while (FT_New_Face(library, source.path, file.face, &face_) == 0) {
      if (std::string_view(face_->family_name) == source.family) return;
      FT_Done_Face(face_);
      ++file.face;
    }
    throw std::runtime_error(std::string("font \"") + source.family + "\" is missing in " + source.path);
  }
  ~OpenFont() { FT_Done_Face(face_); }
  OpenFont(const OpenFont&) = delete;
  OpenFont& operator=(const OpenFont&) = delete;

  std::uint32_t find(char32_t code) const { return FT_Get_Char_Index(face_, code); }
  std::uint32_t find(const std::string& name) const { return FT_Get_Name_Index(face_, name.c_str()); }
  std::vector<std::string> names() const {
    std::vector<std::string> names;
    // Glyph 0 is the one drawn for missing characters, so it is left out.
    for (FT_UInt glyph = 1; glyph < FT_UInt(face_->num_glyphs); ++glyph) {
      char name[64];
      if (FT_Get_Glyph_Name(face_, glyph, name, sizeof name) == 0) names.emplace_back(name);
    }
    return names;
  }
  float advance(std::uint32_t glyph) const {
    FT_Fixed units = 0;
    // Unscaled, in the font's own units: 500 of 1000 per em give 0.5, to be multiplied by the font
    // size.
    FT_Get_Advance(face_, glyph, FT_LOAD_NO_SCALE, &units);
    return float(units) / float(face_->units_per_EM);
  }

  FontFile file;

 private:
  FT_Face face_ = nullptr;
};

/// Opens each font when it is first asked for.
class Fonts {
 public:
  static Fonts& instance() {
    static Fonts fonts;
    return fonts;
  }

  const OpenFont& operator[](Font font) {
    std::unique_ptr<OpenFont>& open = open_[std::size_t(font)];
    // If opening throws, the slot stays empty and the next use tries again.
    if (!open) open = std::make_unique<OpenFont>(library_.get(), kSources[std::size_t(font)]);
    return *open;
  }

  std::uint32_t findLetter(char32_t letter, bool bold) {
    if (!taiwan) return (*this)[bold ? Font::Bold : Font::Regular].find(letter);
    // `bold` serves as index 0 or 1, so the regular source must come first in kTaiwanSources.
    std::unique_ptr<OpenFont>& open = taiwanOpen_[bold];
    if (!open) open = std::make_unique<OpenFont>(library_.get(), kTaiwanSources[bold]);
    return open->find(letter);
  }

  bool taiwan = false;
  std::unordered_map<char32_t, Glyph> letters[2][2];  ///< by taiwan; regular and bold

 private:
  static FT_Library start() {
    FT_Library library;
    if (FT_Init_FreeType(&library) != 0) throw std::runtime_error("the font library does not start");
    return library;
  }
  // Declared before the fonts so that it is destroyed after them: faces must be closed while the
  // library still runs.
  std::unique_ptr<FT_LibraryRec_, FT_Error (*)(FT_Library)> library_{start(), FT_Done_FreeType};
  std::unique_ptr<OpenFont> open_[std::size(kSources)], taiwanOpen_[std::size(kTaiwanSources)];
};

Glyph glyphIn(Font font, std::uint32_t index) {
  return {font, index, Fonts::instance()[font].advance(index)};
}

}  // namespace

const FontFile& fontFile(Font font) {
  return Fonts::instance()[font].file;
}

void useTaiwanLetters(bool taiwan) {
  // Glyphs already handed out stay as they are; only later lookups follow the switch. Neither set
  // of remembered letters is dropped.
  Fonts::instance().taiwan = taiwan;
}

const Glyph& letterGlyph(char32_t letter, bool bold) {
  Fonts& fonts = Fonts::instance();
  // The returned reference stays good while the map grows, as unordered_map does not move its
  // entries.
  const auto [place, isNew] = fonts.letters[fonts.taiwan][bold].try_emplace(letter);
  if (isNew) {
    Glyph& glyph = place->second;
    // The index may come from a Taiwan face but is filed under the ordinary font. This counts on
    // both faces of a file sharing their glyph numbers.
    glyph = glyphIn(bold ? Font::Bold : Font::Regular, fonts.findLetter(letter, bold));
    for (const Font other : {bold ? Font::EuropeanBold : Font::European, Font::Symbols}) {
      // Other fonts are asked, and opened, only while nothing is found. A letter that none of them
      // has keeps index 0 and the advance of the first font's missing glyph.
      const std::uint32_t index = glyph.index ? 0 : fonts[other].find(letter);
      if (index) glyph = glyphIn(other, index);
    }
  }
  return place->second;
}

Glyph iconGlyph(std::string_view name) {
  const auto shapes = iconShapes();
  const auto shape = std::ranges::find(shapes, name, &IconShape::name);
  // Counted from 1, since 0 means not found. A shape is one em wide and wins over a font icon of
  // the same name.
  if (shape != shapes.end()) return {Font::Shapes, std::uint32_t(shape - shapes.begin()) + 1, 1};
  std::uint32_t code = 0;
  // "U+2605" becomes the code 0x2605. Without hex digits behind the prefix the code stays 0, and
  // the whole text is looked up as a glyph name.
  if (name.starts_with("U+")) std::from_chars(name.data() + 2, name.data() + name.size(), code, 16);
  for (const Font font : {Font::Icons, Font::Symbols}) {
    const OpenFont& open = Fonts::instance()[font];
    if (const std::uint32_t index = code ? open.find(code) : open.find(std::string(name))) {
      return glyphIn(font, index);
    }
  }
  // An unknown icon takes no room, unlike an unknown letter.
  return {Font::Icons, 0, 0};
}

std::vector<std::string> iconNames() {
  std::vector<std::string> names = Fonts::instance()[Font::Icons].names();
  for (const IconShape& shape : iconShapes()) names.emplace_back(shape.name);
  return names;
}

}  // namespace eng
