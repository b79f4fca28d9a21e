// The tavern, where heroes wait to be recruited: what its levels cost and bring.
#pragma once

#include <array>

namespace game {

inline constexpr int kHighestStoreLevel = 10;
inline constexpr int kMostSpareHeroes = 60;  ///< in the hero bag; with more nobody is recruited

struct HeroStorePrice {
  int _needUserLv = 0, _needGold = 0;
};
/// What it takes to reach a level, from 2 to the highest.
HeroStorePrice SetNewLevelAndGold(int level);

/// Heroes who wait at the same time.
int GetHeroCount(int level);
/// Until others come.
int heroStoreMinutes(int level);
/// How many of a hundred heroes have each quality.
std::array<int, 5> heroStoreQualities(int level);

}  // namespace game
