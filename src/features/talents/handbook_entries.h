// What the handbook tells of the rows of the game's tables. Its kinds are "role", "weapon", "device",
// "talent" and "monster".
#pragma once

#include <string>
#include <vector>

#include "engine/content/assets.h"
#include "game.h"
#include "rules/handbook.h"

namespace game {

struct HandbookEntry {
  std::string name, text;  ///< in the player's language
  SpriteRef picture;
};
HandbookEntry handbookEntry(const std::string& kind, int row);

/// Those that have a place in it.
std::vector<int> handbookRowsOf(const std::string& kind);
/// The player had it once; of a monster, has won the battle that opens it.
bool wasMet(const std::string& kind, int row);
/// What to do to meet it.
std::string howToMeet(const std::string& kind, int row);
/// Only heroes, weapons and talents have places to awaken.
bool canAwaken(const std::string& kind);
const HandbookRows& handbookOf(const std::string& kind);
/// A place waits to be awakened.
bool hasReached(const std::string& kind, int row);
int awakenedPlacesOf(const std::string& kind, int row);
/// The shape of its frame, in the colour of the finest quality that is awake.
std::string handbookFrame(const std::string& kind, int row);

}  // namespace game
