// Fights battles on several cores at once.
#pragma once

#include <vector>

#include "battle.h"
#include "options.h"

namespace game::balance {

/// They come back in the same order, with what came of them.
std::vector<Battle> fightAll(const std::vector<Battle>& wanted, const Options& options);

}  // namespace game::balance
