// One battle, from the lobby to its end.
#pragma once

#include <string>

#include "app/script/script_player.h"
#include "battle.h"
#include "data/account/account.h"

namespace game::balance {

/// The player in the lobby becomes another one.
void enterAccount(const Account& account);
/// From the lobby into a battle, told as for enterBattle().
void goToBattle(ScriptPlayer& hands, const std::string& where);
/// Lasts at most so many seconds. The player stands in the battle already.
void fight(Battle& battle, ScriptPlayer& hands, double longest = 900);

}  // namespace game::balance
