// The table of the story's difficulty that stands in the documentation.
#pragma once

#include <string>
#include <vector>

#include "battle.h"

namespace game::balance {

/// A row for each level, a column for each difficulty and player. Cells that weren't played stay as they are.
void writeTable(const std::vector<Battle>& battles, const std::string& document);

}  // namespace game::balance
