/*
 * Checks the arithmetic of hits both ways: what a shot does to an enemy, and what is left of a hit
 * on a unit after block, shield and offset. Rolls are passed in as arguments, so no result hangs
 * on luck. Many of the rules also write to the numbers they are given, using up bonuses or
 * building up chances. The same call can therefore give another result the second time, and the
 * order of calls within a test matters.
 */
#include "rules/damage.h"

#include <gtest/gtest.h>

#include "rules/protection.h"

namespace game {
namespace {

// Starts at full health, with the same defence against both kinds of damage.
EnemyNumbers enemyOf(float hp, float defence = 0) {
  EnemyNumbers enemy;
  enemy._hp = enemy._allhp = hp;
  enemy._defenWL = enemy._defenYS = defence;
  return enemy;
}

// The values fit damage * 150 / (150 + defence): 100 against 50 gives 75, and 100 against 100
// gives 60. Resistance comes on top, 75 * 0.8 = 60.
TEST(Damage, DefenceAndResistanceCutAShot) {
  UnitNumbers unit;
  EnemyNumbers enemy = enemyOf(1000, 50);
  EXPECT_FLOAT_EQ(shotAt(enemy, unit, 100, 0, 0).damage._damageGo_normal, 75);
  enemy._defenWLPer = 0.2f;
  EXPECT_FLOAT_EQ(shotAt(enemy, unit, 100, 0, 0).damage._damageGo_normal, 60);
  EXPECT_FLOAT_EQ(shotAt(enemy, unit, 100, 100, 0).damage._damageGo_normal, 60);  // a tie is physical
  EXPECT_FLOAT_EQ(shotAt(enemy, unit, 100, 101, 0).damage._damageGo_zhenshi, 101);
  // Resistance above 1 must end at 0 and not turn the shot into a heal.
  enemy._defenWLPer = 1.5f;
  EXPECT_FLOAT_EQ(shotAt(enemy, unit, 100, 0, 0).damage._damageGo_normal, 0);

  EXPECT_FLOAT_EQ(afterDefence(100, 100), 60);
  // However high the defence, 1 point gets through.
  EXPECT_FLOAT_EQ(afterDefence(5, 100'000), 1);
}

TEST(Damage, ABonusForOneShotIsUsedUp) {
  UnitNumbers unit;
  unit._houfaDmgUpP = 0.5f;
  EnemyNumbers enemy = enemyOf(1000);
  EXPECT_FLOAT_EQ(shotAt(enemy, unit, 100, 0, 0).damage._damageGo_normal, 150);
  EXPECT_FLOAT_EQ(shotAt(enemy, unit, 100, 0, 0).damage._damageGo_normal, 100);
}

// The shot at full health fails even with a roll of 0 and adds nothing to the chance. At 40 of 100
// a roll of 0.5 misses 0.3, but the failed try has raised the chance by the next shot.
TEST(Damage, AmbushesWaitForWeakEnemiesAndGrowLikelier) {
  UnitNumbers unit;
  unit._talentBuff_AnShaF1 = 0.3f;
  EnemyNumbers enemy = enemyOf(100);
  EXPECT_FALSE(shotAt(enemy, unit, 10, 0, 0).ambush);
  enemy._hp = 40;
  EXPECT_FALSE(shotAt(enemy, unit, 10, 0, 0.5f).ambush);
  const Shot shot = shotAt(enemy, unit, 10, 0, 0.5f);
  EXPECT_TRUE(shot.ambush);
  EXPECT_FLOAT_EQ(shot.damage._damageGo_zhenshi, 25);
}

TEST(Damage, SharesTurnElectricOrThermal) {
  UnitNumbers unit;
  unit._dianCi_Conver = 1.2f;  // at most 0.95
  unit._reNeng_Conver = 0.5f;  // electric wins
  EnemyNumbers enemy = enemyOf(1000);
  enemy._defenDianCiP = 0.9f;
  ShotDamage damage = shotAt(enemy, unit, 100, 0, 0).damage;
  EXPECT_FLOAT_EQ(damage._damageGo_normal, 5);
  EXPECT_FLOAT_EQ(damage._damageGo_dianCi, 95);
  EXPECT_FLOAT_EQ(damage._damageGo_reNeng, 0);

  // The added 0.05 makes the whole 100 electric, and a quarter of it is left.
  unit._dianCi_AddTo = 0.05f;  // only now the enemy resists, by 75 % at most
  EXPECT_FLOAT_EQ(shotAt(enemy, unit, 100, 0, 0).damage._damageGo_dianCi, 25);
}

TEST(Damage, CritsBuildUp) {
  CritLoad shot{._crit = 0.2f};
  const EnemyNumbers enemy = enemyOf(100);
  int heap = 0;
  EXPECT_FALSE(isCrit(shot, enemy, {}, heap, 60));  // 80
  EXPECT_TRUE(isCrit(shot, enemy, {}, heap, 60));   // 100
  // 79 + 20 = 99 just misses; had the heap not been emptied by the crit, this would be one too.
  EXPECT_FALSE(isCrit(shot, enemy, {}, heap, 79));  // from the start again
  EXPECT_FLOAT_EQ(critSpecialDamage(40, 1.5f), 42);
}

// Each hit adds 20 to what the enemy has built up, so the fifth reaches 100.
TEST(Damage, TheFifthHitAfterADodgeIsAlwaysDodged) {
  EnemyNumbers enemy = enemyOf(100);
  enemy._dodge = 0.2f;
  for (int hit = 1; hit <= 5; ++hit) EXPECT_EQ(dodgesHit(enemy, 1, 1), hit == 5) << hit;
  EXPECT_FALSE(dodgesHit(enemy, 2, 99));
}

// The limits are written back to the enemy, not just used for the result.
TEST(Damage, LostDefenceStaysBetweenNothingAndAll) {
  EnemyNumbers enemy = enemyOf(100, 50);
  enemy._downDefenWL = -0.5f;
  enemy._downDefenYS = 1.5f;
  EXPECT_FLOAT_EQ(effectiveDefence(enemy, true), 50);
  EXPECT_FLOAT_EQ(effectiveDefence(enemy, false), 0);
  EXPECT_FLOAT_EQ(enemy._downDefenWL, 0);
  EXPECT_FLOAT_EQ(enemy._downDefenYS, 1);
}

TEST(Protection, BlocksShieldsAndOffsetsSoftenHits) {
  UnitNumbers unit;
  EXPECT_FLOAT_EQ(afterBlock(unit, 100, 1), 50);
  EXPECT_FLOAT_EQ(afterBlock(unit, 100, 100), 100);
  // The extra 0.2 adds to the half that a block takes: 100 * (1 - 0.7) = 30.
  unit._devBuff_JieJingBD = 0.2f;
  EXPECT_FLOAT_EQ(afterBlock(unit, 100, 1), 30);

  unit.use_shieldAll_Value = 80;
  EXPECT_FLOAT_EQ(afterShield(unit, 100), 20);
  EXPECT_FLOAT_EQ(unit.use_shieldAll_Value, 0);

  // No more than 80 of 100 is taken off, even at 0.9.
  unit._offsetDefen = 0.9f;
  EXPECT_NEAR(afterOffset(unit, 100), 20, 1e-4);
  EXPECT_FLOAT_EQ(unit._offsetDefen, 0.8f);
}

TEST(Protection, DodgesAndBlocksBuildUp) {
  UnitNumbers unit;
  EXPECT_FALSE(blocksHit(unit, 0));
  unit._block = 0.3f;
  EXPECT_FALSE(blocksHit(unit, 0.5f));
  // 0.3 has grown to 0.6 by the second try, which beats the same roll.
  EXPECT_TRUE(blocksHit(unit, 0.5f));

  // Traced: 50 - 100 = -50, and 99 more is too little; then 0 + 99, still too little; then 50 + 50
  // = 100.
  unit._dodge = 0.5f;
  EXPECT_FALSE(dodgesHit(unit, 1, 99));  // a sure hand makes the next dodge less likely
  EXPECT_FALSE(dodgesHit(unit, 0, 99));
  EXPECT_TRUE(dodgesHit(unit, 0, 50));
}

TEST(Protection, TheLastStandHoldsOnce) {
  UnitNumbers unit;
  unit._hp = 30 - 500;
  unit.hpMinTrigr = true;
  EXPECT_TRUE(makesLastStand(unit));
  EXPECT_FLOAT_EQ(unit._hp, 1);
  EXPECT_TRUE(unit.wuDi);
  EXPECT_FALSE(makesLastStand(unit));
}

// A new unit has 0 health and so counts as dead; 80 + 50 stops at 100.
TEST(Protection, HealsStopAtTheMaximumAndDontWakeTheDead) {
  UnitNumbers unit;
  unit._allhp = 100;
  heal(unit, 50);
  EXPECT_FLOAT_EQ(unit._hp, 0);
  unit._hp = 80;
  heal(unit, 50);
  EXPECT_FLOAT_EQ(unit._hp, 100);
}

}  // namespace
}  // namespace game
