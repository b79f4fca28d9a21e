// The tables that the tool prints.
#pragma once

#include <vector>

#include "battle.h"
#include "options.h"

namespace game::balance {

/// What is left of the base, level by level.
void printLevels(const std::vector<Battle>& battles, const Options& options);
/// How strong the enemies could have been.
void printLimits(const std::vector<Battle>& battles);
/// What each hero did.
void printHeroes(const std::vector<Battle>& battles, const std::string& content);
/// Which class did most alone, level by level.
void printClasses(const std::vector<Battle>& battles, const std::string& content);
/// What each hero is worth as the fourth: a line for him, a column for each level, and their mean.
void printAdded(const std::vector<Battle>& battles, const std::string& content);

}  // namespace game::balance
