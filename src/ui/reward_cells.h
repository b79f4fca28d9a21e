// Rewards as tables and answers write them, in cells.
#pragma once

#include <span>
#include <string>

#include "game.h"

namespace game {

/// Fills a copy of "item_cell" with a reward, by the part of its code before the "|" and the one after it,
/// see UI_PopShowItem. A gem's code comes whole. Throws when it can't be read.
void showReward(const Object& cell, const std::string& what, const std::string& number = "");
/// Shows a row of a table, with a code in each of its columns, in the cells of a grid. "0" is none.
void showRewards(const Ref<Object>& grid, std::span<const std::string> codes);

}  // namespace game
