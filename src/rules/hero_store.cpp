/*
 * Holds the tavern's tables by level: price, number of heroes, waiting time and the shares of
 * qualities.
 */
#include "rules/hero_store.h"

namespace game {

HeroStorePrice SetNewLevelAndGold(int level) {
  // The story has stars for player level 21
  constexpr std::array<HeroStorePrice, kHighestStoreLevel - 1> kPrices{{{3, 600},
                                                                        {5, 1200},
                                                                        {5, 2400},
                                                                        {10, 4800},
                                                                        {13, 9600},
                                                                        {14, 19200},
                                                                        {18, 38400},
                                                                        {20, 76800},
                                                                        {20, 153600}}};
  // Level 2 is at index 0. Any level outside 2 to 10 makes at() throw std::out_of_range, level 1
  // too, since -1 becomes a huge index.
  return kPrices.at(std::size_t(level - 2));
}

int GetHeroCount(int level) {
  return level < 4 ? 2 : level < 7 ? 3 : level < 10 ? 4 : 5;
}

int heroStoreMinutes(int level) {
  return level < 2 ? 30 : level < 5 ? 28 : level < 8 ? 25 : 20;
}

std::array<int, 5> heroStoreQualities(int level) {
  std::array<int, 5> shares{50, 30, 14, 5, 1};
  // Takes from quality 0 what it adds elsewhere, so the sum stays 100. At level 9 the raises add
  // up, giving 34, 30, 22, 10 and 4.
  const auto raise = [&](std::size_t quality, int fromLevel, int by) {
    if (level < fromLevel) return;
    shares[quality] += by;
    shares[0] -= by;
  };
  raise(2, 3, 8);
  raise(3, 6, 5);
  raise(4, 9, 3);
  return shares;
}

}  // namespace game
