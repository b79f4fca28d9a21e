/*
 * Describes the clash's questions and answers field by field. The smaller records are parts of the
 * larger ones, as FieldedHero and LordData are of PlayerTeam.
 */
#include "backend/calls/clash.h"

#include "engine/content/record.h"

namespace game::calls {

RECORD(BoughtClashes) {
  FIELD(useDiamondCount);
  FIELD(useGoldCount);
}
RECORD(ClashOpponent) {
  FIELD(userName);
  FIELD(heroes);
  FIELD(teamLine);
  FIELD(difficulty);
}
// Answers GetEnemyUserData. Its opponents and bought clashes are records of their own, described
// above.
RECORD(ClashRound) {
  FIELD(playerTeamDate);
  FIELD(bought);
  FIELD(rankItemArr);
  FIELD(lastPlace);
}
RECORD(GetEnemyUserData) {
  FIELD(rc_rankName);
}
RECORD(FieldedHero) {
  FIELD(weaponKey);
  FIELD(level);
  FIELD(tansferID);
  FIELD(talent);
}
RECORD(LordData) {
  FIELD(genius);
}
RECORD(PlayerTeam) {
  FIELD(teamData);
  FIELD(weaData);
  FIELD(devData);
  FIELD(lordData);
  FIELD(chongtu_place);
  FIELD(lordHead);
}
RECORD(GetPlayerTeamData) {
  FIELD(rc_playerid);
  FIELD(rc_getType);
}
RECORD(SaveSpecialModeTeam) {
  FIELD(rc_teamArray);
  FIELD(rc_type);
}
RECORD(BuyChongTuCount) {
  FIELD(rc_buy);
  FIELD(rc_useDimaond);
}

}  // namespace game::calls
