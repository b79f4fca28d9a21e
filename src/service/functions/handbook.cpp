// What the player awakens in the handbook. What was reached is entered wherever things are given.
#include "rules/handbook.h"

#include "backend/calls/talents.h"
#include "service/functions.h"
#include "service/lists.h"

namespace game {

/// A place that is awake already stays so: the game tells of it again when it missed an answer.
CLOUD_FUNCTION(HandBookQualityAwake) {
  for (const std::string& item : call.rc_awakeArr) {
    const std::vector<std::string> what = partsOf(item, 3, '|');
    HandbookRows& rows = account.handbook[what[0]];
    const int row = numberIn(what[1]), place = numberIn(what[2]);
    if (handbookStatus(rows, row, place) == HandbookStatus::Awakened) continue;
    if (!awakenHandbook(rows, row, place)) refuse(kNotPossible);
  }
}

}  // namespace game
