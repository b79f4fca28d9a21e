/*
 * Names the members of the calls that place, level, name and lock heroes and set their talents.
 */
#include "backend/calls/roster.h"

#include "engine/content/record.h"

namespace game::calls {

RECORD(ChangeRoleLocation) {
  FIELD(rc_inTeamArray);
  FIELD(rc_selectTeamID);
}
RECORD(ChangeRoleLevels) {
  FIELD(rc_newLevels);
}
RECORD(BuyPosition) {
  FIELD(rc_chPoint);
}
RECORD(SetRoleNickName) {
  FIELD(rc_nickArray);
}
// The type is a LockType number, 0 Hero to 3 Device, so reordering that enum changes what gets
// locked.
RECORD(SetLockStatus) {
  FIELD(rc_lockArray);
}
RECORD(ChangeRoleTalent) {
  FIELD(rc_mainArray);
  FIELD(rc_talentPointUseArray);
}
RECORD(ChangeRoleRuneID) {
  FIELD(rc_newRuneIDs);
}
RECORD(ChangeUserSkillID) {
  FIELD(rc_newIDs);
}
RECORD(ChangeLordHead) {
  FIELD(rc_newID);
}
RECORD(NewGameSelectTalent) {
  FIELD(rc_talents);
}

}  // namespace game::calls
