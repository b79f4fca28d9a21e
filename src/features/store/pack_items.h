// What packs and cards bring, in the cells of their slots.
#pragma once

#include <vector>

#include "game.h"
#include "rules/rewards.h"

namespace game {

/// Cells are copies of the template "pack_cell"; those left over are hidden, and what has no cell isn't
/// shown.
void showPack(const std::vector<Ref<Object>>& cells, const std::vector<Reward>& rewards);

}  // namespace game
