// From a level's number to its battle.
#pragma once

#include <string>

namespace game {

/// Makes a story level, "1|5", the next one to fight. Throws when there is no such level.
void chooseStoryLevel(const std::string& levelID);

}  // namespace game
