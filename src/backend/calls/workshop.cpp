/*
 * Lists the fields of the calls that improve weapons and devices as records. Changing an entry
 * takes two calls: GetOne brings a proposal, then SetNewEntry takes it or KeepOld gives it up.
 */
#include "backend/calls/workshop.h"

#include "engine/content/record.h"

namespace game::calls {

RECORD(WeaponLevelUp) {
  FIELD(rc_weaKey);
  FIELD(rc_removeArr);
}
RECORD(WeaponJingLian) {
  FIELD(rc_weaKey);
  FIELD(rc_removeArr);
}
RECORD(WeaponEntryChange_GetOne) {
  FIELD(rc_weaKey);
  FIELD(rc_selectAttName);
  FIELD(rc_selectID);
}
RECORD(WeaponEntryChange_SetNewEntry) {
  FIELD(rc_weaKey);
  FIELD(rc_selectAttName);
}
RECORD(WeaponEntryChange_KeepOld) {
  FIELD(rc_weaKey);
}
RECORD(DeviceBreakOrReset) {
  FIELD(rc_devKey);
  FIELD(rc_isBreak);
}
RECORD(WeaponDevWash) {
  FIELD(rc_weaKey);
  FIELD(rc_slotID);
  FIELD(rc_shapeID);
}

}  // namespace game::calls
