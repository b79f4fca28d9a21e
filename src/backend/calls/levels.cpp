/*
 * Names the members of the calls around a battle. CheckTickets comes first and answers an id,
 * which the calls that end the battle carry back as rc_battle. The rank calls at the end carry no
 * battle id.
 */
#include "backend/calls/levels.h"

#include "engine/content/record.h"

namespace game::calls {

RECORD(CheckTickets) {
  FIELD(rc_modeID);
  FIELD(rc_difficulty);
  FIELD(rc_dataLine);
  FIELD(rc_enemyPoint);
}
RECORD(SaveLevelOpen) {
  FIELD(rc_battle);
  FIELD(rc_saveLevel);
  FIELD(rc_saveLevelStar);
}
RECORD(SaveLevelChongTu) {
  FIELD(rc_battle);
  FIELD(rc_saveLevel);
}
RECORD(SaveLevelXunHuan) {
  FIELD(rc_battle);
  FIELD(rc_saveLevel);
  FIELD(rc_nowWave);
}
RECORD(SaveLevelSeason) {
  FIELD(rc_battle);
  FIELD(rc_saveLevel);
  FIELD(rc_mapID);
}
RECORD(SaveLevelPata) {
  FIELD(rc_battle);
  FIELD(rc_saveLevel);
  FIELD(rc_saveLevelStar);
  // Stays "0" for a battle that was really fought.
  FIELD(rc_saoDang);
}
RECORD(SaveLevelJinJi) {
  FIELD(rc_battle);
  FIELD(rc_saveLevel);
  FIELD(rc_saveLevelStar);
  FIELD(rc_monsterLevel);
  FIELD(rc_enemyPoint);
}
// With 10 waves, a defeat in wave 4 is before the half, so it gives nothing and the same rc_battle
// stays usable.
RECORD(LevelFailureReward) {
  FIELD(rc_battle);
  FIELD(rc_modeID);
  FIELD(rc_saveLevel);
  FIELD(rc_waveNow);
  FIELD(rc_waveMax);
  FIELD(rc_mapID);
}
RECORD(NewsTold) {
  FIELD(rc_levels);
}
RECORD(SaveXHWaveRank) {
  FIELD(rc_saveLevel);
  FIELD(rc_nowWave);
}
RECORD(SaveSeasonRank) {
  FIELD(rc_saveLevel);
}
RECORD(SaveChongTuRank) {
  FIELD(rc_victory);
}
RECORD(SaveTGRank) {
  FIELD(rc_saveLevel);
  FIELD(rc_allDamage);
  FIELD(rc_teamLevel);
}

}  // namespace game::calls
