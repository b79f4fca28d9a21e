// What is wrong with cells that hold rewards, in the words of a message; empty when nothing is. Stands in the
// descriptions of records: FIELD(get).checked(mistakeInRewards).
#pragma once

#include <string>

namespace game {

std::string mistakeInRewards(const std::string& cell);
/// Prices, and what is added up, can only be items.
std::string mistakeInItems(const std::string& cell);
/// Of levels: one item, perhaps with a mark.
std::string mistakeInDrop(const std::string& cell);

}  // namespace game
