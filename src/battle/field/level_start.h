// From a level's number to its battle.
#pragma once

#include <string>

#include "data/records/levels.h"

namespace game {

/// The row of a story level on a difficulty, 1 to 3. nullptr, with a report, when there is none.
const LevelDataClass* findStoryLevel(int difficulty, int line);
/// Makes a story level, "1|5", the next one to fight. Throws when there is no such level.
void chooseStoryLevel(const std::string& levelID);
/// The first level of the first chapter that isn't won yet; the last one when all are.
std::string nextStoryLevel();

}  // namespace game
