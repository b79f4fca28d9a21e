// What a try of the season's climb brings.
#pragma once

#include <string>

namespace game::weeks {

/// Follows the season's rules, and draws monsters, strengths and the map as its panel does, for the team that
/// has been entered. The answer is for enterBattle().
std::string prepareTry(int floor, int seed);

}  // namespace game::weeks
