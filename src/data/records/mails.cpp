#include "data/records/mails.h"

#include "data/records/reward_checks.h"
#include "engine/content/record.h"

namespace game {

RECORD(MailDataClass) {
  FIELD(content).term();
  FIELD(type);
  FIELD(get).checked(mistakeInRewards);
  FIELD(yearly);
  FIELD(isWelcome);
  FIELD(afterLevel);
}

}  // namespace game
