#include "data/records/tasks.h"

#include "data/records/dialogues.h"
#include "data/records/levels.h"
#include "data/records/reward_checks.h"
#include "engine/content/record.h"

namespace game {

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
