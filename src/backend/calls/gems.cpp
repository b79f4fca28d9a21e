/*
 * Describes the calls that make gems and raise them, with the answers MergedGem and FedGem.
 */
#include "backend/calls/gems.h"

#include "engine/content/record.h"

namespace game::calls {

RECORD(StartMakeDiamond) {
  FIELD(rc_itemId);
  FIELD(rc_count);
}
RECORD(LoadCanMakeGemSave) {
  FIELD(rc_getCanMakeGemSave);
}
RECORD(GetAllMakedGems) {
  FIELD(rc_getAllMakeGems);
}
// After a failure key is empty, so callers must test it before they use it as the gem's new key.
RECORD(MergedGem) {
  FIELD(key);
  FIELD(level);
  FIELD(failureBack);
}
RECORD(SyntheticDiamondToOne) {
  FIELD(rc_1gemID);
}
RECORD(FedGem) {
  FIELD(key);
  FIELD(exp);
}
RECORD(RuneLevelUp) {
  FIELD(rc_gemKey);
  FIELD(rc_removeArr);
  FIELD(rc_runeID);
  FIELD(rc_fatherName);
}

}  // namespace game::calls
