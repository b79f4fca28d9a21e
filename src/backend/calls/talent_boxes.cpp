/*
 * Lists the fields of the two talent box calls as records.
 */
#include "backend/calls/talent_boxes.h"

#include "engine/content/record.h"

namespace game::calls {

RECORD(BuyTalentBox) {
  FIELD(rc_typeID);
  FIELD(rc_count);
}
RECORD(SetBaoDiTalent) {
  FIELD(rc_talentLine);
}

}  // namespace game::calls
