// Numbers the way the game rounds and writes them, on every machine the same.
#pragma once

#include <string>
#include <string_view>

namespace eng {

/// To the nearest whole number, halves to the even one. Values outside the range of int end at its borders.
int roundHalfEven(float value);
/// To 0 to 6 decimals, halves to even, in single precision: the float nearest to that decimal.
float roundTo(float value, int decimals);
/// Towards zero. Values outside the range of int end at its borders.
int truncated(float value);

/// The shortest decimal text with at most 7 digits that count, never with an exponent: "0.1", "13",
/// "16777220".
std::string numberText(float value);
/// With exactly so many decimals: "2.500".
std::string fixedText(double value, int decimals);

/// Reads a whole text as a number. Returns false and leaves `to` alone when anything else is in it.
bool parseNumber(std::string_view text, int& to);
bool parseNumber(std::string_view text, float& to);

}  // namespace eng
