// Tasks and mail.
#pragma once

#include <array>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "data/records/tasks.h"
#include "data/state/players_part.h"
#include "engine/base/event.h"
#include "game.h"

namespace game {

/// The tasks of one table, and how far the player is with them.
struct TaskKind {
  const char* name;  ///< as in kTaskLists
  const TaskDataClassObject& table;
  OrderedMap<std::string, int>& rows;  ///< by event key
  OrderedMap<int, int>& counts;        ///< by row
  OrderedMap<int, bool>& done;         ///< true: the reward waits; false: it was taken

  /// Main and branch tasks are shown one after the other.
  bool isSingle() const;
  /// The one that is: the first whose reward wasn't taken, or the last.
  int GetDataLine() const;
  bool shows(int row) const { return !isSingle() || GetDataLine() == row; }
};
std::array<TaskKind, 4> taskKinds();
/// Throws std::invalid_argument when there is none of that name.
TaskKind taskKind(std::string_view name);

struct TasksState {
  inline static constexpr PlayersPart<TasksState> me{};

  inline static Event<const std::vector<std::string>&> tasksCounted;  ///< "main|3", "daily|1": kinds and rows

  // For main, branch, daily and weekly tasks: event key to row, row to count, and the rows that are done
  OrderedMap<std::string, int> dic_taskMainKey_line, dic_taskBranKey_line, dic_taskDailyKey_line,
      dic_taskWeekKey_line;
  OrderedMap<int, int> dic_taskMainLine_overCount, dic_taskBranLine_overCount, dic_taskDailyLine_overCount,
      dic_taskWeekLine_overCount;
  OrderedMap<int, bool> dic_TaskMain, dic_TaskBranch, dic_TaskDaily, dic_TaskWeek;

  OrderedMap<std::string, int> dic_newsKey_status;  ///< letters, see Letter::status

  void SetTaskToDic();
  /// Counts one event in every kind of task, if the game service doesn't see it by itself. Its client hears
  /// of it, and tells it.
  void AddTaskMainAndSave(TaskType taskType, const std::string& id);

 private:
  static void SettingTaskToDic(const TaskDataClassObject& table, OrderedMap<std::string, int>& rows);
  /// Counts an event for one kind. What the game service has to hear, if it concerned a task: "main|3".
  static std::optional<std::string> TaskSave(const std::string& key, const TaskKind& kind);
};

}  // namespace game
