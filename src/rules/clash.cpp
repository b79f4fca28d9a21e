#include "rules/clash.h"

#include <algorithm>

#include "rules/general_rows.h"

namespace game {

namespace {

constexpr int kMostPopulation = 32;

}  // namespace

int opposingUnitLevel(int difficulty, int teamLevel, const MyDataClassObject& constants) {
  if (difficulty > 2) return teamLevel + int(constants[kClashUnitsHighest]._count);
  if (difficulty == 2) return teamLevel + int(constants[kClashUnitsHigher]._count);
  return std::max(teamLevel - int(constants[kClashUnitsLower]._count), 1);
}

int opposingEnemyLevel(int base, int teamLevel) {
  return base + teamLevel;
}

int boughtMonsterLevel(int base, int teamLevel) {
  return base + 5 * teamLevel;
}

bool opposingBaseIsFull(int population, int cost) {
  return population + cost + 2 > kMostPopulation;
}

}  // namespace game
