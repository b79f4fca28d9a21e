/*
 * Names the one member of each of the season's two calls.
 */
#include "backend/calls/season.h"

#include "engine/content/record.h"

namespace game::calls {

RECORD(MinusSeasonCount) {
  FIELD(rc_use);
}
RECORD(SeasonOverGetAndReturnItem) {
  FIELD(rc_set);
}

}  // namespace game::calls
