/*
 * Lists the fields of the calls about talents, the handbook and the leadership tree as records.
 */
#include "backend/calls/talents.h"

#include "engine/content/record.h"

namespace game::calls {

RECORD(TalentWash) {
  FIELD(rc_chKey);
  FIELD(rc_deletTalentKey);
  FIELD(rc_washTalentKey1);
}

// Both uses of this call share the six fields; defaults in the header fill those that a use leaves
// out.
RECORD(TalentLevelUp) {
  FIELD(rc_newLevels);
  FIELD(rc_chKey);
  FIELD(rc_lvUpTalentKey);
  FIELD(rc_washTalentKey1);
  FIELD(rc_washTalentKey2);
  FIELD(rc_washTalentKey3);
}

RECORD(TalentSynthetic) {
  FIELD(rc_talentKey1);
  FIELD(rc_talentKey2);
  FIELD(rc_talentKey3);
}

RECORD(HandBookQualityAwake) {
  FIELD(rc_awakeArr);
}

RECORD(SaveGenius) {
  FIELD(rc_geniusArr);
}

}  // namespace game::calls
