/*
 * Decodes, measures, splits and compares text. takeLetter is the decoder beneath utf16Length,
 * utf16Prefix, isUtf8 and toUtf32; it removes at least one byte per call, so their loops end on
 * any input. nearestMatch compares bytes, not letters, after folding case with lowerCase.
 */
#include "engine/base/text.h"

#include <numeric>

namespace eng {
namespace {

constexpr char32_t kBroken = 0xFFFD;  ///< stands for a byte that is no UTF-8

/// Takes the next letter off the front of a text that is not empty.
char32_t takeLetter(std::string_view& text) {
  const auto byte = [&](std::size_t index) { return char32_t(static_cast<unsigned char>(text[index])); };
  const char32_t first = byte(0);
  // 0x80 to 0xBF can only continue a letter, so as a first byte they get length 0, which is
  // refused below.
  const std::size_t length = first < 0x80 ? 1 : first < 0xC0 ? 0 : first < 0xE0 ? 2 : first < 0xF0 ? 3 : 4;
  // The smallest letter that needs each length. Lower values are overlong forms: C0 80 would
  // decode to 0 and is refused.
  constexpr std::array<char32_t, 5> kLowest{0, 0, 0x80, 0x800, 0x10000};

  // Keeps the payload bits of the first byte. E2 82 AC starts with 2, grows to 0x82 and ends as
  // 0x20AC.
  char32_t letter = length < 2 ? first : first & (0x7F >> length);
  // The length is checked before the loop, so that it cannot read past the end.
  bool valid = length > 0 && length <= text.size() && first < 0xF8;
  for (std::size_t index = 1; valid && index < length; ++index) {
    valid = (byte(index) & 0xC0) == 0x80;
    letter = letter << 6 | (byte(index) & 0x3F);
  }
  valid = valid && letter >= kLowest[length] && letter <= 0x10FFFF && (letter < 0xD800 || letter > 0xDFFF);
  // A broken start costs one byte only, so a good letter right behind it is still read.
  text.remove_prefix(valid ? length : 1);
  return valid ? letter : kBroken;
}

int utf16Units(char32_t letter) {
  return letter >= 0x10000 ? 2 : 1;
}

/// How many letters must be added, removed, replaced or swapped with their neighbour to turn one into the
/// other.
int editDistance(std::string_view from, std::string_view to) {
  // Three rows of the distance table are enough. `last` starts as 0, 1, 2 and so on, the cost of
  // building each beginning of `to` from nothing.
  std::vector<int> beforeLast, last(to.size() + 1), row(to.size() + 1);
  std::iota(last.begin(), last.end(), 0);
  for (std::size_t i = 1; i <= from.size(); ++i) {
    row[0] = int(i);
    for (std::size_t j = 1; j <= to.size(); ++j) {
      row[j] = std::min({last[j] + 1, row[j - 1] + 1, last[j - 1] + (from[i - 1] != to[j - 1])});
      // Swapped neighbours cost one step from two rows and two columns back, so "gold" and "glod"
      // are 1 apart. `beforeLast` is filled only from the second row on, hence i > 1.
      if (i > 1 && j > 1 && from[i - 1] == to[j - 2] && from[i - 2] == to[j - 1]) {
        row[j] = std::min(row[j], beforeLast[j - 2] + 1);
      }
    }
    beforeLast = std::exchange(last, row);
  }
  return last.back();
}

}  // namespace

int utf16Length(std::string_view text) {
  int units = 0;
  while (!text.empty()) units += utf16Units(takeLetter(text));
  return units;
}

std::string utf16Prefix(std::string_view text, int units) {
  std::string_view rest = text;
  while (!rest.empty()) {
    std::string_view after = rest;
    units -= utf16Units(takeLetter(after));
    // A letter that needs two units when one is left is dropped whole, as `rest` still begins with
    // it.
    if (units < 0) break;
    rest = after;
  }
  return std::string(text.substr(0, text.size() - rest.size()));
}

bool isUtf8(std::string_view text) {
  while (!text.empty()) {
    const std::size_t before = text.size();
    // A real U+FFFD in the text takes three bytes, so only a step of one byte marks a broken one.
    const bool isBroken = takeLetter(text) == kBroken && before - text.size() == 1;
    if (isBroken) return false;
  }
  return true;
}

std::u32string toUtf32(std::string_view text) {
  std::u32string letters;
  letters.reserve(text.size());
  while (!text.empty()) letters += takeLetter(text);
  return letters;
}

std::string toUtf8(char32_t letter) {
  const auto tail = [&](int shift) { return char(0x80 | (letter >> shift & 0x3F)); };
  if (letter < 0x80) return {char(letter)};
  // 0xE9 becomes C3 A9: the upper bits go into the first byte, the lower six into the tail.
  if (letter < 0x800) return {char(0xC0 | letter >> 6), tail(0)};
  if (letter < 0x10000) return {char(0xE0 | letter >> 12), tail(6), tail(0)};
  return {char(0xF0 | letter >> 18), tail(12), tail(6), tail(0)};
}

std::vector<std::string> split(std::string_view text, char separator) {
  std::vector<std::string> parts;
  for (std::size_t end; (end = text.find(separator)) != text.npos; text.remove_prefix(end + 1)) {
    parts.emplace_back(text.substr(0, end));
  }
  parts.emplace_back(text);
  return parts;
}

std::string oneLine(std::string_view text) {
  const auto isBreak = [](char letter) { return std::uint8_t(letter) < ' '; };
  // Compared unsigned, so that the bytes of UTF-8 letters from 0x80 up count as seen.
  const auto isSeen = [](char letter) { return std::uint8_t(letter) > ' '; };
  const auto first = std::ranges::find_if(text, isSeen);
  // The search from the back stops at `first`, so a text of blanks gives an empty line.
  const auto end = std::find_if(text.rbegin(), std::make_reverse_iterator(first), isSeen).base();
  std::string line(first, end);
  std::ranges::replace_if(line, isBreak, ' ');
  return line;
}

std::string lowerCase(std::string_view text) {
  std::string lower(text);
  for (char& letter : lower) {
    if (letter >= 'A' && letter <= 'Z') letter = char(letter - 'A' + 'a');
  }
  return lower;
}

std::string nearestMatch(std::string_view word, const std::vector<std::string>& entries) {
  constexpr std::size_t kWord = 4;  // letters from which a beginning says enough
  const std::string wanted = lowerCase(word);
  // One more than the edits allowed, as the comparisons are strict: five bytes allow 1 edit, six
  // allow 2.
  int nearest = std::max(1, int(word.size()) / 3) + 1;
  std::string match;
  for (const std::string& entry : entries) {
    const std::string lower = lowerCase(entry);
    const bool isBrokenOff = wanted.size() >= kWord && lower.starts_with(wanted);
    // The distance is at least the difference in length, so hopeless entries skip the costly
    // table.
    if (!isBrokenOff && std::abs(int(entry.size()) - int(word.size())) >= nearest) continue;
    const int distance = isBrokenOff ? 1 : editDistance(wanted, lower);
    // Of equally near entries the first stays.
    if (distance < nearest) {
      nearest = distance;
      match = entry;
    }
  }
  return match;
}

}  // namespace eng
