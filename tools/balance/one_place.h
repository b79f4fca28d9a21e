// Fights battles of one team at one place, with the rules and screens of the game itself.
#pragma once

#include <span>

#include "app/script/script_player.h"
#include "battle.h"
#include "options.h"

namespace game::balance {

/// The player stands in the lobby before and after.
void fightAt(std::span<Battle> battles, ScriptPlayer& hands, const Options& options);

}  // namespace game::balance
