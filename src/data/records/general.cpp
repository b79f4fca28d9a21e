/*
 * Binds the columns of two plain tables to their records; both leaderboard reward columns go
 * through mistakeInItems.
 */
#include "data/records/general.h"

#include "data/records/reward_checks.h"
#include "engine/content/record.h"

namespace game {

RECORD(MyDataClass) {
  FIELD(_count);
  FIELD(type);
  FIELD(rankItem1).checked(mistakeInItems);
  FIELD(rankItem2).checked(mistakeInItems);
}

RECORD(StringStringDataClass) {
  FIELD(name);
  FIELD(string0);
  FIELD(string1);
}

}  // namespace game
