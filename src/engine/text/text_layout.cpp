/*
 * Turns a text with tags into placed glyphs in three steps. A reader first makes a flat list of
 * letters, each with its glyph, size and colour, and closes it with a newline, on which the later
 * scans rely to stop. That list is then cut into lines, each placed from the left and below the
 * one before. Alignment comes last, since without a given width it needs that of the longest line.
 * Plain text comes out of the same reader, so it leaves out the same tags.
 */
#include "engine/text/text_layout.h"

#include "engine/base/numbers.h"
#include "engine/base/palette.h"
#include "engine/base/text.h"

namespace eng {
namespace {

// Heights above and below the baseline, as shares of the font size: capitals and Chinese letters stand in the
// middle.
constexpr float kAbove = 1.02f;
constexpr float kBelow = 0.28f;

struct StyledLetter {
  char32_t code;
  Glyph glyph;
  float size;
  Color color;

  // A newline carries the glyph of a blank but must not widen its line.
  float width() const { return code == U'\n' ? 0 : glyph.advance * size; }
  bool isBlank() const { return code == U' ' || code == U'\u3000'; }
};

/// Turns text with tags into letters, each with its own style. Every line ends with a newline, also the last
/// one.
class TagReader {
 public:
  explicit TagReader(const TextStyle& style) : style_(style) {}

  std::vector<StyledLetter> read(std::string_view text) {
    while (!text.empty()) {
      const std::size_t close = text.find('>');
      if (style_.tagged && text.front() == '<' && close != text.npos && apply(text.substr(1, close - 1))) {
        text.remove_prefix(close + 1);
        continue;
      }
      // Searching from 1 takes a '<' that begins no known tag as a letter, so the loop moves on
      // and an unknown tag is shown.
      const std::size_t next = std::min(text.find('<', 1), text.size());
      for (const char32_t code : toUtf32(text.substr(0, next))) add(code);
      text.remove_prefix(next);
    }
    add(U'\n');
    return std::move(letters_);
  }

 private:
  void add(char32_t code) {
    const bool bold = style_.bold || bold_ > 0;
    // Control characters are measured and drawn as blanks but keep their code, by which endOfLine
    // knows a newline.
    const char32_t shown = code < U' ' ? U' ' : code;
    letters_.push_back({code, letterGlyph(shown, bold),
                        (sizes_.empty() ? style_.size : sizes_.back()) * style_.scale,
                        colors_.empty() ? style_.color : colors_.back()});
  }

  // False for an unknown tag or an unreadable value; read then shows the tag, so a failing one
  // must change nothing.
  bool apply(std::string_view tag) {
    if (tag == "br") return add(U'\n'), true;
    if (tag == "b") return ++bold_, true;
    if (tag == "/b") return bold_ = std::max(bold_ - 1, 0), true;
    if (tag == "/color") return pop(colors_);
    if (tag == "/size") return pop(sizes_);
    if (tag.starts_with("size=")) return pushSize(tag.substr(5));
    if (tag.starts_with("color=")) return pushColor(tag.substr(6));
    return tag.starts_with('#') && pushColor(tag);
  }

  template <class Value>
  bool pop(std::vector<Value>& values) {
    if (!values.empty()) values.pop_back();
    return true;
  }

  bool pushSize(std::string_view text) {
    const bool isShare = text.ends_with('%');
    if (isShare) text.remove_suffix(1);
    float size = 0;
    if (!parseNumber(text, size) || size <= 0) return false;
    // A share is of the style's size, not of the tag around it: at size 24, 50% inside 50% is 12,
    // not 6. The scale comes later, in add, for both kinds.
    sizes_.push_back(isShare ? style_.size * size / 100 : size);
    return true;
  }

  bool pushColor(std::string_view text) {
    const std::optional<Color> color = parseColor(text);
    if (color) colors_.push_back(color->faded(style_.color.a));
    return color.has_value();
  }

