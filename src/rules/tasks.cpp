#include "rules/tasks.h"

namespace game {

bool isSeenByService(TaskType type) {
  switch (type) {
    case TaskType::buildRune:
    case TaskType::buyWeapon:
    case TaskType::buyItem:
    case TaskType::buyTalentNorBox:
    case TaskType::buyTalentGodBox:
    case TaskType::runeUpLevelCount:
    case TaskType::scroreRole:
      return false;
    default:
      return true;
  }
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
