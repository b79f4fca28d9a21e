/*
 * Checks the work on UTF-8 texts: counting in UTF-16 units, decoding and encoding, splitting,
 * trimming to one line, and finding the name that was probably meant. Broken or empty input has a
 * fixed result in these tests.
 */
#include "engine/base/text.h"

#include <gtest/gtest.h>

namespace eng {
namespace {

TEST(Text, CountsAndCutsInUtf16Units) {
  const std::string text = "aé王🎲!";  // 1 + 1 + 1 + 2 + 1 units
  EXPECT_EQ(utf16Length(text), 6);
  // The index is the number of units. Four would cut the pair of 🎲 in half, so it is left out
  // until five; seven is more than the text has and gives all of it.
  const std::vector<std::string> prefixes{"", "a", "aé", "aé王", "aé王", "aé王🎲", text, text};
  for (int units = 0; units < int(prefixes.size()); ++units) {
    EXPECT_EQ(utf16Prefix(text, units), prefixes[std::size_t(units)]) << units;
  }
}

TEST(Text, LettersThereAndBack) {
  // U+7FF, U+FFFF and U+10FFFF are the last letters that take two, three and four bytes.
  for (const char32_t letter : {U'a', U'é', U'\x7FF', U'王', U'\xFFFF', U'🎲', U'\x10FFFF'}) {
    EXPECT_EQ(toUtf32(toUtf8(letter)), std::u32string(1, letter)) << std::hex << int(letter);
  }
}

TEST(Text, BrokenBytesBecomeMarks) {
  // A lone tail, a cut letter, a zero in two bytes, half a UTF-16 pair, a value that is too high.
  for (const auto& [text, length] : std::vector<std::pair<std::string, std::size_t>>{{"\x80", 1},
                                                                                     {"\xE7\x8E", 2},
                                                                                     {"\xC0\x80", 2},
                                                                                     {"\xED\xA0\x80", 3},
                                                                                     {"\xF5\x80\x80\x80", 4},
                                                                                     {"\xFF", 1}}) {
    // Each broken byte becomes one mark, so "\xE7\x8E" gives two. The "a" behind it must survive:
    // a decoder that takes it for the missing third byte fails here.
    EXPECT_EQ(toUtf32(text + "a"), std::u32string(length, U'\xFFFD') + U"a");
  }
}

TEST(Text, Splits) {
  // There is one part more than separators, and empty parts are kept; so an empty text gives one
  // empty part, not none.
  EXPECT_EQ(split("a||b", '|'), (std::vector<std::string>{"a", "", "b"}));
  EXPECT_EQ(split("a|", '|'), (std::vector<std::string>{"a", ""}));
  EXPECT_EQ(split("", '|'), (std::vector<std::string>{""}));
}

TEST(Text, OneLine) {
  EXPECT_EQ(oneLine("Mara Ş\n"), "Mara Ş");
  EXPECT_EQ(oneLine(" captain@example.org \n"), "captain@example.org");
  // The break inside becomes a space, those at the end go.
  EXPECT_EQ(oneLine("two\nlines\r\n"), "two lines");
}

TEST(Text, NearestMatch) {
  const std::vector<std::string> names{"goldText", "btn_goBattle", "btn_close", "hp"};
  struct Case {
    const char *word, *match;
  };
  // A lost letter, other capitals, swapped letters and a mere beginning all find their name.
  // "diamond" is too far from the four, and an empty word gets no suggestion.
  for (const Case& c : {Case{"btn_goBatle", "btn_goBattle"},
                        {"GOLDTEXT", "goldText"},
                        {"btn_clsoe", "btn_close"},
                        {"btn_goB", "btn_goBattle"},
                        {"ph", "hp"},
                        {"diamond", ""},
                        {"", ""}}) {
    EXPECT_EQ(nearestMatch(c.word, names), c.match) << c.word;
  }
}

}  // namespace
}  // namespace eng
