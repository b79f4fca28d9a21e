/*
 * Resolves the text form of a task to its table and row, builds the keys that match events to
 * tasks, and counts events until the goal is reached.
 */
#include "rules/tasks.h"

#include <algorithm>
#include <stdexcept>

#include "engine/base/numbers.h"

namespace game {

TaskPlace taskPlace(const std::string& task) {
  const std::size_t bar = task.find('|');
  const auto list = std::ranges::find(kTaskLists, std::string_view(task).substr(0, bar),
                                      [](const TaskList& each) { return std::string_view(each.kind); });
  int row = -1;
  // The bar is checked first, since without one bar + 1 would wrap around to 0.
  if (bar == task.npos || list == std::end(kTaskLists) || !parseNumber(task.substr(bar + 1), row)) {
    throw std::invalid_argument("no task: " + task);
  }
  return {*list, row};
}

bool isSeenByService(TaskType type) {
  return type != TaskType::scroreRole;
}

std::string taskKey(TaskType type, const std::string& id) {
  return std::to_string(int(type)) + "=" + id;
}

bool countTask(const TaskDataClass& task, int row, TaskProgress progress) {
  if (progress.done.contains(row)) return false;
  // The progress is a copy, but its members are references, so this changes the caller's maps.
  if (++progress.counts[row] >= task._needCoun) progress.done[row] = true;
  return true;
}

}  // namespace game
