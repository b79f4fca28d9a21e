// How tasks count what the player does.
#pragma once

#include <string>

#include "data/tables.h"

namespace game {

/// The kinds of tasks and their tables.
struct TaskList {
  const char* kind;
  TableRef<TaskDataClass> Tables::*table;
};
inline constexpr TaskList kTaskLists[] = {{"main", &Tables::dataTaskMainM},
                                          {"branch", &Tables::dataTaskBranchM},
                                          {"daily", &Tables::dataTaskDailyM},
                                          {"week", &Tables::dataTaskWeekM}};

/// Accounts and calls know a task by its kind and row, "main|3".
struct TaskPlace {
  const TaskList& list;
  int row;
};
/// Throws std::invalid_argument when there is no such kind.
TaskPlace taskPlace(const std::string& task);

/// How far the tasks of one table are.
struct TaskProgress {
  OrderedMap<int, int>& counts;  ///< by row
  OrderedMap<int, bool>& done;   ///< rows whose goal is reached
};

/// Whether the game service sees by itself when this is done. The game tells it of the rest.
bool isSeenByService(TaskType type);

/// What an event and the task that waits for it have in common: "0=1|6".
std::string taskKey(TaskType type, const std::string& id);
/// Counts one event for a task. False when the task is done already and nothing changed.
bool countTask(const TaskDataClass& task, int row, TaskProgress progress);

}  // namespace game
