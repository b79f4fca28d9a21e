// Numbers the way the game rounds and writes them, on every machine the same.
#pragma once

#include <string>
#include <string_view>

namespace eng {

/// To the nearest whole number, halves to the even one.
int roundHalfEven(float value);
/// To so many decimals, halves to even, in single precision.
float roundTo(float value, int decimals);
/// Towards zero; values outside the range of int end at its borders.
int truncated(float value);

/// The shortest decimal text that reads back as the same float, at most 7 digits, without ".0": "0.1", "13".
std::string numberText(float value);

/// Reads a whole text as a number. Returns false and leaves `to` alone when anything else is in it.
bool parseNumber(std::string_view text, int& to);
bool parseNumber(std::string_view text, float& to);

}  // namespace eng
