/*
 * Sets the levels of a clash's opposing units and enemies by the player's team, and limits how
 * many units are fielded.
 */
#include "rules/clash.h"

#include <algorithm>

#include "rules/general_rows.h"

namespace game {

namespace {

constexpr int kMostPopulation = 32;

}  // namespace

int opposingUnitLevel(int difficulty, int teamLevel, const MyDataClassObject& constants) {
  const auto more = [&](int row) { return int(constants[row]._count); };
  const int above = difficulty > 2    ? more(kClashUnitsHighest)
                    : difficulty == 2 ? more(kClashUnitsHigher)
                                      : -more(kClashUnitsLower);
  // However far the difficulty shifts it, the level stays from 1 to the highest a hero can have.
  return std::clamp(teamLevel + above, 1, more(kHighestHeroLevel));
}

int opposingEnemyLevel(int base, int teamLevel) {
  return base + teamLevel;
}

int boughtMonsterLevel(int base, int teamLevel) {
  return base + 5 * teamLevel;
}

bool opposingBaseIsFull(int population, int cost) {
  // With a population of 28, a cost of 2 still fits, a cost of 3 doesn't.
  return population + cost + 2 > kMostPopulation;
}

}  // namespace game
