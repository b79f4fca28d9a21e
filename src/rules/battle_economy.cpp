/*
 * Computes the gold, room, prices and waiting times of a battle from the numbers handed in, and
 * keeps no state. Gold and prices drop their fractions; only the pay for an early wave is rounded.
 */
#include "rules/battle_economy.h"

#include <algorithm>

#include "engine/base/numbers.h"

namespace game {

namespace {

/// Where every hero counts, all begin with little room.
bool Need20Pop(LevelMode mode, int difficulty) {
  return mode == LevelMode::JinJi || difficulty > 1;
}

/// What an upgrade costs more after that many of its kind.
int LevelCostPlus(int level, float step) {
  return level * truncated(step);
}

}  // namespace

int startGold(float fromTable, float fromGenius) {
  return truncated(fromTable + fromGenius);
}

int killGold(float multiplier, int waveGold, int enemyGold) {
  return truncated(multiplier * float(waveGold + enemyGold));
}

int nextWaveGold(float passed) {
  // Pays 20 at the very start of the countdown, 10 halfway, and 2 at the end.
  return std::max(roundHalfEven((1 - passed) * 20), 2);
}

int populationCap(LevelMode mode, int difficulty, bool isFirstLevels, float standard) {
  // These two modes come first, so difficulty and first levels don't touch their caps.
  if (mode == LevelMode::XunHuan) return 40;
  if (mode == LevelMode::ChongTu) return 32;
  if (isFirstLevels || Need20Pop(mode, difficulty)) return 20;
  return truncated(standard);
}

bool sellsPopulation(LevelMode mode) {
  return mode != LevelMode::XunHuan && mode != LevelMode::ChongTu;
}

int populationPrice(float first, float step, int boughtBefore) {
  // Each number loses its fraction before the sum: 10.5 and a step of 2.5 after two purchases make
  // 14, not 15.
  return truncated(first) + truncated(step) * boughtBefore;
}

bool canUpgrade(int level, int levelsOfAll, float allowed) {
  return level < kUpgradeLevels && float(levelsOfAll) < allowed;
}

int upgradePrice(const UpAttributesClass& upgrade, int level, float step) {
  return truncated(upgrade._cost) + LevelCostPlus(level, step);
}

float headLockTime(float remainHp, Place place, float genius) {
  // From 15 seconds at full health to 65 at none; half health gives 40, which a genius of 0.2
  // shortens to 32.
  const float whole = 15 + std::min((1 - remainHp) * 50, 50.f);
  return place == Place::Table ? whole : whole * (1 - genius);
}

}  // namespace game
