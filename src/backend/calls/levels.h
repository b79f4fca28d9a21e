// Going to battle, and what came of it. Levels are "1|3"; rewards come as [{"item", "count"}].
#pragma once

#include <string>

#include "game.h"

namespace game::calls {

/// Takes what the entry costs. Anything but "1" refuses it.
struct CheckTickets {
  std::string rc_modeID, rc_difficulty, rc_dataLine;
};

struct SaveLevelOpen {
  std::string rc_saveLevel;
  int rc_saveLevelStar = 0;
};
struct SaveLevelChongTu {
  std::string rc_saveLevel;
};
struct SaveLevelXunHuan {
  std::string rc_saveLevel, rc_nowWave;
};
struct SaveLevelSeason {
  std::string rc_saveLevel, rc_mapID;
};
struct SaveLevelPata {
  std::string rc_saveLevel;
  int rc_saveLevelStar = 0;
  std::string rc_saoDang;  ///< how often a layer that was won is swept
};
struct SaveLevelJinJi {
  std::string rc_saveLevel;
  int rc_saveLevelStar = 0;
  std::string rc_monsterLevel;
  int rc_enemyPoint = 0;
};
struct LevelFailureReward {
  std::string rc_modeID, rc_saveLevel, rc_waveNow, rc_waveMax;
};

// Leaderboards. They answer whether the entry got better.
struct SaveXHWaveRank {
  std::string rc_saveLevel, rc_nowWave;
};
struct SaveSeasonRank {
  std::string rc_saveLevel;
};
struct SaveChongTuRank {
  std::string rc_victory;  ///< "true", "false"
};
struct SaveTGRank {
  std::string rc_saveLevel, rc_allDamage, rc_teamLevel;
};

}  // namespace game::calls
