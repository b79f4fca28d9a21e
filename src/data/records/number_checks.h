// What is wrong with cells that hold numbers joined by "|", in the words of a message; empty when nothing is.
#pragma once

#include <string>

namespace game {

/// One number for all qualities, or one for each.
std::string mistakeInValues(const std::string& cell);

std::string mistakeInNumbers(const std::string& cell, int least);
/// FIELD(upDmg).checked(numbers<3>): so many, or more.
template <int least>
std::string numbers(const std::string& cell) {
  return mistakeInNumbers(cell, least);
}

}  // namespace game
