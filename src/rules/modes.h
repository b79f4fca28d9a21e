// What tells the level modes apart.
#pragma once

#include "data/battle_layout.h"
#include "data/tables.h"
#include "rules/levels.h"

namespace game {

/// One row for each mode. What is special in its battles stands where the battle does it.
struct ModeRow {
  LevelMode mode;
  LevelRange levels;                        ///< their numbers; none: it shares those of the story
  TableRef<LevelDataClass> Tables::*table;  ///< its levels
  int layout = 0;                           ///< of its battles, for SaveManager::battleMode
  int serviceID = 0;                        ///< its number in calls to the game service
  int entryItem = 0, entryCount = 0;        ///< what a battle costs; without a count the level says it
  int taskGroup = 0;                        ///< its levels in tasks; 0: they go by difficulty
  bool isEndless = false;                   ///< it uses the rows of its table again and again
  bool changesCosts = false;                ///< some heroes cost more to place

  /// The table's row of a level, by its place in the mode.
  int rowOf(int layer) const { return isEndless ? climbRow(layer) : layer; }
};

const ModeRow& modeRow(LevelMode mode);
/// The mode that a level's number belongs to; nullptr for none.
const ModeRow* modeOfLevel(int number);
/// What tasks count a level as: the group of its mode, or the difficulty of a story level, "1" to "3".
std::string taskGroup(LevelMode mode, const std::string& levelID);
/// Whether any level counts as this.
bool isTaskGroup(const std::string& group);
/// nullptr when the game service knows no such mode.
const ModeRow* modeOfService(int serviceID);
/// The story has a table for each difficulty, 1 to 3.
TableRef<LevelDataClass> Tables::*storyTable(int difficulty);

}  // namespace game
