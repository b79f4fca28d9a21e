#include "data/records/number_checks.h"

#include <algorithm>

#include "data/records/qualities.h"
#include "engine/base/numbers.h"
#include "engine/base/text.h"

namespace game {

namespace {

/// -1 when one of them is none.
int countNumbers(const std::string& cell) {
  const std::vector<std::string> parts = eng::split(cell, '|');
  const bool areNumbers = std::ranges::all_of(parts, [](const std::string& part) {
    float number = 0;
    return eng::parseNumber(part, number);
  });
  return areNumbers ? int(parts.size()) : -1;
}

}  // namespace

std::string mistakeInValues(const std::string& cell) {
  const int count = countNumbers(cell);
  const bool fits = count == 1 || count == kLegendary + 1;
  return fits ? "" : "needs one number for all qualities, or one for each of the five";
}

std::string mistakeInNumbers(const std::string& cell, int least) {
  return countNumbers(cell) >= least
             ? ""
             : "needs numbers joined by \"|\", at least " + std::to_string(least) + ", found \"" + cell + '"';
}

}  // namespace game
