/*
 * Counts the numbers in a cell and turns a wrong count into a message. A cell that can't be read
 * counts as -1, so it fails for any least from 0 up.
 */
#include "data/records/number_checks.h"

#include <stdexcept>

#include "data/records/qualities.h"
#include "rules/key_lists.h"

namespace game {

namespace {

/// -1 when one of them is none.
int countNumbers(const std::string& cell) {
  try {
    return int(KeyLists::StringToFloatList(cell).size());
  } catch (const std::invalid_argument&) {
    return -1;
  }
}

}  // namespace

std::string mistakeInValues(const std::string& cell) {
  const int count = countNumbers(cell);
  // Qualities count from 0 and kLegendary is 4, so 1 or 5 numbers fit, while 2 to 4 don't.
  const bool fits = count == 1 || count == kLegendary + 1;
  return fits ? "" : "needs one number for all qualities, or one for each of the five";
}

std::string mistakeInNumbers(const std::string& cell, int least) {
  return countNumbers(cell) >= least
             ? ""
             : "needs numbers joined by \"|\", at least " + std::to_string(least) + ", found \"" + cell + '"';
}

}  // namespace game
