/*
 * Describes the weekly challenge question by its one field.
 */
#include "backend/calls/challenge.h"

#include "engine/content/record.h"

namespace game::calls {

RECORD(PlayModeWeek) {
  FIELD(rc_get);
}

}  // namespace game::calls
