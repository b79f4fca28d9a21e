// Tasks and mail.
#pragma once

#include <string>
#include <vector>

#include "data/records/tasks.h"
#include "engine/base/json_value.h"
#include "game.h"

namespace game {

struct TasksState {
  // For main, branch, daily and weekly tasks: event key to row, row to count, and the rows that are done
  OrderedMap<std::string, int> dic_taskMainKey_line, dic_taskBranKey_line, dic_taskDailyKey_line,
      dic_taskWeekKey_line;
  OrderedMap<int, int> dic_taskMainLine_overCount, dic_taskBranLine_overCount, dic_taskDailyLine_overCount,
      dic_taskWeekLine_overCount;
  OrderedMap<int, bool> dic_TaskMain, dic_TaskBranch, dic_TaskDaily, dic_TaskWeek;
  bool savedTask = false;  ///< a task save is on its way; others wait

  OrderedMap<std::string, int> dic_newsKey_status;  ///< mail: read, taken
  OrderedMap<std::string, JsonValue> dic_newsKey_mailHas;

  void SetTaskToDic();
  /// Counts one event in every kind of task and saves the steps.
  void AddTaskMainAndSave(TaskType type, const std::string& id);

 private:
  Routine SaveTaskLodingIE(std::vector<std::string> steps);
};

}  // namespace game
