// How far the player is with tasks.
#include "data/records/tasks.h"

#include "backend/calls/items.h"
#include "engine/base/numbers.h"
#include "service/attempts.h"
#include "service/functions.h"
#include "service/tables.h"

namespace game {

namespace {

const OrderedMap<std::string, std::string> kTables{{"main", "DataTaskMain(Cloud)"},
                                                   {"branch", "DataTaskBranch(Cloud)"},
                                                   {"daily", "DataTaskDaily(Cloud)"},
                                                   {"week", "DataTaskWeek(Cloud)"}};

/// Of "main|3"
std::pair<std::string, int> kindAndRow(const std::string& task) {
  const std::size_t bar = task.find('|');
  int row = -1;
  if (bar == task.npos || !parseNumber(task.substr(bar + 1), row) || !kTables.contains(task.substr(0, bar))) {
    throw std::invalid_argument("no task: " + task);
  }
  return {task.substr(0, bar), row};
}

}  // namespace

CLOUD_FUNCTION(SaveTaskMain) {
  attemptsNow(account);  // those of yesterday don't count
  for (const std::string& step : call.rc_taskID) {
    const auto [kind, row] = kindAndRow(step);
    const auto table = serviceTable<TaskDataClass>(kTables.at(kind));
    TaskSteps& steps = account.tasks[step];
    if (steps.isDone) continue;
    steps.isDone = ++steps.count >= (*table)[row]._needCoun;
  }
}

}  // namespace game
