#include "backend/calls/load.h"

#include "engine/content/record.h"

namespace game::calls {

RECORD(SeasonOverSetData) {
  FIELD(rc_set);
}
RECORD(LoadHaveRole) {
  FIELD(rc_getRole);
}
RECORD(GetUserItems) {
  FIELD(itemType);
}
RECORD(GetLevelOpenData) {
  FIELD(rc_getLevelOpenData);
}
RECORD(GetDay) {
  FIELD(rc_get);
}
RECORD(GetWeek) {
  FIELD(rc_get);
}
RECORD(GetStoreData) {
  FIELD(rc_get);
}
RECORD(RefeshHeroStoreList) {
  FIELD(rc_buyRefresh);
}
RECORD(GetTaskData) {
  FIELD(rc_get);
}

}  // namespace game::calls
