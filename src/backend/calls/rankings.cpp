/*
 * Describes two kinds of leaderboard: positions by a statistic, and the players who cleared a
 * level.
 */
#include "backend/calls/rankings.h"

#include "engine/content/record.h"

namespace game::calls {

RECORD(RankedPlayer) {
  FIELD(DisplayName);
  FIELD(PlayerId);
  FIELD(StatValue);
}
// Leaderboard holds RankedPlayer rows; myPosition 0 is the top.
RECORD(RankList) {
  FIELD(Leaderboard);
  FIELD(myPosition);
}
RECORD(GetPlayFabRankData) {
  FIELD(rc_rankName);
}
RECORD(LevelVictory) {
  FIELD(userName);
  FIELD(teamLevel);
  FIELD(allDamage);
  FIELD(lordHead);
  FIELD(role);
}
RECORD(GetRankData) {
  FIELD(rc_get);
}

}  // namespace game::calls
