// Marks on what has opened, until the player has looked at it.
#pragma once

#include <string>

#include "game.h"

namespace game {

// What is new goes by its term. Marks are kept in the save file: they outlast battles, another language and a
// new start.
void markAsNew(const std::string& name);
bool isMarkedAsNew(const std::string& name);
void noteAsSeen(const std::string& name);

}  // namespace game
