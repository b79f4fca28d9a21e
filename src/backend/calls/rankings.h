// Leaderboards.
#pragma once

#include <string>
#include <vector>

#include "backend/calls/clash.h"
#include "game.h"

namespace game::calls {

struct RankedPlayer {
  std::string DisplayName;
  std::string PlayerId;
  int StatValue = 0;
};
struct RankList {
  std::vector<RankedPlayer> Leaderboard;  ///< the best first
  int myPosition = -1;                    ///< counted from 0; -1: none
};
struct GetPlayFabRankData {
  using Answer = RankList;
  std::string rc_rankName;
};

/// Somebody who has cleared a level.
struct LevelVictory {
  std::string userName;
  int teamLevel = 0;  ///< the lower, the better
  int allDamage = 0;
  int lordHead = 0;
  OrderedMap<std::string, FieldedHero> role;
};
struct GetRankData {
  using Answer = std::vector<LevelVictory>;
  std::string rc_get;  ///< the level, "1|3"
};

}  // namespace game::calls
