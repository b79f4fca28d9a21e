/*
 * Names the members of three calls that change weapons, devices and rune pages.
 */
#include "backend/calls/equipment.h"

#include "engine/content/record.h"

namespace game::calls {

RECORD(ChangeWeaponLvAndLocation) {
  FIELD(rc_locationArray);
  FIELD(rc_levelArray);
}
RECORD(ChangeDeviceLvAndLocation) {
  FIELD(rc_locationArray);
  FIELD(rc_weaKeyZP);
  FIELD(rc_levelArray);
}
RECORD(ChangeRuneDetail) {
  FIELD(rc_nameChgeArr);
  // This and rc_setChgeJson are strings holding JSON, not nested records.
  FIELD(rc_posChgeJson);
  FIELD(rc_setChgeJson);
}

}  // namespace game::calls
