/*
 * Names the members of the calls for boxes, gift codes, tasks, exchange rates and the harbour,
 * whose cargo GetSetTime answers with.
 */
#include "backend/calls/items.h"

#include "engine/content/record.h"

namespace game::calls {

RECORD(OpenBox) {
  FIELD(rc_boxLine);
}
RECORD(GMGetGiftPackage) {
  FIELD(rc_giftID);
}
RECORD(SaveTaskMain) {
  FIELD(rc_taskID);
}
RECORD(OverTaskMain) {
  FIELD(rc_taskID);
  FIELD(rc_type);
}
RECORD(GetExchangeRate) {
  FIELD(rc_get);
}
RECORD(SetExchangeRate) {
  FIELD(rc_new);
}
// canGetItem holds whole counts, while getData and rests are floats and can keep parts of an item.
RECORD(HarbourCargo) {
  FIELD(_differMinutes);
  FIELD(canGetItem);
  FIELD(getData);
  FIELD(rests);
}
RECORD(GetSetTime) {
  FIELD(rc_getSetTimeData);
}
RECORD(GetAllAutoItem) {
  FIELD(rc_getAllItem);
}

}  // namespace game::calls
