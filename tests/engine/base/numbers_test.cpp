/*
 * Fixes how floats become whole numbers, rounded values and texts, and how texts are read back.
 * The tests walk through tables of cases; most comparisons name their input, so that a failure
 * tells which case it was.
 */
#include "engine/base/numbers.h"

#include <gtest/gtest.h>

#include <limits>

namespace eng {
namespace {

constexpr int kMost = std::numeric_limits<int>::max();
constexpr int kLeast = std::numeric_limits<int>::min();

TEST(Numbers, WholeNumbers) {
  struct Case {
    float value;
    int rounded, truncated;
  };
  // Halves go to the even neighbour: 0.5 gives 0, while 1.5 and 2.5 both give 2. Truncating goes
  // towards zero. 3e9 doesn't fit into an int and stops at the limit, and what isn't a number
  // gives 0; a plain cast would be undefined for both.
  for (const Case& c : {Case{0.5f, 0, 0},
                        {1.5f, 2, 1},
                        {2.5f, 2, 2},
                        {-2.5f, -2, -2},
                        {-0.7f, -1, 0},
                        {2.4999f, 2, 2},
                        {28.999f, 29, 28},
                        {3e9f, kMost, kMost},
                        {-3e9f, kLeast, kLeast},
                        {std::nanf(""), 0, 0}}) {
    EXPECT_EQ(roundHalfEven(c.value), c.rounded) << c.value;
    EXPECT_EQ(truncated(c.value), c.truncated) << c.value;
  }
}

TEST(Numbers, RoundsToDecimals) {
  struct Case {
    float value;
    int decimals;
    float rounded;
  };
  // 2.25 and 2.75 are exact in binary and so are true halves, which go to the even digit. A
  // negative count of decimals leaves 7 as it is.
  for (const Case& c : {Case{2.25f, 1, 2.2f},
                        {2.75f, 1, 2.8f},
                        {-2.25f, 1, -2.2f},
                        {12.5f, 0, 12.f},
                        {0.123456f, 4, 0.1235f},
                        {0.7f, 2, 0.7f},
                        {7.f, -3, 7.f}}) {
    EXPECT_EQ(roundTo(c.value, c.decimals), c.rounded) << c.value;
  }
}

TEST(Numbers, Texts) {
  struct Case {
    float value;
    const char* text;
  };
  // Seven significant digits are kept, so 16777216 ends in 20. Neither large nor small values here
  // get an exponent, and a negative zero loses its sign.
  for (const Case& c : {Case{0.1f, "0.1"},
                        {13.f, "13"},
                        {-2.5f, "-2.5"},
                        {0.1f + 0.2f, "0.3"},
                        {-0.f, "0"},
                        {100.f / 3, "33.33333"},
                        {0.00001f, "0.00001"},
                        {999999.94f, "999999.9"},
                        {16777216.f, "16777220"},
                        {1e10f, "10000000000"}}) {
    EXPECT_EQ(numberText(c.value), c.text);
  }
  // Zeros at the end stay here, unlike in numberText.
  EXPECT_EQ(fixedText(2.5, 3), "2.500");
  EXPECT_EQ(fixedText(12.3456789, 1), "12.3");
}

TEST(Numbers, ReadsWholeTextsOnly) {
  // Starts with 7 to show that a failed reading leaves the variable alone. The last wrong text is
  // a number, but too large for an int.
  int whole = 7;
  for (const char* wrong : {"", " 1", "1 ", "1.0", "x", "99999999999"})
    EXPECT_FALSE(parseNumber(wrong, whole)) << wrong;
  EXPECT_EQ(whole, 7);
  EXPECT_TRUE(parseNumber("-12", whole));
  EXPECT_EQ(whole, -12);

  float number = 7;
  // Words such as "nan" and "inf", which strtof would take, are refused, and so is a number beyond
  // the range of a float.
  for (const char* wrong : {"", "1,5", "0.5f", "nan", "inf", "1e99"})
    EXPECT_FALSE(parseNumber(wrong, number)) << wrong;
  EXPECT_EQ(number, 7);
  EXPECT_TRUE(parseNumber("0.29", number));
  EXPECT_EQ(number, 0.29f);
}

}  // namespace
}  // namespace eng
