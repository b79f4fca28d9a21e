/*
 * Checks how a shot turns into damage and what the target keeps from it. Loading a shot writes its
 * parts into the unit, and later steps such as crits and healing work on such a loaded shot.
 * Random rolls are handed in as numbers, so each outcome is fixed. Chances that miss build up
 * inside the unit or the enemy, which is why the order of calls within a test matters.
 */
#include "rules/damage.h"

#include <gtest/gtest.h>

#include "rules/numbers/enemy_numbers.h"
#include "rules/numbers/unit_numbers.h"
#include "rules/protection.h"
#include "rules/shots.h"

namespace game {
namespace {

EnemyNumbers enemyOf(float defence) {
  EnemyNumbers enemy;
  enemy._defenWL = enemy._defenYS = defence;
  return enemy;
}

/// A unit with a shot of this damage under way.
UnitNumbers shooterOf(float physical, float elemental = 0) {
  UnitNumbers unit;
  unit.b_damageWL = physical;
  unit.b_damageYS = elemental;
  return unit;
}

TEST(Damage, DefenceAndResistanceCutAShot) {
  UnitNumbers unit = shooterOf(100, 100);  // a tie is physical
  EnemyNumbers enemy = enemyOf(50);
  // Defence 50 turns 100 into 75, a resistance of 0.2 leaves 60 of that, and one above 1 gives 0
  // instead of negative damage. The part in _damageGo_zhenshi ignores both and stays at 100.
  for (const auto& [resistance, damage] : {std::pair{0.f, 75.f}, {0.2f, 60.f}, {1.5f, 0.f}}) {
    enemy._defenWLPer = resistance;
    loadShot(unit, enemy, 1, 0);
    EXPECT_FLOAT_EQ(unit._damageGo_normal, damage);
    EXPECT_FLOAT_EQ(unit._damageGo_zhenshi, 100);
  }
  EXPECT_FLOAT_EQ(GetCutHuJiaDmg(100, 100), 60);
  // A hit that gets this far does at least 1, even with no damage or a negative one.
  EXPECT_FLOAT_EQ(GetCutHuJiaDmg(5, 100'000), 1);
  EXPECT_FLOAT_EQ(GetCutHuJiaDmg(0, 0), 1);
  EXPECT_FLOAT_EQ(GetCutHuJiaDmg(-10, 20), 1);
}

TEST(Damage, PenetrationIgnoresDefence) {
  UnitNumbers unit = shooterOf(100);
  EnemyNumbers enemy;
  enemy._defenWL = 100;
  loadShot(unit, enemy, 1, 0);
  const float before = unit._damageGo_normal;
  unit._penetWLP = 0.5f;
  loadShot(unit, enemy, 1, 0);
  // Half of 100 defence leaves 50, and by the values in the test above that means 75 instead of
  // 60, a gain of a quarter.
  EXPECT_GT(unit._damageGo_normal, before * 1.2f);
}

TEST(Damage, SomeShotsAddAShareOfTheEnemysHealth) {
  ShotLoad shot;
  shot._damageGo_normal = 100;
  shot._devBuffToB_XiHun = 0.01f;
  // One percent of 5000 health adds 50. For a million it would add 10000, but the addition is held
  // to the shot's own 100.
  EXPECT_FLOAT_EQ(NormalDamage(shot, 5000, 100), 150);
  EXPECT_FLOAT_EQ(NormalDamage(shot, 1e6f, 100), 200) << "at most as much again";
}

TEST(Damage, HealingGrowsWithTheWounds) {
  ShotLoad shot;
  shot._damageGo_normal = 100;
  shot._upHealDamage = 0.2f;
  UnitNumbers target;
  target._upHealMe = 0.5f;
  // At full health the target's own bonus doesn't count: 100 × 1.2 = 120.
  EXPECT_FLOAT_EQ(healing(shot, target, 1, 0), 120);
  EXPECT_FLOAT_EQ(healing(shot, target, 0.2f, 0.1f), 170);
}

TEST(Damage, ABonusForOneShotIsUsedUp) {
  UnitNumbers unit = shooterOf(100);
  unit._houfaDmgUpP = 0.5f;
  EnemyNumbers enemy;
  // Loading the shot spends the bonus, so the same unit is back at 100 with the next one.
  loadShot(unit, enemy, 1, 0);
  EXPECT_FLOAT_EQ(unit._damageGo_normal, 150);
  loadShot(unit, enemy, 1, 0);
  EXPECT_FLOAT_EQ(unit._damageGo_normal, 100);
}

TEST(Damage, AmbushesWaitForWeakEnemiesAndGrowLikelier) {
  UnitNumbers unit = shooterOf(10);
  unit._talentBuff_AnShaF1 = 0.3f;
  EnemyNumbers enemy;
  EXPECT_FALSE(loadShot(unit, enemy, 0.5f, 0).ambush);
  // The chance of 0.3 is added to the roll: 0.3 + 0.5 misses, and the next time 0.6 + 0.5 passes
  // 1. The call against the healthier enemy built up nothing, or this one would have succeeded
  // already.
  EXPECT_FALSE(loadShot(unit, enemy, 0.4f, 0.5f).ambush);
  EXPECT_TRUE(loadShot(unit, enemy, 0.4f, 0.5f).ambush);
  EXPECT_FLOAT_EQ(unit._damageGo_zhenshi, 25);
}

TEST(Damage, SharesTurnElectricOrThermal) {
  UnitNumbers unit = shooterOf(100);
  unit._dianCi_Conver = 1.2f;  // at most 0.95
  unit._reNeng_Conver = 0.5f;  // electric wins
  EnemyNumbers enemy;
  loadShot(unit, enemy, 1, 0);
  EXPECT_NEAR(unit._damageGo_normal, 5, 1e-4);
  EXPECT_FLOAT_EQ(unit._damageGo_dianCi, 95);
  EXPECT_FLOAT_EQ(unit._damageGo_reNeng, 0);

  unit._dianCi_AddTo = 0.05f;
  unit._reNeng_AddTo = 0.2f;
  enemy._defenDianCiP = 0.9f;  // at most 0.75
  loadShot(unit, enemy, 1, 0);
  // With a share added, the converted one meets resistance, too: 95 + 5 = 100, of which the limit
  // of 0.75 leaves 25.
  EXPECT_FLOAT_EQ(unit._damageGo_dianCi, 25);
  EXPECT_FLOAT_EQ(unit._damageGo_reNeng, 0) << "electric wins again";
}

TEST(Damage, OnlyAddedSharesGrowAndMeetResistance) {
  EnemyNumbers enemy;
  enemy._defenDianCiP = enemy._defenReNengP = 0.5f;
  // Takes a fresh unit for each case, so nothing carries over. Both kinds are summed, as the
  // unused one is 0.
  const auto dealt = [&](auto how) {
    UnitNumbers unit = shooterOf(100);
    how(unit);
    loadShot(unit, enemy, 1, 0);
    return unit._damageGo_dianCi + unit._damageGo_reNeng;
  };
  EXPECT_FLOAT_EQ(dealt([](auto& unit) { unit._dianCi_Conver = 0.4f, unit._dianCi_Up = 0.5f; }), 40);
  EXPECT_FLOAT_EQ(dealt([](auto& unit) { unit._dianCi_AddTo = 0.4f; }), 20);
  EXPECT_FLOAT_EQ(dealt([](auto& unit) { unit._dianCi_AddTo = 0.4f, unit._dianCi_Up = 0.5f; }), 30);
  // Penetration is subtracted from resistance: 0.5 - 0.5 leaves none, so the full 40 arrive.
  // Halving the resistance would give 30.
  EXPECT_FLOAT_EQ(dealt([](auto& unit) { unit._reNeng_AddTo = 0.4f, unit._reNeng_penetP = 0.5f; }), 40);
}

TEST(Damage, CritsBuildUp) {
  ShotLoad shot;
  shot._crit = 0.2f;
  UnitNumbers unit;
  EXPECT_FALSE(isCrit(shot, unit, {}, 1, 60));  // 80
  EXPECT_TRUE(isCrit(shot, unit, {}, 1, 60));   // 100
  EXPECT_FALSE(isCrit(shot, unit, {}, 1, 79));  // from the start again

  EnemyNumbers resistant;
  resistant._defenCritP = 0.5f;
  // Resistance above the chance counts as no chance, not as a negative one. The 20 left from the
  // miss before survive, so the next shot reaches 20 + 20 + 60 = 100.
  EXPECT_FALSE(isCrit(shot, unit, resistant, 1, 99));
  EXPECT_TRUE(isCrit(shot, unit, {}, 1, 60)) << "it takes nothing from the chance against others";
}

TEST(Damage, TheFifthHitAfterADodgeIsAlwaysDodged) {
  EnemyNumbers enemy;
  enemy._dodge = 0.2f;
  // Each hit adds 20: the fourth reaches 80 + 1 and fails, the fifth 100 + 1.
  for (int hit = 1; hit <= 5; ++hit) EXPECT_EQ(dodgesHit(enemy, 1, 1), hit == 5) << hit;
  EXPECT_FALSE(dodgesHit(enemy, 2, 99));
}

TEST(Damage, LostDefenceStaysBetweenNothingAndAll) {
  EnemyNumbers enemy = enemyOf(50);
  enemy._downDefenWL = -0.5f;
  enemy._downDefenYS = 1.5f;
  EXPECT_FLOAT_EQ(TrueDefen(enemy, true), 50);
  EXPECT_FLOAT_EQ(TrueDefen(enemy, false), 0);
  // Reading the defence also writes the limited values back into the enemy.
  EXPECT_FLOAT_EQ(enemy._downDefenWL, 0);
  EXPECT_FLOAT_EQ(enemy._downDefenYS, 1);
}

TEST(Protection, BlocksShieldsAndOffsetsSoftenHits) {
  UnitNumbers unit;
  // The third number is a roll out of 100. A good one halves the hit, and a bonus of 0.2 lowers
  // the half to 30 of 100.
  EXPECT_FLOAT_EQ(afterBlock(unit, 100, 1), 50);
  EXPECT_FLOAT_EQ(afterBlock(unit, 100, 100), 100);
  unit._devBuff_JieJingBD = 0.2f;
  EXPECT_FLOAT_EQ(afterBlock(unit, 100, 1), 30);

  unit.use_shieldAll_Value = 80;
  // The shield takes what it can and is used up by it; only the remaining 20 get through.
  EXPECT_FLOAT_EQ(afterShield(unit, 100), 20);
  EXPECT_FLOAT_EQ(unit.use_shieldAll_Value, 0);

  unit._offsetDefen = 0.9f;
  // An offset of 0.9 is held to 0.8, so a fifth of the hit remains.
  EXPECT_NEAR(afterOffset(unit, 100), 20, 1e-4);
}

TEST(Protection, DodgesAndBlocksBuildUp) {
  UnitNumbers unit;
  EXPECT_FALSE(blocksHit(unit, 0));
  unit._block = 0.3f;
  // Blocks roll from 0 to 1, dodges below from 0 to 100. Here 0.3 + 0.5 misses, then 0.6 + 0.5
  // succeeds.
  EXPECT_FALSE(blocksHit(unit, 0.5f));
  EXPECT_TRUE(blocksHit(unit, 0.5f));

  unit._dodge = 0.5f;
  EXPECT_FALSE(dodgesHit(unit, 0, 40));
  EXPECT_TRUE(dodgesHit(unit, 0, 10));
  EXPECT_FALSE(dodgesHit(unit, 1, 99));
  // A chance of 50 and a roll of 99 would be plenty, but the call before took the stored chance
  // below zero, and that debt is paid off first.
  EXPECT_FALSE(dodgesHit(unit, 0, 99)) << "a sure hand lowers the next chance";
}

}  // namespace
}  // namespace game
