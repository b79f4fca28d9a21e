// A battle right at the start of the program, to try out a level.
#pragma once

#include <string>

#include "app/script/script_player.h"

namespace game {

/// Signs in, then begins a story level, "1|5", with the player's team.
void enterSampleBattle(ScriptPlayer& player, const std::string& levelID);
/// From the lobby into a story level, open or not, with nothing to pay.
void enterBattle(ScriptPlayer& player, const std::string& levelID);

}  // namespace game
