/*
 * Checks the length and the letters of names that players enter, both by the rules of the given
 * language. The two checks are independent and return true for a name to refuse, so a caller needs
 * both. An empty name is refused by either.
 */
#include "rules/names.h"

#include <algorithm>

#include "engine/base/text.h"

namespace game {

namespace {
constexpr std::u32string_view kRefused = U"{;'，。/？?.*=+|_:<>";

bool isControl(char32_t letter) {
  // Besides the control codes, this takes in the line and paragraph separators and the marks that
  // change the direction of text.
  return letter < 0x20 || (letter >= 0x7F && letter < 0xA0) || (letter >= 0x2028 && letter <= 0x202E);
}
bool isBlank(char32_t letter) {
  return letter == 0x20 || letter == 0xA0 || letter == 0xAD || (letter >= 0x2000 && letter <= 0x200F) ||
         letter == 0x202F || (letter >= 0x205F && letter <= 0x206F) || letter == 0x3000 || letter == 0xFEFF;
}
}  // namespace

NameLimits nameLimits(const std::string& language) {
  return language == "Chinese" || language == "Chinese (Taiwan)" ? NameLimits{2, 7} : NameLimits{3, 19};
}

bool B_LengthNot(const std::string& name, const std::string& language) {
  const NameLimits limits = nameLimits(language);
  // A letter outside the basic plane, such as most emoji, counts as two.
  const int length = eng::utf16Length(name);
  return length < limits.least || length > limits.most;
}

bool B_InputNameNot(const std::string& name, const std::string& language) {
  const bool hasBlanks = language.find("Chinese") == language.npos;
  const std::u32string letters = eng::toUtf32(name);
  const auto isRefused = [hasBlanks](char32_t letter) {
    return kRefused.find(letter) != kRefused.npos || isControl(letter) || (letter == U' ' && !hasBlanks);
  };
  // isBlank matters only when nothing else is in the name; a single refused letter is enough.
  return std::ranges::all_of(letters, isBlank) || std::ranges::any_of(letters, isRefused);
}

}  // namespace game
