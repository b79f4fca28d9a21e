// What a player does with what battles and days bring. Each function does all of it that is possible now.
#pragma once

#include "player.h"

namespace game::weeks {

/// Gifts, letters, free packs and diamonds; swaps what piles up.
void beginDay(Player& player);
/// Of tasks, tracks and chapters, and what is in boxes.
void takeRewards(Player& player);
void openBoxes(Player& player);

void recruit(Player& player);
/// Who stands on the team, its levels, class changes and leadership, and the handbook.
void keepTeam(Player& player);
/// Forges, arms the team, and raises what it carries.
void keepWeapons(Player& player);
void keepDevices(Player& player);
void keepCores(Player& player);
void keepGems(Player& player);
/// All of the above but the day's beginning.
void lookAfterEverything(Player& player);

/// Cards and funds first, then packs, letters and keys.
void spendDiamonds(Player& player);
/// What is left of it in the evening, and the currencies of shops.
void spendGold(Player& player);

}  // namespace game::weeks
