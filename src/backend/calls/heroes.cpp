/*
 * Names the members of the calls that change a hero's class, reset it or let the hero go.
 */
#include "backend/calls/heroes.h"

#include "engine/content/record.h"

namespace game::calls {

RECORD(Tansfer) {
  FIELD(rc_chKey);
  FIELD(rc_tansferID);
}
RECORD(TansferReset) {
  FIELD(rc_chKey);
}
RECORD(TalentDeportation) {
  FIELD(rc_chKey);
  FIELD(rc_assTalentID);
}

}  // namespace game::calls
