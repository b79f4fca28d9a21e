// What levels cost and pay. The game shows it before the battle, the service books it.
#pragma once

#include <string>
#include <vector>

#include "data/enums.h"
#include "data/records/levels.h"

namespace game {

/// What a battle takes at its entry. Some modes count attempts instead, or take nothing.
struct EntryCost {
  int item = 0;  ///< 0: none
  int count = 0;
};
EntryCost entryCost(LevelMode mode, const LevelDataClass& level);

/// What a reward depends on, besides the level.
struct RewardTerms {
  LevelMode mode = LevelMode::Normal;
  bool wonBefore = false;
  int layer = 0;      ///< of the loop and the season
  int teamLevel = 1;  ///< counts in the clash
  float mapGain = 0;  ///< of the season's map, as a fraction
};

struct LevelReward {
  std::string code;  ///< as it stands in the level's row
  int item = 0;
  int count = 0;
  int mark = 0;  ///< kFirstClear, kHourlyIncome, the chance in percent, or 0 when it comes every time
  bool comesByChance() const;
};

/// What a map of the season makes of a reward.
int raisedReward(int count, float mapGain);

/// The rewards of a victory on these terms, in the order of the row. Those that come by chance are listed
/// with their full count, hourly income with what an hour brings.
std::vector<LevelReward> levelRewards(const LevelDataClass& level, const RewardTerms& terms);

}  // namespace game
