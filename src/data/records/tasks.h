// Tasks: main, branch, daily and weekly ones.
#pragma once

#include <array>
#include <string>

#include "data/enums.h"
#include "engine/content/table.h"
#include "game.h"

namespace game {

struct DialogueDataClass;

struct TaskDataClass {
  std::string name;  ///< term, shown in notices
  std::string des;   ///< term, shown in the list
  TaskType type = TaskType::assignLevelOver;
  std::string id;     ///< what the type is about, a level or a row; no two tasks of a table share type and id
  int _needCoun = 0;  ///< how often it must be done
  std::string factorID;  ///< level that must be open, "chapter|level"; anything else hides the task
  std::array<std::string, 3> items;          ///< reward codes
  int _guideID = 0;                          ///< lobby guide that leads to it, 0 for none
  std::string story;                         ///< main tasks: term
  TableRef<DialogueDataClass> dialogueData;  ///< played when it is shown, if any

  // Read by no code.
  std::string tip;
  std::string tip_des;
};
using TaskDataClassTable = DataTable<TaskDataClass>;
using TaskDataClassObject = TableObject<TaskDataClass>;

}  // namespace game
