// The game's fonts, the measures of their glyphs, and icons by name.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace eng {

/// Texts use the first two, which hold Chinese and most Latin letters, and the next two for other letters of
/// Europe, such as "ž". The others hold icons. Shapes are our own, see icon_shapes.h.
enum class Font : std::uint8_t { Regular, Bold, European, EuropeanBold, Icons, Symbols, Shapes };

/// Where the drawing side finds a font other than Shapes. One file can hold several.
struct FontFile {
  std::string path;
  int face = 0;
};

/// Throws when the font is not installed, as everything below does.
const FontFile& fontFile(Font font);

struct Glyph {
  Font font = Font::Regular;
  std::uint32_t index = 0;  ///< inside the font; 0 is the sign for a missing letter
  float advance = 0;        ///< to the next letter, as a share of the font size
};

/// Texts laid out from now on get the forms of Chinese letters that Taiwan uses, or else those of China.
void useTaiwanLetters(bool taiwan);

/// Measured once, then looked up.
const Glyph& letterGlyph(char32_t letter, bool bold);

/// An icon by the name that its font gives it, "sword", or by its code, "U+1F480". Index 0 when there is
/// none.
Glyph iconGlyph(std::string_view name);

}  // namespace eng
