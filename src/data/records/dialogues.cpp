/*
 * Binds the columns of story dialogues and of the heroes' battle lines to their records; a step's
 * three lines come from columns des1 to des3.
 */
#include "data/records/dialogues.h"

#include "engine/content/record.h"

namespace game {

RECORD(DialogueDataClass) {
  FIELD(name).term();
  FIELD(headPath);
  for (int n = 0; n < 3; ++n) FIELD_AS("des" + std::to_string(n + 1), des[n]).term();
  FIELD(_wave);
  FIELD(_triggerWvTime);
  FIELD(_guideShowID);
  FIELD(_lessTaskID).row("DataTaskMain(Cloud)");
}

RECORD(RoleChatDataClass) {
  FIELD(trigger);
  FIELD(_probability);
  FIELD(des).term();
  FIELD(tip_des);
}

}  // namespace game
