/*
 * Names the members of the calls that run forge jobs and of those that merge or break things up. A
 * job goes from Build through BuildFinish to TakeBuildItem, and BuildTimeUp may shorten it in
 * between.
 */
#include "backend/calls/forge.h"

#include "engine/content/record.h"

namespace game::calls {

RECORD(Build) {
  FIELD(rc_type);
  FIELD(rc_buildKey);
  FIELD(rc_inputCHJ);
}
RECORD(BuildFinish) {
  FIELD(rc_type);
  FIELD(rc_buiLineID);
  FIELD(rc_btnOver);
  FIELD(rc_useTimeReel);
  FIELD(rc_useDimaond);
}
RECORD(BuildTimeUp) {
  FIELD(rc_inputCount);
  FIELD(rc_type);
  FIELD(rc_makeLineS);
}
RECORD(TakeBuildItem) {
  FIELD(rc_type);
  FIELD(rc_buiLineID);
}
RECORD(UnlockBuildLine) {
  FIELD(rc_type);
  FIELD(rc_buiLineID);
}
RECORD(DeviceSynthetic) {
  FIELD(rc_dKey1);
  FIELD(rc_dKey2);
  FIELD(rc_dKey3);
  FIELD(rc_dKey4);
  FIELD(rc_dKey5);
}
// The answer that the three BreakMore calls below share, not a call itself.
RECORD(BrokenUp) {
  FIELD(count);
  FIELD(items);
  FIELD(talentPieces);
}
RECORD(WeaponBreakMore) {
  FIELD(rc_qualitys);
  FIELD(rc_talentLine);
}
RECORD(DeviceBreakMore) {
  FIELD(rc_qualitys);
  FIELD(rc_talentLine);
}
RECORD(TalentBreakMore) {
  FIELD(rc_qualitys);
  FIELD(rc_talentLine);
}

}  // namespace game::calls
