// Steps that the player has done for tasks.
#include <nlohmann/json.hpp>

#include "backend/calls/items.h"
#include "backend/calls/load.h"
#include "service/functions.h"
#include "service/lists.h"

CLOUD_FUNCTION(SaveTaskMain) {
  for (const std::string& step : call.rc_taskID) ++account.taskSteps[step];
  return "1";
}

CLOUD_FUNCTION(GetTaskData) {
  game::Json tasks = game::Json::object();
  for (const auto& [step, count] : account.taskSteps) {
    const std::size_t bar = step.find('|');
    tasks[step.substr(0, bar)][step.substr(bar + 1)] = {{"overCount", count}};
  }
  return tasks;
}
