// Leaderboard entries.
#pragma once

#include <string>

#include "game.h"

namespace game {

struct Rankings {
  void SaveRank_XH(const std::string& levelID, int wave);
  void SaveRank_Season(const std::string& levelID);
  void SaveRank_ChongTu(const std::string& victory);  ///< "true", "false"
  /// A cleared level, of which the entry with the lowest team level counts.
  void SaveRank_TG(const std::string& levelID, int allDamage, int teamLevel);
};

}  // namespace game
