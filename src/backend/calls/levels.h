// Going to battle, and what came of it. Levels are "1|3".
#pragma once

#include <string>

#include "backend/calls/cloud_list.h"
#include "data/account/rewards.h"
#include "game.h"

namespace game::calls {

/// Takes what the entry costs.
struct CheckTickets {
  using Answer = int;  ///< the battle's id, with which its end is told
  std::string rc_modeID, rc_difficulty, rc_dataLine;
  int rc_enemyPoint = -1;  ///< whose companions are fought in the invasion
};

// The end of a battle. Told a second time it is answered as before.
struct SaveLevelOpen {
  using Answer = Rewards;
  int rc_battle = 0;
  std::string rc_saveLevel;
  int rc_saveLevelStar = 0;
};
struct SaveLevelChongTu {
  using Answer = Rewards;
  int rc_battle = 0;
  std::string rc_saveLevel;
};
struct SaveLevelXunHuan {
  using Answer = Rewards;
  int rc_battle = 0;
  std::string rc_saveLevel, rc_nowWave;
};
struct SaveLevelSeason {
  using Answer = Rewards;
  int rc_battle = 0;
  std::string rc_saveLevel, rc_mapID;
};
struct SaveLevelPata {
  using Answer = Rewards;
  int rc_battle = 0;
  std::string rc_saveLevel;
  int rc_saveLevelStar = 0;
  std::string rc_saoDang = "0";  ///< how often a layer that was won is swept, without a battle
};
struct SaveLevelJinJi {
  using Answer = Rewards;
  int rc_battle = 0;
  std::string rc_saveLevel;
  int rc_saveLevelStar = 0;
  std::string rc_monsterLevel;
  int rc_enemyPoint = 0;
};
/// Before half of the waves a defeat gives nothing and leaves the battle open: it may be fought again.
struct LevelFailureReward {
  using Answer = Rewards;
  int rc_battle = 0;
  std::string rc_modeID, rc_saveLevel, rc_waveNow, rc_waveMax;
  std::string rc_mapID = "0";  ///< of the season
};

/// The lobby has told what these levels opened, and how the story went on.
struct NewsTold {
  using Answer = void;
  CloudList rc_levels;
};

// Leaderboards. They answer whether the entry got better.
struct SaveXHWaveRank {
  using Answer = bool;
  std::string rc_saveLevel, rc_nowWave;
};
struct SaveSeasonRank {
  using Answer = bool;
  std::string rc_saveLevel;
};
struct SaveChongTuRank {
  using Answer = int;      ///< the week's points with those of this clash
  std::string rc_victory;  ///< "true", "false"
};
struct SaveTGRank {
  using Answer = bool;
  std::string rc_saveLevel, rc_allDamage, rc_teamLevel;
};

}  // namespace game::calls
