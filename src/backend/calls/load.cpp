#include "backend/calls/load.h"

#include "engine/content/record.h"

namespace game::calls {

RECORD(SeasonOverSetData) {
  FIELD(rc_set);
}
RECORD(LoadPlayer) {}
RECORD(StoreOffers) {
  FIELD(randomStoreItem);
  FIELD(lastTime);
  FIELD(limitDiamondStoreItem);
  FIELD(limitSeasonStoreItem);
}
RECORD(GetStoreData) {
  FIELD(rc_get);
}
RECORD(ServerTime) {
  FIELD(nowTime);
  FIELD(nowWeek);
}
RECORD(RefeshHeroStoreList) {
  FIELD(rc_buyRefresh);
}

}  // namespace game::calls
