// Rows of the general constants that the code knows.
#pragma once

namespace game {

inline constexpr int kStartGold = 0, kStartPopulation = 1;
inline constexpr int kPopulationPriceStep = 2, kFirstPopulationPrice = 3;
inline constexpr int kLoopKillGold = 4;  ///< share of an enemy's gold that the endless loop pays
inline constexpr int kUpgradesOfAll = 5, kUpgradePriceStep = 6;  ///< of one unit in battle
inline constexpr int kHighestHeroLevel = 11, kDefencePerLevel = 12;
inline constexpr int kClashEnemyLevel = 22, kClashMonsterLevel = 25;  ///< the latter are bought
/// Levels of opposing units: below the team's on difficulty 1, above it on 2 and 3.
inline constexpr int kClashUnitsLower = 23, kClashUnitsHigher = 26, kClashUnitsHighest = 24;
inline constexpr int kDiamondsForUnit = 27, kPricesInCurrency = 28;  ///< of the store

}  // namespace game
