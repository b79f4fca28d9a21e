#include "rules/names.h"

#include <algorithm>

#include "engine/base/text.h"

namespace game {

namespace {
constexpr std::u32string_view kRefused = U"{;'，。/？?.*=+|_:";
}

NameLimits nameLimits(const std::string& language) {
  return language == "Chinese" || language == "Chinese (Taiwan)" ? NameLimits{2, 7} : NameLimits{3, 19};
}

bool hasNameLength(const std::string& name, const std::string& language) {
  const NameLimits limits = nameLimits(language);
  const int length = eng::utf16Length(name);
  return length >= limits.least && length <= limits.most;
}

bool hasNameLetters(const std::string& name, const std::string& language) {
  const bool hasBlanks = language.find("Chinese") == language.npos;
  return std::ranges::none_of(eng::toUtf32(name), [hasBlanks](char32_t letter) {
    return kRefused.find(letter) != kRefused.npos || (letter == U' ' && !hasBlanks);
  });
}

}  // namespace game
