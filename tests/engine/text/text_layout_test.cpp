/*
 * Lays out short texts and checks where their letters and lines end up, then checks which glyphs
 * and fonts the letters and icons are drawn with. Expected sizes are mostly measured by laying out
 * a simpler text, so the tests don't depend on the metrics of a font. A layout holds glyphs
 * instead of characters, which is why the wrapping and tag tests first turn it back into readable
 * lines.
 */
#include "engine/text/text_layout.h"

#include <gtest/gtest.h>

#include "engine/base/text.h"

namespace eng {
namespace {

/// The lines as they are read, without blanks.
std::vector<std::string> linesOf(std::string_view text, const TextLayout& layout) {
  // Maps glyphs back to characters. Both weights are entered because a tag may have made a letter
  // bold; a glyph that doesn't come from the text makes the lookup below throw.
  std::map<std::uint32_t, char32_t> codes;
  for (const char32_t code : toUtf32(text)) {
    for (const bool bold : {false, true}) codes.try_emplace(letterGlyph(code, bold).index, code);
  }
  std::vector<std::string> lines(layout.lines.size());
  for (std::size_t i = 0; i < layout.letters.size(); ++i) {
    // The search goes from the last line upwards, so of two lines that begin at the same letter
    // the later one gets it and an empty line stays empty. The first line has to begin at letter
    // 0, or the search would run past it.
    std::size_t line = layout.lines.size() - 1;
    while (layout.lines[line].firstLetter > i) --line;
    lines[line] += toUtf8(codes.at(layout.letters[i].glyph));
  }
  return lines;
}

using Lines = std::vector<std::string>;

TEST(TextLayout, WrapsBetweenWordsAndChineseLetters) {
  struct Case {
    std::string text;
    std::string widestLine;  ///< the text gets exactly the room that this needs
    Lines lines;
  };
  // Punctuation may push a letter down: 解除 would fill its line, but ， may not begin the next one,
  // so 除 goes along with it. A number stays whole in the same way, so 100 moves down although 10
  // would fit. A word is split just where it is wider than a whole line.
  const Case cases[] = {
      {"one two three", "one two", {"onetwo", "three"}},
      {"one two     three", "one two", {"onetwo", "three"}},
      {"in 1 234 s now", "1 234 s", {"in", "1234s", "now"}},
      {"unbreakable", "unbre", {"unbre", "akabl", "e"}},
      {"解除武器", "解除武", {"解除武", "器"}},
      {"解除，武器", "解除", {"解", "除，", "武器"}},
      {"（解除）", "（解除", {"（解", "除）"}},
      {"获得100金", "获得10", {"获得", "100金"}},
      {"a<br>b\n\nc", "a", {"a", "b", "", "c"}},
  };
  for (const Case& each : cases) {
    TextStyle style;
    // Measured before wrapping is turned on. The width fits to the unit, so a line that fills it
    // exactly must still count as fitting.
    style.width = layOutText(each.widestLine, style).size.x;
    style.wraps = true;
    EXPECT_EQ(linesOf(each.text, layOutText(each.text, style)), each.lines) << each.text;
  }
}

TEST(TextLayout, TagsStyleTheLettersInside) {
  // The tags give six digits, so the 0.5 of the expected colours has to come from the style's own
  // colour.
  const Color sand = Color::hex(0xC9B99D, 0.5f), red = Color::hex(0xFF746C, 0.5f),
              blue = Color::hex(0x7EBFEA, 0.5f);
  const TextLayout layout = layOutText(
      "a<color=#FF746C>b<#7EBFEA>c</color>d</color>e<size=50%>f<size=25>g</size>h</size>i<b>j</b>k",
      {.size = 40, .color = sand});
  const std::vector<Color> colors = {sand, red, blue, red, sand, sand, sand, sand, sand, sand, sand};
  // 50% is taken of the surrounding 40 and gives 20, while 25 is absolute. Closing a tag goes back
  // to the enclosing value, so h has 20 again, not 40.
  const std::vector<float> sizes = {40, 40, 40, 40, 40, 20, 25, 20, 40, 40, 40};
  ASSERT_EQ(layout.letters.size(), colors.size());
  for (std::size_t i = 0; i < colors.size(); ++i) {
    EXPECT_EQ(layout.letters[i].color, colors[i]) << i;
    EXPECT_EQ(layout.letters[i].size, sizes[i]) << i;
    EXPECT_EQ(layout.letters[i].font, i == 9 ? Font::Bold : Font::Regular) << i;
  }
}

TEST(TextLayout, WhatIsNoTagIsShown) {
  for (const std::string text :
       {"<T>", "a<b", "1<2>", "<color=#12345>", "<color=#12345G>", "<size=big>", "<>", "<"}) {
    EXPECT_EQ(linesOf(text, layOutText(text, {})), Lines{text});
  }
  // With tags turned off even a valid one counts as three letters.
  EXPECT_EQ(layOutText("<b>", {.tagged = false}).letters.size(), 3u);
}

TEST(TextLayout, BlanksAreKept) {
  // An advance is given for size 1 and has to be multiplied by the size of the text.
  const float blank = letterGlyph(U' ', false).advance * 20;
  const TextStyle style{.size = 20};
  EXPECT_FLOAT_EQ(layOutText("a" + std::string(30, ' ') + "b", style).size.x,
                  layOutText("ab", style).size.x + 30 * blank);
  EXPECT_FLOAT_EQ(layOutText("  ", style).size.x, 2 * blank);
}

TEST(TextLayout, LinesAreAlignedInTheWidth) {
  for (const auto& [align, share] :
       {std::pair(Align::Left, 0.f), {Align::Center, 0.5f}, {Align::Right, 1.f}}) {
    const TextLayout layout = layOutText("wide line\ni", {.align = align, .width = 500});
    for (const TextLayout::Line& line : layout.lines) {
      EXPECT_FLOAT_EQ(layout.letters[line.firstLetter].at.x, (500 - line.width) * share);
    }
  }
}

TEST(TextLayout, LineIsAsHighAsItsLargestLetter) {
  const float line = layOutText("a", {.size = 20}).size.y;
  EXPECT_FLOAT_EQ(layOutText("a\n\na", {.size = 20}).size.y, 3 * line);
  // The first line holds half-size letters and counts 0.5, the second counts 1.
  EXPECT_FLOAT_EQ(layOutText("<size=50%>a\n</size>a", {.size = 20}).size.y, 1.5f * line);
  // A text without letters has no line height either, unlike the empty line between two others
  // above.
  EXPECT_EQ(layOutText("", {}).size, Vec2(0, 0));
}

TEST(Fonts, IconsAreFoundByNameAndCode) {
  EXPECT_EQ(iconGlyph("sword").font, Font::Icons);
  EXPECT_NE(iconGlyph("sword").index, 0u);
  EXPECT_EQ(iconGlyph("snowflake").font, Font::Shapes);
  EXPECT_EQ(iconGlyph("U+1F480").font, Font::Symbols);
  // Index 0 stands for a glyph that wasn't found; the lookup doesn't fail.
  EXPECT_EQ(iconGlyph("no such icon").index, 0u);
}

/// Those of the symbols have serifs.
TEST(Fonts, NamesOfEuropeAndVietnamAreWrittenInPlainLetters) {
  for (const char32_t letter : std::u32string_view(U"ÀßÿĄčĐęğĦıŁňőřŞťůžŻșȚẀẞƏəảỹƠắ"
                                                   U"ΆΏαώϊΰ"
                                                   U"ЁЂЄІЇЉџґяѓў")) {
    for (const bool bold : {false, true}) {
      const Glyph& glyph = letterGlyph(letter, bold);
      EXPECT_NE(glyph.index, 0u) << std::uint32_t(letter);
      const bool isBold = glyph.font == Font::Bold || glyph.font == Font::EuropeanBold;
      // The comparison relies on the order of the enum: the fonts for plain letters come no later
      // than EuropeanBold.
      EXPECT_TRUE(isBold == bold && glyph.font <= Font::EuropeanBold) << std::uint32_t(letter);
    }
  }
}

// Numbers with equally many digits thus keep their width when their value changes.
TEST(Fonts, DigitsAreEquallyWide) {
  for (const char32_t digit : std::u32string_view(U"123456789")) {
    for (const bool bold : {false, true}) {
      EXPECT_EQ(letterGlyph(digit, bold).advance, letterGlyph(U'0', bold).advance);
    }
  }
}

}  // namespace
}  // namespace eng
