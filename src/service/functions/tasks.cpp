// How far the player is with tasks.
#include "data/records/tasks.h"

#include "backend/calls/items.h"
#include "engine/base/numbers.h"
#include "engine/base/text.h"
#include "service/attempts.h"
#include "service/belongings.h"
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

CLOUD_FUNCTION(OverTaskMain) {
  attemptsNow(account);
  const std::string task = call.rc_type + "|" + call.rc_taskID;
  const auto [kind, row] = kindAndRow(task);
  TaskSteps* const steps = account.tasks.find(task);
  if (!steps || !steps->isDone || steps->isRewarded) refuse(kNotPossible);
  steps->isRewarded = true;
  Rewards rewards;
  const auto table = serviceTable<TaskDataClass>(kTables.at(kind));
  for (const std::string& item : (*table)[row].items) {
    const std::vector<std::string> code = split(item, '|');
    if (code.size() == 2) rewards.items[std::stoi(code[0])] += std::stoi(code[1]);
  }
  give(account, rewards.items);
  return rewards;
}

}  // namespace game
