/*
 * Names the members of the calls that follow a sign-in, and of the ServerTime answer.
 */
#include "backend/calls/load.h"

#include "engine/content/record.h"

namespace game::calls {

RECORD(SeasonOverSetData) {
  FIELD(rc_set);
}
RECORD(GetUserItems) {
  FIELD(itemType);
}
RECORD(ServerTime) {
  FIELD(nowTime);
}
RECORD(RefeshHeroStoreList) {
  FIELD(rc_buyRefresh);
}

}  // namespace game::calls
