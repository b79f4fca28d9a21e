/*
 * Tells the record macros which members the calls for gifts, track rewards and letters have, with
 * TitleNews as the row that GetTitleNews answers with.
 */
#include "backend/calls/days.h"

#include "engine/content/record.h"

namespace game::calls {

RECORD(GetDailyPackage) {
  FIELD(rc_dataDailyLine);
}
RECORD(GetLevelStarReward) {
  FIELD(rc_dataLine);
  FIELD(rc_type);
}
RECORD(GetLevelStageReward) {
  FIELD(rc_dataLine);
}
RECORD(TitleNews) {
  FIELD(newsID);
  FIELD(time);
  FIELD(content);
  FIELD(type);
  FIELD(get);
}
// This call takes no arguments, so there is no member to list.
RECORD(GetTitleNews) {}
RECORD(MailItemTake) {
  FIELD(rc_newsID);
}
RECORD(MailStatusSet) {
  FIELD(rc_newsStatus);
}
RECORD(Break) {
  FIELD(rc_type);
  FIELD(rc_keyArr);
}

}  // namespace game::calls
