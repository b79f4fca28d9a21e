// How far the player is with tasks.
#include "data/records/tasks.h"

#include <set>

#include "backend/calls/items.h"
#include "engine/base/numbers.h"
#include "rules/tasks.h"
#include "service/attempts.h"
#include "service/functions.h"
#include "service/grants.h"
#include "service/tables.h"
#include "service/task_steps.h"

namespace game {

namespace {

/// Of "main|3"
std::pair<std::string, int> kindAndRow(const std::string& task) {
  const std::size_t bar = task.find('|');
  int row = -1;
  if (bar == task.npos || !parseNumber(task.substr(bar + 1), row) ||
      !taskTables().contains(task.substr(0, bar))) {
    throw std::invalid_argument("no task: " + task);
  }
  return {task.substr(0, bar), row};
}

}  // namespace

/// One step at most for each event, whatever the game tells.
CLOUD_FUNCTION(SaveTaskMain) {
  std::set<std::pair<TaskType, std::string>> events;
  for (const std::string& step : call.rc_taskID) {
    const auto [kind, row] = kindAndRow(step);
    const TaskDataClass& task = (*serviceTable<TaskDataClass>(taskTables().at(kind)))[row];
    if (!isSeenByService(task.type)) events.emplace(task.type, task.id);
  }
  for (const auto& [type, id] : events) countTask(account, type, id);
}

CLOUD_FUNCTION(OverTaskMain) {
  attemptsNow(account);
  const std::string task = call.rc_type + "|" + call.rc_taskID;
  const auto [kind, row] = kindAndRow(task);
  TaskSteps* const steps = account.tasks.find(task);
  if (!steps || !steps->isDone || steps->isRewarded) refuse(kNotPossible);
  steps->isRewarded = true;
  return grantCells(account, (*serviceTable<TaskDataClass>(taskTables().at(kind)))[row].items);
}

}  // namespace game
