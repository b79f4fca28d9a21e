// Leaderboard entries, and level results that the game service doesn't have yet.
#pragma once

#include <string>
#include <vector>

#include "backend/client/level_results.h"
#include "game.h"

namespace game {

struct Rankings {
  bool b_rankNeedUpData = false;  ///< the board of cleared levels has a new entry of the player

  // A failure is only logged
  void SaveRank_XH(const std::string& levelID, int wave);
  void SaveRank_Season(const std::string& levelID);
  void SaveRank_ChongTu(const std::string& victory);  ///< "true", "false"
  /// A cleared level, of which the entry with the lowest team level counts.
  void SaveRank_TG(const std::string& levelID, int allDamage, int teamLevel);

  std::vector<LevelResult> list_DroppedSaveLevelID_Star;  ///< oldest first
  RoutineHandle co_levelData;                             ///< sends them again
  void SaveDroppedData_Level(const LevelResult& result);
  /// Sends them again, one after the other. Those that fail stay for the next time.
  void UseDroppedData_Level();
  void forgetDroppedData_Level(const LevelResult& result);

 private:
  Routine UseDroppedData_Level_IE();
};

}  // namespace game
