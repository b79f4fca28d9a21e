// What packs and cards bring, in the cells of their slots.
#pragma once

#include <string>
#include <vector>

#include "game.h"

namespace game {

/// Shows what is in a pack, "20=100|w12=3|r15=4". Cells are copies of the template "pack_cell"; those left
/// over are hidden, and what has no cell isn't shown.
void showPack(const std::vector<Ref<Object>>& cells, const std::string& items);

}  // namespace game
