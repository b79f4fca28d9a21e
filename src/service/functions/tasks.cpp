// Steps that the player has done for tasks.
#include <nlohmann/json.hpp>

#include "service/functions.h"
#include "service/lists.h"

CLOUD_FUNCTION(SaveTaskMain) {
  for (const std::string& step : game::listFrom(arguments.at("rc_taskID"))) ++account.taskSteps[step];
  return "1";
}