  // Only referred to: the style has to outlive the reader, as the temporary one in plainText does
  // until read returns.
  const TextStyle& style_;
  std::vector<StyledLetter> letters_;
  std::vector<Color> colors_;
  std::vector<float> sizes_;
  int bold_ = 0;
};

bool isChinese(char32_t code) {
  return (code >= 0x2E80 && code < 0xA000) || (code >= 0xF900 && code < 0xFB00) ||
         (code >= 0xFF00 && code < 0xFFF0) || (code >= 0x20000 && code < 0x40000);
}

bool mayWrapBetween(const StyledLetter& before, const StyledLetter& after) {
  constexpr std::u32string_view kNeverFirst = U",.:;!?)]}%，。、：；！？）】》」』”’…％";
  constexpr std::u32string_view kNeverLast = U"([{（【《「『“‘";
  if (after.isBlank()) return false;  // blanks stay with the word before them
  if (before.isBlank()) return true;
  return (isChinese(before.code) || isChinese(after.code)) &&
         kNeverFirst.find(after.code) == kNeverFirst.npos && kNeverLast.find(before.code) == kNeverLast.npos;
}

/// "1 234" and "20 s" stay in one line.
bool isWithinNumber(const std::vector<StyledLetter>& letters, std::size_t at) {
  // `at` is the letter that would begin the next line. In "20 s" it is 3, with the blank at 2 and
  // a digit at 1. "20 sec" may wrap, since the whole word has to match.
  const auto isDigit = [&](std::size_t i) { return letters[i].code >= U'0' && letters[i].code <= U'9'; };
  if (at < 2 || !letters[at - 1].isBlank() || !isDigit(at - 2)) return false;
  if (isDigit(at)) return true;
  std::u32string word;
  for (std::size_t i = at; letters[i].code >= U'a' && letters[i].code <= U'z'; ++i) word += letters[i].code;
  return word == U"s" || word == U"min" || word == U"h";
}

/// Where the line that begins at `first` ends: at its newline, or at the letter that begins the next line.
std::size_t endOfLine(const std::vector<StyledLetter>& letters, std::size_t first, float width) {
  constexpr float kRounding = 0.01f;  // a text fits into its own measured width
  constexpr float kTrace = 1;         // sticks out unseen, so no word is broken for it
  float used = 0;
  // The last place where a wrap is allowed; `first` means none yet, as no line ends where it
  // begins.
  std::size_t wrap = first;
  for (std::size_t i = first;; ++i) {
    if (letters[i].code == U'\n') return i;
    if (i > first && mayWrapBetween(letters[i - 1], letters[i]) && !isWithinNumber(letters, i)) wrap = i;
    used += letters[i].width();
    // Blanks never overflow a line, and the first letter is taken however wide it is, or the
    // caller would get the same empty line forever.
    if (used <= width + kRounding || i == first || letters[i].isBlank()) continue;
    if (wrap > first) return wrap;
    // Reached only when the line has no place to wrap: in a width of 100, its letters may reach
    // 101 before it is broken.
    if (used > width + kTrace) return i;
  }
}

/// Of the word that begins at `first`.
float widthOfWord(const std::vector<StyledLetter>& letters, std::size_t first) {
  float width = 0;
  for (std::size_t i = first; letters[i].code != U'\n' && !letters[i].isBlank(); ++i) {
    if (i > first && mayWrapBetween(letters[i - 1], letters[i])) break;
    width += letters[i].width();
  }
  return width;
}

}  // namespace

TextLayout layOutText(std::string_view text, const TextStyle& style) {
  TextLayout layout;
  if (text.empty()) return layout;
  const std::vector<StyledLetter> letters = TagReader(style).read(text);
  const float limit = style.wraps && style.width > 0 ? style.width : std::numeric_limits<float>::infinity();

  for (std::size_t first = 0; first < letters.size();) {
    const std::size_t end = endOfLine(letters, first, limit);
    const bool wrapped = letters[end].code != U'\n';
    std::size_t lastShown = end;
    while (wrapped && lastShown > first && letters[lastShown - 1].isBlank()) --lastShown;

    float highest = end == first ? letters[end].size : 0;
    for (std::size_t i = first; i < end; ++i) highest = std::max(highest, letters[i].size);
    const float baseline = -layout.size.y - highest * kAbove;
    layout.lines.push_back({layout.letters.size(), 0, baseline});
    // The line's width serves as the pen. The reference holds because no line is added until the
    // next round.
    float& x = layout.lines.back().width;
    for (std::size_t i = first; i < lastShown; ++i) {
      const StyledLetter& letter = letters[i];
      if (!letter.isBlank()) {
        layout.letters.push_back(
            {letter.glyph.font, letter.glyph.index, letter.size, {x, baseline}, letter.color});
      }
      x += letter.width();
    }
    layout.size = {std::max(layout.size.x, x), layout.size.y + highest * (kAbove + kBelow)};
    // A broken word makes the text count as wide as the whole word, though no line is. By this
    // Label notices that the text sticks out and shrinks it, if it may.
    const bool breaksWord = wrapped && !mayWrapBetween(letters[end - 1], letters[end]);
    if (breaksWord) layout.size.x = std::max(layout.size.x, widthOfWord(letters, first));
    first = wrapped ? end : end + 1;
  }

  const float share = style.align == Align::Left ? 0 : style.align == Align::Center ? 0.5f : 1;
  const float width = style.width > 0 ? style.width : layout.size.x;
  for (std::size_t line = 0; line < layout.lines.size(); ++line) {
    const bool isLast = line + 1 == layout.lines.size();
    const std::size_t end = isLast ? layout.letters.size() : layout.lines[line + 1].firstLetter;
    // Negative for a line wider than the given width: centred, 120 in 100 goes 10 to the left.
    const float shift = (width - layout.lines[line].width) * share;
    for (std::size_t i = layout.lines[line].firstLetter; i < end; ++i) layout.letters[i].at.x += shift;
  }
  return layout;
}

std::string plainText(std::string_view text) {
  std::string plain;
  for (const StyledLetter& letter : TagReader({}).read(text)) plain += toUtf8(letter.code);
  plain.pop_back();  // the newline that ends every line
  return plain;
}

}  // namespace eng
