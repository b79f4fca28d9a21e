// What the tools read from their command lines. Mistakes there are thrown, with words for whoever typed them.
#pragma once

#include <filesystem>
#include <stdexcept>
#include <string>

#include "engine/base/numbers.h"

namespace game::balance {

template <class Number = int>
Number numberIn(const std::string& text) {
  Number number = 0;
  if (!eng::parseNumber(text, number)) throw std::invalid_argument('"' + text + "\" is no number");
  return number;
}

inline void requireContent(const std::string& folder) {
  if (!std::filesystem::exists(folder + "/com/data"))
    throw std::invalid_argument("there is no content in " + folder + ": run this in the project's folder");
}

}  // namespace game::balance
