// The small formats of calls and answers.
#pragma once

#include <string>
#include <vector>

#include "game.h"

namespace game {

// Both throw std::invalid_argument when a text has another form.
/// The parts of "3=16|2|1=1".
std::vector<std::string> partsOf(const std::string& item, std::size_t count, char separator = '=');
int numberIn(const std::string& text);

}  // namespace game
