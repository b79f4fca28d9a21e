// How strong the enemies of a battle could be.
#pragma once

#include <functional>

#include "app/script/script_player.h"
#include "battle.h"

namespace game::balance {

/// In a process of its own, after which everything is as before. What goes wrong is noted in the battle,
/// which all processes must share.
void apart(Battle& battle, const std::function<void()>& act);
/// The player stands in the battle before and after.
bool isWon(Battle& battle, ScriptPlayer& hands);
/// Fights again and again, nearer and nearer to the health at which victories turn into defeats.
void seekLimit(Battle& battle, ScriptPlayer& hands);

}  // namespace game::balance
