#include "backend/calls/clash.h"

#include "engine/content/record.h"

namespace game::calls {

RECORD(BoughtClashes) {
  FIELD(useDiamondCount);
  FIELD(useGoldCount);
}
RECORD(ClashOpponent) {
  FIELD(teamLine);
  FIELD(difficulty);
}
RECORD(ClashRound) {
  FIELD(playerTeamDate);
  FIELD(bought);
}
RECORD(GetEnemyUserData) {
  FIELD(rc_rankName);
}
RECORD(FieldedHero) {
  FIELD(weaponKey);
  FIELD(level);
}
RECORD(PlayerTeam) {
  FIELD(teamData);
  FIELD(weaData);
  FIELD(chongtu_place);
}
RECORD(GetPlayerTeamData) {
  FIELD(rc_playfabID);
}
RECORD(BuyChongTuCount) {
  FIELD(rc_buy);
  FIELD(rc_useDimaond);
}

}  // namespace game::calls
