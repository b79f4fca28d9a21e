#include "backend/calls/talents.h"

#include "engine/content/record.h"

namespace game::calls {

RECORD(TalentWash) {
  FIELD(rc_chKey);
  FIELD(rc_deletTalentKey);
  FIELD(rc_washTalentKey1);
}

RECORD(SaveGenius) {
  FIELD(rc_geniusArr);
}

}  // namespace game::calls
