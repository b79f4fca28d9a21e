// What a try of the season's climb brings.
#pragma once

#include <string>

namespace game::weeks {

/// Draws monsters, strengths and the map as the season's panel does, for the team that has been entered. The
/// answer is for enterBattle().
std::string prepareTry(int floor, int seed);

}  // namespace game::weeks
