// A battle right at the start of the program, to try out a level, a mode or a map.
#pragma once

#include <string>

#include "app/script/script_player.h"

namespace game {

/// Signs in, then begins a battle with the player's team.
void enterSampleBattle(ScriptPlayer& player, const std::string& battle);
/// From the lobby into a battle, open or not, with nothing to pay. It is told in words, in any order:
///   1|5              a level of the story; "1|0" when nothing is said
///   ChongTu          a clash; "ChongTu 3|7" against captain 7 as a hard opponent, 2 for a normal one
///   XunHuan 12       the endless loop from that layer on
///   PaTa 12          that floor of the tower; "Season", "Challenge" and "JinJi" likewise
///   Challenge 2|12   a level of the weekly challenge on hard
///   LvID7            on that map
///   Normal/Level_9   with the waves of that table
void enterBattle(ScriptPlayer& player, const std::string& battle);

}  // namespace game
