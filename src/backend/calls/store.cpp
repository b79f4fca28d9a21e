/*
 * Lists the fields of the shop calls as records. The seven purchases add nothing to what they
 * inherit from Purchase, so one macro lists the same two fields for each and is undefined
 * afterwards.
 */
#include "backend/calls/store.h"

#include "engine/content/record.h"

namespace game::calls {

// The same for every shop.
#define PURCHASE(name_)      \
  RECORD(name_) {            \
    FIELD(rc_storeItemLine); \
    FIELD(rc_buyCount);      \
  }
PURCHASE(BuyRandomStoreItem)
PURCHASE(BuyDiamondStoreItem)
PURCHASE(BuySeasonStoreItem)
PURCHASE(BuyTalentChipStoreItem)
PURCHASE(MoneyBuyDiamond)
PURCHASE(BuyVIPCard)
PURCHASE(MoneyBuyPack)
#undef PURCHASE

RECORD(RefreshStore) {
  FIELD(rc_buyRefresh);
  FIELD(rc_type);
}
RECORD(MoneyBuyJiJin) {
  FIELD(rc_type);
}
RECORD(GetVIPCardItems) {
  FIELD(rc_get);
}
RECORD(BuyADBox) {
  FIELD(rc_typeID);
}

}  // namespace game::calls
