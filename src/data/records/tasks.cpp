/*
 * Describes tasks and checks that the id of each fits its type. Cells that stand alone, such as
 * rewards and the level that opens the task, are checked by field; the goal is checked by row.
 */
#include "data/records/tasks.h"

#include "data/records/dialogues.h"
#include "data/records/levels.h"
#include "data/records/reward_checks.h"
#include "engine/base/numbers.h"
#include "engine/content/record.h"
#include "rules/modes.h"

namespace game {

/// With a wrong one the task could never be done, and those of the story would end there.
static std::string mistakeInGoal(const TaskDataClass& task) {
  int level = 0;
  switch (task.type) {
    case TaskType::assignLevelOver:
      return mistakeInLevel(task.id);
    case TaskType::typeLevelOver:
      if (isTaskGroup(task.id)) return "";
      return '"' + task.id + "\" is no difficulty, 1 to 3, and no mode, such as 20000 for the tower";
    // These types share one rule: the id is a number above 0. So "0" is refused here, though the
    // types under default demand it.
    case TaskType::teamHaveRole:
    case TaskType::roleLevelTo:
    case TaskType::weaponLevelTo:
    case TaskType::userLevelTo:
    case TaskType::deviceLevelTo:
      return parseNumber(task.id, level) && level > 0 ? "" : '"' + task.id + "\" is no number to reach";
    // Refused whatever the id is, so no row with one of these types passes.
    case TaskType::setTalent:
    case TaskType::setTech:
    case TaskType::buyTalentNorBox:
      return "nothing counts tasks of this type";
    default:
      return task.id == "0" ? "" : "expected 0: tasks of this type are about nothing in particular";
  }
}
// What id may hold depends on type, so the check takes the whole row; a check on the field would
// get just the cell.
static const CheckedByRow<TaskDataClass> checkedGoal("id", mistakeInGoal);

RECORD(TaskDataClass) {
  FIELD(name).term();
  FIELD(des).term();
  FIELD(type);
  FIELD(id);
  FIELD(_needCoun);
  FIELD(factorID).checked(mistakeInLevel);
  for (int n = 0; n < 3; ++n) FIELD_AS("item" + std::to_string(n + 1), items[n]).checked(mistakeInRewards);
  FIELD(_guideID);
  FIELD(story).term();
  FIELD(dialogueData);
  FIELD(tip);
  FIELD(tip_des);
}

}  // namespace game
