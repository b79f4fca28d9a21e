/*
 * Lists the fields by which Rewards are stored, for instance in BattleLog.
 */
#include "data/account/rewards.h"

#include "engine/content/record.h"

namespace game {

RECORD(Rewards) {
  FIELD(items);
  FIELD(devices);
  FIELD(weapons);
  FIELD(cores);
  FIELD(gems);
  FIELD(heroes);
}

}  // namespace game
