/*
 * Describes the invasion's calls and the document that GetJinJiData answers with, which is put
 * together from the smaller records declared before it.
 */
#include "backend/calls/invasion.h"

#include "engine/content/record.h"

namespace game::calls {

RECORD(InvadedHome) {
  FIELD(_remainHp);
  FIELD(_allHp);
  FIELD(nextStartDate);
}
// One entry of the JSON text in InvaderRecord's rank; no member here has this type itself.
RECORD(InvaderHunter) {
  FIELD(allDamage);
  FIELD(username);
}
RECORD(InvaderRecord) {
  FIELD(_point);
  FIELD(_remainHp);
  FIELD(_allHp);
  FIELD(_level);
  FIELD(_headID);
  FIELD(_dataLine);
  FIELD(_remainMinutes);
  FIELD(_damage);
  FIELD(rank);
  FIELD(deadbox);
}
RECORD(InvasionNews) {
  FIELD(_typeID);
  FIELD(username);
  FIELD(_pointID);
  FIELD(_hit);
  FIELD(date);
}
RECORD(InvasionDocument) {
  FIELD(home);
  FIELD(mowu);
  FIELD(rizhi);
}
RECORD(GetJinJiData) {}
RECORD(BuyJinJiCount) {
  FIELD(rc_buy);
}
// The three positions count from 0, so 0 is first place and -1 means no rank.
RECORD(InvasionEnd) {
  FIELD(rank1_position);
  FIELD(rank2_position);
  FIELD(rank3_position);
  FIELD(given);
}
RECORD(GetJinJiEndReward) {
  FIELD(rc_get);
}
RECORD(JinJiGetMonsterDeadBoxReward) {
  FIELD(rc_get);
}

}  // namespace game::calls
