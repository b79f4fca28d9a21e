// Tells the game service about a level that was won.
#pragma once

#include <string>

namespace game {

/// Keeps the stars if they are the best so far, and asks for the rewards. `SaveManager::saveLevelDataDoing`
/// is set until the answer is there; then the player has them, and `serverBackLevelItemArr` lists them.
void saveLevelResult(const std::string& levelID, int stars);

}  // namespace game
