// How strong the opponent of a clash is, how many units it fields, and what the clash counts.
#pragma once

#include "data/records/general.h"

namespace game {

/// Level of opposing units that are made from a row of the table.
int opposingUnitLevel(int difficulty, int teamLevel, const MyDataClassObject& constants);
/// Enemies that march on the opposing base.
int opposingEnemyLevel(int base, int teamLevel);
int boughtMonsterLevel(int base, int teamLevel);

/// What an opposing unit takes in population.
constexpr int opposingPopulation(int cost) {
  return cost + 1;
}
bool opposingBaseIsFull(int population, int cost);

/// What the hardest opponent adds to the rewards; clash_pop.json tells it.
inline constexpr float kMoreForHard = 0.5f;

/// Added to the numbers of raised cells, where saved teams name cells.
inline constexpr int kRaisedCell = 100;

/// What a clash changes on the leaderboard.
constexpr int clashScore(bool isWon) {
  return isWon ? 5 : -3;
}

}  // namespace game
