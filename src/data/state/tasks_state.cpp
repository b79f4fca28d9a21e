/*
 * Counts game events towards main, branch, daily and weekly tasks. `SetTaskToDic` first maps each
 * event key to its row; `AddTaskMainAndSave` then looks an event up in all four kinds and
 * announces the rows it moved on. `TaskKind` only refers to the maps in `SaveManager::me`, so
 * changes made through it are changes to the player's data.
 */
#include "data/state/tasks_state.h"

#include "data/save_manager.h"
#include "engine/base/log.h"
#include "rules/tasks.h"

namespace game {

std::array<TaskKind, 4> taskKinds() {
  SaveManager& save = *SaveManager::me;
  // The number picks the entry of `kTaskLists` and has to fit the three maps passed with it; their
  // types are alike, so a mix-up would compile.
  const auto kind = [&save](int list, auto& rows, auto& counts, auto& done) {
    return TaskKind{kTaskLists[list].kind, *(save.*kTaskLists[list].table), rows, counts, done};
  };
  return {kind(0, save.dic_taskMainKey_line, save.dic_taskMainLine_overCount, save.dic_TaskMain),
          kind(1, save.dic_taskBranKey_line, save.dic_taskBranLine_overCount, save.dic_TaskBranch),
          kind(2, save.dic_taskDailyKey_line, save.dic_taskDailyLine_overCount, save.dic_TaskDaily),
          kind(3, save.dic_taskWeekKey_line, save.dic_taskWeekLine_overCount, save.dic_TaskWeek)};
}

TaskKind taskKind(std::string_view name) {
  for (const TaskKind& kind : taskKinds()) {
    // The copy stays valid after the array is gone, because its references lead to the save
    // manager.
    if (kind.name == name) return kind;
  }
  throw std::invalid_argument("no kind of tasks: " + std::string(name));
}

bool TaskKind::isSingle() const {
  return name == std::string_view("main") || name == std::string_view("branch");
}

int TaskKind::GetDataLine() const {
  for (int row = 0; row < table.Count(); ++row) {
    const bool* const state = done.find(row);
    // No entry means not done yet, true means the reward waits. With row 0 false and row 1 true,
    // the result is 1. An empty table gives -1.
    if (!state || *state) return row;
  }
  return table.Count() - 1;
}

void TasksState::SetTaskToDic() {
  for (const TaskKind& kind : taskKinds()) SettingTaskToDic(kind.table, kind.rows);
}

void TasksState::SettingTaskToDic(const TaskDataClassObject& table, OrderedMap<std::string, int>& rows) {
  for (int row = 0; row < table.Count(); ++row) {
    const std::string key = taskKey(table[row].type, table[row].id);
    // The first row keeps the key. The map isn't emptied beforehand, so a second call would log
    // every key.
    if (rows.contains(key)) {
      log::error("关卡表中有重复的类型" + key);
    } else {
      rows[key] = row;
    }
  }
}

void TasksState::AddTaskMainAndSave(TaskType taskType, const std::string& id) {
  if (isSeenByService(taskType)) return;
  const std::string key = taskKey(taskType, id);
  std::vector<std::string> steps;
  for (const TaskKind& kind : taskKinds()) {
    // One event can count in several kinds; their steps go out together in a single announcement.
    if (const auto step = TaskSave(key, kind)) steps.push_back(*step);
  }
  if (!steps.empty()) tasksCounted(steps);
}

std::optional<std::string> TasksState::TaskSave(const std::string& key, const TaskKind& kind) {
  const int* const row = kind.rows.find(key);
  // Nothing is reported for a key without a task, or when `countTask` returns false.
  if (!row || !countTask(kind.table[*row], *row, {kind.counts, kind.done})) return std::nullopt;
  return std::string(kind.name) + "|" + std::to_string(*row);
}

}  // namespace game
