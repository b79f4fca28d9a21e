// The level that is fought next.
#pragma once

#include <string>
#include <vector>

#include "data/enums.h"
#include "data/records/levels.h"
#include "rules/level_rewards.h"

namespace game {

/// Writes a level into the player's state, where the battle and its result find it. Answers what a victory
/// gives. `layer`: of the loop and the season.
std::vector<LevelReward> chooseLevel(const LevelDataClass& level, const std::string& levelID, LevelMode mode,
                                     int layer = 0);
/// The level that was fought last, once more: what only a first victory gives isn't promised again.
void chooseSameLevel();
/// The same for a level of the story, "1|5". Throws when there is no such level.
void chooseStoryLevel(const std::string& levelID);
/// The row of a story level on a difficulty, 1 to 3. nullptr, with a report, when there is none.
const LevelDataClass* findStoryLevel(int difficulty, int line);

}  // namespace game
