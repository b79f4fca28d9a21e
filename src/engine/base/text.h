// Helpers for UTF-8 text.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace eng {

// Bytes that are no UTF-8 count as one letter each, U+FFFD.

/// Length in UTF-16 units, by which the game limits names and messages.
int utf16Length(std::string_view text);
/// At most so many UTF-16 units from the start, never half a letter.
std::string utf16Prefix(std::string_view text, int units);
bool isUtf8(std::string_view text);
std::u32string toUtf32(std::string_view text);
std::string toUtf8(char32_t letter);

/// Empty parts are kept: "a||b" has three, "" has one.
std::vector<std::string> split(std::string_view text, char separator);
/// Line breaks and tabs become blanks; at both ends there are none.
std::string oneLine(std::string_view text);
/// Of the letters A to Z only.
std::string lowerCase(std::string_view text);
/// The entry most like `word`, for "did you mean"; empty when none is near.
std::string nearestMatch(std::string_view word, const std::vector<std::string>& entries);

}  // namespace eng
