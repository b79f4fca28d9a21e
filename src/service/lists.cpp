/*
 * Splits and parses the short texts of calls. A wrong form becomes std::invalid_argument, a
 * std::logic_error, which LocalCloud::run answers with a refusal instead of a failed call.
 */
#include "service/lists.h"

#include <stdexcept>

#include "engine/base/numbers.h"
#include "engine/base/text.h"

namespace game {

std::vector<std::string> partsOf(const std::string& item, std::size_t count, char separator) {
  std::vector<std::string> parts = split(item, separator);
  if (parts.size() != count) throw std::invalid_argument("not " + std::to_string(count) + " parts: " + item);
  return parts;
}

int numberIn(const std::string& text) {
  int number = 0;
  if (!parseNumber(text, number)) throw std::invalid_argument("no whole number: \"" + text + "\"");
  return number;
}

}  // namespace game
