// How far the player is with tasks.
#include "data/records/tasks.h"

#include <set>

#include "backend/calls/items.h"
#include "rules/tasks.h"
#include "service/attempts.h"
#include "service/functions.h"
#include "service/grants.h"
#include "service/tables.h"
#include "service/task_steps.h"

namespace game {

namespace {

// The row is copied out, so the result doesn't depend on how long the table stays loaded.
TaskDataClass taskAt(const std::string& place) {
  const auto [list, row] = taskPlace(place);
  return (*serviceTable(list.table))[row];
}

}  // namespace

/// One step at most for each event, whatever the game tells.
CLOUD_FUNCTION(SaveTaskMain) {
  // A set of type and id merges tasks that were named twice in one call. Types that the service
  // sees for itself are left out, or they would count twice.
  std::set<std::pair<TaskType, std::string>> events;
  for (const std::string& step : call.rc_taskID) {
    const TaskDataClass task = taskAt(step);
    if (!isSeenByService(task.type)) events.emplace(task.type, task.id);
  }
  for (const auto& [type, id] : events) countTask(account, type, id);
}

CLOUD_FUNCTION(OverTaskMain) {
  attemptsNow(account);
  const std::string task = call.rc_type + "|" + call.rc_taskID;
  TaskSteps* const steps = account.tasks.find(task);
  // Marked as rewarded before anything is given, so a second call for the same task is refused.
  if (!steps || !steps->isDone || steps->isRewarded) refuse(kNotPossible);
  steps->isRewarded = true;
  return grantAll(account, rewardsIn(taskAt(task).items));
}

}  // namespace game
