// Rows of the general constants that the code knows.
#pragma once

namespace game {

inline constexpr int kStartGold = 0, kStartPopulation = 1;
inline constexpr int kPopulationPriceStep = 2, kFirstPopulationPrice = 3;
inline constexpr int kUpgradesOfAll = 5, kUpgradePriceStep = 6;  ///< of one unit in battle
inline constexpr int kHighestHeroLevel = 11, kDefencePerLevel = 12;
inline constexpr int kClashEnemyLevel = 22;
inline constexpr int kDiamondsForUnit = 27, kPricesInCurrency = 28;  ///< of the store

}  // namespace game
