/*
 * Checks the arithmetic of a battle: how strong enemies get, what gold is earned and spent, how
 * many units fit and what the end is worth. The rule functions are called directly with small
 * hand-made rows, without an account or a service, so a failure points to a formula. Season
 * effects take two steps: table rows are first summed up into gains, which are then applied to an
 * enemy or asked for a skill.
 */
#include <gtest/gtest.h>

#include "rules/battle_economy.h"
#include "rules/battle_result.h"
#include "rules/enemy_scaling.h"

namespace game {
namespace {

TEST(EnemyScaling, LevelAndDifficultyStrengthenEnemies) {
  const EnemyDataClass row{._hp = 100, ._levelUpPer = 0.1f, ._defenWL = 10, ._damageWL = 20};
  const WaveChildDataClass group{._level = 5};
  // Each difficulty adds 200 health, from 160 to 560, while damage stays at 23. The same health
  // must come out, within 12, when the difficulty is expressed as added levels instead.
  for (const auto& [difficulty, hp] : {std::pair{1, 160.f}, {2, 360.f}, {3, 560.f}}) {
    const ScaledEnemy enemy = scaledEnemy(row, enemyInput(group, difficulty), {});
    EXPECT_FLOAT_EQ(enemy.hp, hp);
    EXPECT_FLOAT_EQ(enemy.strength._damageWL, 23);
    const float level = float(5 + levelsAddedBy(difficulty));
    EXPECT_NEAR(scaledEnemy(row, {._level = int(level)}, {}).hp, hp, 12) << "by less than a level";
  }
  // A cut of 0.75 leaves a quarter of damage and defence, 20 to 5 and 10 to 2.5, but doesn't touch
  // health.
  const ScaledEnemy bought = scaledEnemy(row, {._cutDamage = 0.75f}, {});
  EXPECT_FLOAT_EQ(bought.hp, 100);
  EXPECT_FLOAT_EQ(bought.strength._damageWL, 5);
  EXPECT_FLOAT_EQ(bought.strength._defenWL, 2.5f);
  EXPECT_FLOAT_EQ(scaledEnemy(row, {}, {.hpFactor = newPlayerHpFactor(0)}).hp, 50);
}

TEST(EnemyScaling, SeasonsAddUpExceptForTheSkill) {
  GroupSkillDataClassObject table;
  table.Table.Rows = {{._typeID = 10, ._float = 0.5f, ._type2ID = -2, ._float2 = 3},
                      {._typeID = 13, ._float = 7},
                      {._typeID = 13, ._float = 9},
                      {.groTarget = GroTarget::All_B, ._typeID = 10, ._float = 5}};
  const EnemyDataClass row{._hp = 100};
  // Row 0 is named twice and counts twice: 100 × (1 + 0.5 + 0.5) = 200. Row 3 has the same type
  // but another target; if it counted, the health would be far higher.
  const EnemyGains season = seasonGains({0, 0, 1, 2, 3}, table, row);
  EXPECT_FLOAT_EQ(scaledEnemy(row, {}, {.season = season}).hp, 200);

  const EnemyGains lastWaves = seasonGains({0, 1}, table, row);
  EXPECT_EQ(seasonSkill(lastWaves, row, 6, 10), 0);
  EXPECT_EQ(seasonSkill(lastWaves, row, 7, 10), 7);
  // An enemy that has the skill already doesn't get it a second time.
  EXPECT_EQ(seasonSkill(lastWaves, {.skills = {7}}, 7, 10), 0);
}

TEST(EnemyScaling, LayersRaiseTheLevel) {
  EXPECT_EQ(loopEnemyLevel(9), 37);
  EXPECT_EQ(loopEnemyLevel(10), 51);
  EXPECT_EQ(loopEnemyLevel(25), 121);
}

TEST(BattleEconomy, WhatThingsPay) {
  EXPECT_EQ(startGold(100, 25), 125);
  // Gold is cut to whole numbers: 1.5 × 5 = 7.5 pays 7, and 1.2 × 13 = 15.6 pays 15.
  EXPECT_EQ(killGold(1.5f, 0, 5), 7);
  EXPECT_EQ(killGold(1.2f, 0, 13), 15);
  EXPECT_EQ(nextWaveGold(0), 20);
  EXPECT_EQ(nextWaveGold(0.5f), 10);
  // A hundredth of 20 would round to nothing, but 2 are still paid.
  EXPECT_EQ(nextWaveGold(0.99f), 2);
}

TEST(BattleEconomy, WhatThingsCost) {
  const UpAttributesClass damage{._cost = 20};
  for (int bought = 0; bought < 3; ++bought) {
    EXPECT_EQ(populationPrice(100, 50, bought), 100 + 50 * bought);
    EXPECT_EQ(upgradePrice(damage, bought, 10), 20 + 10 * bought);
    EXPECT_TRUE(canUpgrade(bought, bought, 5));
  }
  EXPECT_FALSE(canUpgrade(3, 3, 5));
  EXPECT_FALSE(canUpgrade(1, 5, 5));
}

TEST(BattleEconomy, PopulationCaps) {
  EXPECT_EQ(populationCap(LevelMode::Normal, 1, false, 24), 24);
  EXPECT_EQ(populationCap(LevelMode::Normal, 1, true, 24), 20);
  EXPECT_EQ(populationCap(LevelMode::Normal, 2, false, 24), 20);
  EXPECT_EQ(populationCap(LevelMode::ChongTu, 1, true, 24), 32);
  EXPECT_EQ(populationCap(LevelMode::XunHuan, 1, true, 24), 40);
}

TEST(BattleEconomy, HeadsAreLockedTheLongerTheMoreTheUnitSuffered) {
  // Starts at 15 and grows by 50 with the health lost: at half health 15 + 25 = 40, at none 65.
  // The 0.2 shortens 65 to 52 on the ground but not on a table.
  EXPECT_EQ(headLockTime(1, Place::Ground, 0), 15);
  EXPECT_EQ(headLockTime(0.5f, Place::Ground, 0), 40);
  EXPECT_EQ(headLockTime(0, Place::Ground, 0.2f), 52);
  EXPECT_EQ(headLockTime(0, Place::Table, 0.2f), 65);
}

TEST(BattleResult, Stars) {
  struct Case {
    LevelMode mode;
    int difficulty, level;
    float hp;
    int stars;
  };
  // The base has 20 health. Level 3 gives three stars even with 1 left, while level 5 gives two
  // for exactly half and one for anything less. Difficulty 2 gives one star and a season none,
  // even with full health.
  for (const Case& c : {Case{LevelMode::Normal, 1, 3, 1, 3}, Case{LevelMode::Normal, 1, 5, 19, 3},
                        Case{LevelMode::Normal, 1, 5, 10, 2}, Case{LevelMode::Normal, 1, 5, 9.5f, 1},
                        Case{LevelMode::Normal, 2, 3, 20, 1}, Case{LevelMode::Season, 1, 3, 20, 0}}) {
    EXPECT_EQ(victoryStars(c.mode, c.difficulty, c.level, c.hp, 20), c.stars) << c.level << " " << c.hp;
  }
}

TEST(BattleResult, DefeatsPayFromHalfOfTheWavesOn) {
  EXPECT_EQ(defeatReward(10, 5, 10), 2);
  EXPECT_EQ(defeatReward(10, 4, 10), 0);
  // No waves at all must not lead to a division by zero.
  EXPECT_EQ(defeatReward(10, 0, 0), 0);
  EXPECT_TRUE(isBaseInDanger(3, 10));
  EXPECT_FALSE(isBaseInDanger(2, 10));
  // The share alone doesn't decide: 1 of 5 is a danger, 2 of 10 is not, though both are a fifth.
  EXPECT_TRUE(isBaseInDanger(1, 5));
}

}  // namespace
}  // namespace game
