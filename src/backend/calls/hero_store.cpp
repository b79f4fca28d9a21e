/*
 * Names the members of the tavern's two calls and of the level answer.
 */
#include "backend/calls/hero_store.h"

#include "engine/content/record.h"

namespace game::calls {

RECORD(BuyRole) {
  FIELD(rc_chKey);
  FIELD(rc_weaKey);
}
RECORD(HeroStoreLevel) {
  FIELD(level);
  FIELD(maxMinutes);
}
RECORD(HeroStoreLevelUp) {
  FIELD(rc_up);
}

}  // namespace game::calls
