// What things cost and pay within a battle. Where tables give a number, it is passed in.
#pragma once

#include "data/enums.h"
#include "data/records/units.h"

namespace game {

int startGold(float fromTable, float fromGenius);
/// `multiplier` is 1 plus what the player's genius adds.
int killGold(float multiplier, int waveGold, int enemyGold);
/// For calling the next wave early. `passed` is the share of the countdown that is over.
int nextWaveGold(float passed);

int populationCap(LevelMode mode, int difficulty, bool isFirstLevels, float standard);
inline constexpr int kPopulationStep = 4;  ///< bought at once
bool sellsPopulation(LevelMode mode);
int populationPrice(float first, float step, int boughtBefore);

/// A unit's upgrades in one attribute, and `allowed` in all attributes together.
inline constexpr int kUpgradeLevels = 3;
bool canUpgrade(int level, int levelsOfAll, float allowed);
int upgradePrice(const UpAttributesClass& upgrade, int level, float step);

/// Seconds until a hero whose unit left the field can come back. `remainHp` is the share of hit points it
/// had; `genius` shortens it for those who can stand on the ground.
float headLockTime(float remainHp, Place place, float genius);

}  // namespace game
