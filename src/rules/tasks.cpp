#include "rules/tasks.h"

namespace game {

bool isSeenByService(TaskType type) {
  return type != TaskType::scroreRole;
}

std::string taskKey(TaskType type, const std::string& id) {
  return std::to_string(int(type)) + "=" + id;
}

bool countTask(const TaskDataClass& task, int row, TaskProgress progress) {
  if (progress.done.contains(row)) return false;
  if (++progress.counts[row] >= task._needCoun) progress.done[row] = true;
  return true;
}

}  // namespace game
