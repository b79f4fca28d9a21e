// Where each letter of a text goes.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/math.h"
#include "engine/text/fonts.h"

namespace eng {

enum class Align { Left, Center, Right };

struct TextStyle {
  float size = 24;  ///< canvas units
  float scale = 1;  ///< of all sizes, also those in tags
  bool bold = false;
  Color color{};  ///< of letters outside colour tags; its alpha fades all letters
  Align align = Align::Left;
  float width = 0;     ///< in which lines are aligned; 0: that of the longest line
  bool wraps = false;  ///< at that width, between words and between Chinese letters
  bool tagged = true;  ///< otherwise tags are letters like all others

  bool operator==(const TextStyle&) const = default;
};

/// Places are in canvas units from the upper left corner of the text, x to the right and y upwards.
struct TextLayout {
  struct Letter {
    Font font;
    std::uint32_t glyph;  ///< inside the font
    float size;
    Vec2 at;  ///< where the pen stands: on the baseline, left of the letter
    Color color;
  };
  struct Line {
    std::size_t firstLetter;
    float width;
    float baseline;
  };

  std::vector<Letter> letters;  ///< without blanks
  std::vector<Line> lines;
  Vec2 size{0, 0};  ///< width of the longest line and height of all
};

/// Follows the tags <color=#RRGGBB>, <color=gold>, <#RRGGBB>, </color>, <size=85%>, <size=25>, </size>, <b>,
/// </b> and <br>. Other tags are shown as they are. Runs of blanks are kept, except that those at a wrap take
/// no room.
TextLayout layOutText(std::string_view text, const TextStyle& style);
/// What a reader sees of a text with tags; <br> is a newline.
std::string plainText(std::string_view text);

}  // namespace eng
