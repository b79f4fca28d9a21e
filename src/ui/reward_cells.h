// Rewards in cells, copies of the template "item_cell".
#pragma once

#include <vector>

#include "data/account/rewards.h"
#include "game.h"
#include "rules/rewards.h"

namespace game {

void showReward(const Object& cell, const Reward& reward);
/// Shows as many as a grid has cells. Those left over are hidden.
void showRewards(const Ref<Object>& grid, const std::vector<Reward>& rewards);

/// What the game service gave, in the order in which it is revealed. Heroes aren't among it: they are shown
/// by themselves.
std::vector<Reward> rewardsIn(const Rewards& given);

}  // namespace game
