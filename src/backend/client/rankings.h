// Leaderboard entries.
#pragma once

#include <string>

#include "game.h"

namespace game {

struct Rankings {
  void SaveRank_XH(const std::string& _levelID, int _nowXHwave);
  void SaveRank_Season(const std::string& _levelID);
  void SaveRank_ChongTu(const std::string& vic);  ///< "true", "false"
  /// A cleared level, of which the entry with the lowest team level counts.
  void SaveRank_TG(const std::string& levelID, int _allDamage, int _teamLevel);
};

}  // namespace game
