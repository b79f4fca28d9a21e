// What shots and skills leave on enemies.
#include "battle/enemies/effect_set_range_damage.h"
#include "battle/enemies/enemy_open.h"
#include "battle/units/tank_ai.h"
#include "rules/enemy_in_force.h"
#include "support/battle_test.h"

namespace game {
namespace {

// Row numbers of save.dataEnemyM. The boss stands for enemies on which many effects are shorter or
// don't work.
constexpr int kMurkling = 1, kBoss = 12;

// The effects are called directly on an enemy from put(), without shots or units, and then time is
// run and its stats are compared. Most cases sit in tables of a name, a function that applies the
// effect and the expected numbers. Since put() gives the same round stats to any row, a result
// such as 70 can be read as 100 less 30 percent.
class EnemyStatusTest : public BattleTest {
 protected:
  EnemyStatusTest() {
    begin("1|0");
    world.clock.setTimeScale(1);
  }
  /// With round numbers, on a long way.
  EnemyAI& put(int enemyLine = kMurkling, const Vec3& at = {0, 0, -30}) {
    // It starts on the first point and heads for the second, so at the default place it walks
    // straight along x.
    EnemyAI& enemy =
        *EnemyOpen::me->GetWayPointSet(enemyLine, {.waypoints = {at, {900, 0, -30}}, ._index = 1}, at);
    // Set after the spawn, over what the table gave. With 10000 health a share of 0.001 is 10
    // points, which the wounds below count on.
    enemy._hp = enemy._allhp = 10000;
    enemy._speed = 4;
    enemy._damageWL = 100;
    enemy._damageYS = 50;
    enemy._defenWL = enemy._defenYS = enemy._defenWLPer = enemy._defenYSPer = enemy._dodge = 0;
    // Resistances are cleared as well; a case that needs one sets it in its own function.
    enemy._defenBurningP = enemy._defenFushiP = enemy._defenBleedP = enemy._defenSlowP = 0;
    return enemy;
  }
};

// ---- Values that change for a time

struct Change {
  const char* what;
  int enemyLine;
  // A plain function pointer, so the lambdas in the table can't capture anything. What has to
  // happen later goes through later() on the enemy itself.
  void (*apply)(EnemyAI&);
  float (*value)(const EnemyAI&);
  // The first is expected right away and until shortly before the end, the second just after it.
  float during, after;
  double lasts;  ///< seconds
};
float speedOf(const EnemyAI& one) {
  // Qualified, to reach the helper of the enclosing namespace and not this function again. The
  // wrapper has exactly the signature the tables ask for.
  return game::speedOf(one);
}
float physical(const EnemyAI& one) {
  return damageOf(one, ZhuDamage::WuLi);
}
float elemental(const EnemyAI& one) {
  return damageOf(one, ZhuDamage::YuanSu);
}
// Turns a field of EnemyAI into an ordinary function, so that fields and computed values fit the
// same column of a table.
template <auto kField>
float value(const EnemyAI& one) {
  return one.*kField;
}
const Change kChanges[] = {
    {"weaker", kMurkling, [](EnemyAI& one) { one.Call_DeBuff_DownDamage(0.3f, 4); }, physical, 70, 100, 4},
    {"weaker only by the first", kMurkling,
     [](EnemyAI& one) {
       // While one weakening lasts, further ones are refused, even stronger ones: 50 less 10
       // percent is 45.
       for (const float share : {0.1f, 0.3f, 0.2f}) one.Call_DeBuff_DownDamage(share, 4);
     },
     elemental, 45, 50, 4},
    {"armour lost twice, by two keys out of three", kMurkling,
     [](EnemyAI& one) {
       // Each key counts once, so the repeated one adds nothing and 0.25 + 0.25 gives 0.5.
       for (const char* key : {"PoJia", "other", "PoJia"}) one.Call_DeBuff_DownDefenWL(0.25f, 3, key);
     },
     value<&EnemyAI::_downDefenWL>, 0.5f, 0, 3},
    {"a blinded boss", kBoss, [](EnemyAI& one) { one.Call_DeBuff_LoseEye(0.4f, 4); },
     value<&EnemyAI::_upHitRateP>, -0.4f, 0, 2},
    {"resistances share a key: only the first is lower", kMurkling,
     [](EnemyAI& one) {
       // This call takes the key. The next one finds it in use and is refused, though it is for
       // another resistance, so _defenFushiP stays 0.
       one.Call_DeBuff_DownDefenBurningP(0.2f, 7, "jinpao");
       one.Call_DeBuff_DownDefenFuShiP(0.2f, 7, "jinpao");
     },
     value<&EnemyAI::_defenFushiP>, 0, 0, 7},
    {"stronger from the base, even when weakened", kMurkling,
     [](EnemyAI& one) {
       // Both shares are taken from the base: 100 * (1 + 0.5 - 0.2) = 130, where multiplying them
       // one after the other would give 120. When the buff ends after 20 seconds, the halo is
       // still on and leaves 80.
       one.DeBuffHalo_DownDamage_ON(0.2f);
       one.Call_Buff_UpDamage(0.5f);
     },
     physical, 130, 80, 20},
    {"stronger by the last", kMurkling,
     [](EnemyAI& one) {
       // Unlike weakenings, a new strengthening replaces the one before, so 0.2 counts although
       // 0.5 was stronger.
       for (const float share : {0.3f, 0.5f, 0.2f}) one.Call_Buff_UpDamage(share);
     },
     physical, 120, 100, 20},
    {"none of that in a frenzy", kMurkling,
     [](EnemyAI& one) {
       // The flag alone is enough to have the strengthening refused.
       one.buffKuangHuaTrue = true;
       one.Call_Buff_UpDamage(0.5f);
     },
     physical, 100, 100, 1},
    {"in two weakening halos: the first to be left ends it", kMurkling,
     [](EnemyAI& one) {
       one.DeBuffHalo_DownDamage_ON(0.2f);
       one.DeBuffHalo_DownDamage_ON(0.2f);
       // Halos aren't counted: two were entered, yet leaving one brings the damage back to 100.
       one.later(2, [&one] { one.DeBuffHalo_DownDamage_OFF(); });
     },
     physical, 80, 100, 2},
    {"in a frenzy", kMurkling, [](EnemyAI& one) { one.Call_Buff_KuangHua(0.1f, 3); }, value<&EnemyAI::_allhp>,
     10000, 11000, 5},
    {"faster", kMurkling, [](EnemyAI& one) { one.Call_Buff_SpeedUp(0.5f, 1.9f); }, speedOf, 6, 4, 1.9},
    {"slowed by the last", kMurkling,
     [](EnemyAI& one) {
       one.SetSlow(0.5f, 9, false);
       // The later slow wins even though it is weaker and shorter: 4 * 0.8 = 3.2 for 4 seconds.
       // The first one doesn't return for the rest of its 9.
       one.SetSlow(0.8f, 4, false);
     },
     speedOf, 3.2f, 4, 4},
    {"slowed strongly", kMurkling, [](EnemyAI& one) { one.SetSlow(0.1f, 4, false); }, speedOf, 0.4f, 4, 4},
    {"held by a zone", kBoss, [](EnemyAI& one) { one.Call_Debuff_DoNotMove(1); }, speedOf, 0.015f, 4, 1},
    {"immune to slows", kMurkling,
     [](EnemyAI& one) {
       // A resistance of 1.5 stops the slow completely rather than turning it into haste, and it
       // also stops the kind that wears off in steps.
       one._defenSlowP = 1.5f;
       one.SetSlow(0.5f, 4, false);
       one.Call_DeBuff_Obtuse(0.2f, 0);
     },
     speedOf, 4, 4, 1},
    {"resists a part of a slow", kMurkling,
     [](EnemyAI& one) {
       // The slow takes 50 percent, and 0.4 of that is resisted. The remaining 30 percent leave 4
       // * 0.7 = 2.8.
       one._defenSlowP = 0.4f;
       one.SetSlow(0.5f, 4, false);
     },
     speedOf, 2.8f, 4, 4},
    {"immune only to stuns", kMurkling,
     [](EnemyAI& one) {
       // At 2 the stun is refused but the slow works in full, 4 * 0.5 = 2, unlike at 1.5 above. A
       // higher number is not simply a stronger resistance.
       one._defenSlowP = 2;
       one.SetSlow(0, 4, false);
       one.SetSlow(0.5f, 1, false);
     },
     speedOf, 2, 4, 1},
    {"caught out of the air: a boss shakes it off twice", kBoss,
     [](EnemyAI& one) {
       one.SetSlow(0.5f, 9, false);
       // On a boss the 3 seconds are halved twice, to 0.75. The speed is then a full 4 again, so
       // the earlier slow has been ended by this too.
       one.Call_DeBuff_BuSha(3);
     },
     speedOf, 0.08f, 4, 0.75},
};

TEST_F(EnemyStatusTest, ChangesLastAndAreGivenBack) {
  for (const Change& change : kChanges) {
    EnemyAI& enemy = put(change.enemyLine);
    change.apply(enemy);
    EXPECT_NEAR(change.value(enemy), change.during, 1e-3) << change.what;
    // The second check comes 0.05 seconds before the end and the third 0.05 after it, so a
    // duration may be off by less than that.
    world.run(change.lasts - 0.05);
    EXPECT_NEAR(change.value(enemy), change.during, 1e-3) << change.what << ", near the end";
    world.run(0.1);
    EXPECT_NEAR(change.value(enemy), change.after, 1e-3) << change.what << ", afterwards";
  }
}

struct Overlap {
  const char* what;
  void (*apply)(EnemyAI&);
  float (*value)(const EnemyAI&);
  // Counted from the moment the effects are applied, as is the other end below.
  double meanwhile;  ///< seconds until the shorter effect is over
  float left;        ///< by the other one
  double end;        ///< seconds until that is over too
  float after;
};
const Overlap kOverlaps[] = {
    {"a throw leaves a slow", [](EnemyAI& one) { one.SetSlow(0.5f, 4, false), one.SetFlying(); }, speedOf, 1,
     2, 4.1, 4},
    {"so does a knock",
     [](EnemyAI& one) {
       // The knock comes while the slow runs. Its own end must bring back the slowed speed of 2,
       // not the full 4.
       one.SetSlow(0.5f, 4, false);
       one.Call_JituiAtk(one.object(), 0, 1);
     },
     speedOf, 1, 2, 4.1, 4},
    {"stronger while weaker",
     [](EnemyAI& one) {
       one.Call_DeBuff_DownDamage(0.3f, 4);
       // The weakening runs from 0 to 4 and the strengthening from 1 to 21. At 4.1 the full 130
       // shows, and at 21.1 the base again.
       one.later(1, [&one] { one.Call_Buff_UpDamage(0.3f); });
     },
     physical, 4.1, 130, 21.1, 100},
    {"weaker while stronger",
     [](EnemyAI& one) {
       one.Call_Buff_UpDamage(0.3f);
       // The other way round: the strengthening ends at 20 while the weakening runs from 18 to 22,
       // so 70 is left at 20.1.
       one.later(18, [&one] { one.Call_DeBuff_DownDamage(0.3f, 4); });
     },
     physical, 20.1, 70, 22.1, 100},
    {"a slow takes the place of one that wears off",
     [](EnemyAI& one) {
       one.Call_DeBuff_Obtuse(0.1f, 0);
       // The steps by which the first slow wears off have to stop here, or they would raise the
       // speed above 2 before this slow ends.
       one.SetSlow(0.5f, 2, false);
     },
     speedOf, 1.1, 2, 2.1, 4},
    {"a slow doesn't free from a hold",
     [](EnemyAI& one) {
       // The hold lasts until 3, so the end of the slow at 1 must leave the speed at 0.015.
       one.Call_Debuff_DoNotMove(3);
       one.SetSlow(0.5f, 1, false);
     },
     speedOf, 1.1, 0.015f, 3.1, 4},
    {"nor does a hold from a slow",
     [](EnemyAI& one) {
       one.SetSlow(0.5f, 3, false);
       // The hold ends at 1 and must give back the slowed speed of 2, not the full one.
       one.Call_Debuff_DoNotMove(1);
     },
     speedOf, 1.1, 2, 3.1, 4},
};

TEST_F(EnemyStatusTest, ChangesThatOverlapEndEachByItself) {
  for (const Overlap& overlap : kOverlaps) {
    EnemyAI& enemy = put();
    overlap.apply(enemy);
    world.run(overlap.meanwhile);
    EXPECT_NEAR(overlap.value(enemy), overlap.left, 1e-3) << overlap.what;
    // Both times count from the start, so only the difference is run.
    world.run(overlap.end - overlap.meanwhile);
    EXPECT_NEAR(overlap.value(enemy), overlap.after, 1e-3) << overlap.what << ", afterwards";
  }
}

// The second hit comes at 3 seconds and starts the 7.2 anew, so the end moves from 7.2 to 10.2. At
// 10.1 the loss is still there, and it is 0.2 and not 0.4, since the same key doesn't add up.
TEST_F(EnemyStatusTest, AResistanceComesBackAfterTheLastHit) {
  EnemyAI& enemy = put();
  enemy.Call_DeBuff_DownDefenBurningP(0.2f, 7.2f, "jinpao");
  world.run(3);
  enemy.Call_DeBuff_DownDefenBurningP(0.2f, 7.2f, "jinpao");
  world.run(7.1);
  EXPECT_FLOAT_EQ(enemy._defenBurningP, -0.2f);
  world.run(0.2);
  EXPECT_FLOAT_EQ(enemy._defenBurningP, 0);
}

TEST_F(EnemyStatusTest, ASlowWearsOffStepByStep) {
  EnemyAI& enemy = put();
  enemy.Call_DeBuff_Obtuse(0.2f, 0);
  // The slow gives way by 0.025 about every 0.6 seconds, and the checks fall 0.1 into each step.
  // After the sixth step, at 3.6 seconds, the full speed comes back at once instead of climbing on
  // from 0.325.
  for (const float left : {0.2f, 0.225f, 0.25f, 0.275f, 0.3f, 0.325f}) {
    world.run(0.1);
    EXPECT_NEAR(speedOf(enemy), 4 * left, 1e-4);
    world.run(0.5);
  }
  EXPECT_FLOAT_EQ(speedOf(enemy), 4);
}

// ---- What hurts afterwards

struct Wound {
  const char* what;
  int enemyLine;
  void (*cause)(EnemyAI&);
  // Lost in all, once the effect is over.
  float lost;  ///< hit points
};
const Wound kWounds[] = {
    {"burns", kMurkling,
     [](EnemyAI& one) {
       // A fifth is resisted, so a burn costs 8 a second. It hurts at whole seconds, and the last
       // half second adds nothing: 3 * 8 = 24.
       one._defenBurningP = 0.2f;
       one.Call_DeBuff_Burning(10, 3.5f, 0, 0, false);
     },
     24},
    {"burns no harder without layers", kMurkling,
     [](EnemyAI& one) {
       // The calls don't add up without layers: 3 * 10 = 30, not 90.
       for (int i = 0; i < 3; ++i) one.Call_DeBuff_Burning(10, 3, 0, 0, false);
     },
     30},
    {"burns as the last layer does", kMurkling,
     [](EnemyAI& one) {
       // There are two layers, but both burn with the damage of the last call: 2 * 5 * 3 = 30.
       // Separate amounts would give 45.
       for (const float damage : {10.f, 5.f}) one.Call_DeBuff_Burning(damage, 3, 0, 0, true);
     },
     30},
    {"corrodes by the first acid", kMurkling,
     [](EnemyAI& one) {
       // The first share stays: 0.001 of 10000 is 10 a second. The stronger second acid is ignored
       // while the first one works.
       for (const float share : {0.001f, 0.01f}) one.Call_DeBuff_Corrosion(share, 50, 3, false);
     },
     30},
    {"burns in three layers at most", kMurkling,
     [](EnemyAI& one) {
       // Five calls make three layers: 3 * 10 for 3 seconds is 90.
       for (int i = 0; i < 5; ++i) one.Call_DeBuff_Burning(10, 3, 3, 0, true);
     },
     90},
    {"burns a boss for half the time and blasts", kBoss,
     [](EnemyAI& one) { one.Call_DeBuff_Burning(10, 4, 0, 500, false); }, 520},
    {"almost ignores fire", kMurkling,
     [](EnemyAI& one) {
       // A resistance above 1 neither heals nor blocks the fire; 1 point a second is left.
       one._defenBurningP = 1.5f;
       one.Call_DeBuff_Burning(10, 4, 0, 0, false);
     },
     4},
    {"only counts as burning", kMurkling, [](EnemyAI& one) { one.Call_DeBuff_Burning(1, 0.5f, 1, 0, false); },
     0},
    {"corrodes by its hit points", kMurkling,
     [](EnemyAI& one) { one.Call_DeBuff_Corrosion(0.01f, 300, 3, false); }, 300},
    {"corrodes up to the cap, in armour as thick as the damage", kBoss,
     [](EnemyAI& one) {
       // One percent would be 100 a second, but the cap makes it 50, for 4 seconds. The armour of
       // 100 isn't subtracted, or nothing would be left. The boss also corrodes for the full time,
       // while it burns for half.
       one._defenYS = 100;
       one.Call_DeBuff_Corrosion(0.01f, 50, 4, false);
     },
     200},
    {"bleeds in five layers at most", kMurkling,
     [](EnemyAI& one) {
       // Six calls make five layers of 10 points, and 2 seconds of them cost 100.
       for (int i = 0; i < 6; ++i) one.Call_DeBuff_Bleed(0.001f, 2, 999);
     },
     100},
    {"is pricked at once and a second later", kMurkling,
     [](EnemyAI& one) { one.Call_DeBuff_TimeSetDamage(20, 2.9f); }, 40},
};

TEST_F(EnemyStatusTest, WoundsHurtEverySecond) {
  for (const Wound& wound : kWounds) {
    EnemyAI& enemy = put(wound.enemyLine);
    wound.cause(enemy);
    // Longer than the longest wound here, so the total is final and the flags must be down.
    world.run(6.2);
    EXPECT_NEAR(enemy._allhp - enemy._hp, wound.lost, 0.1) << wound.what;
    EXPECT_FALSE(enemy.burningStart || enemy.fushiStart || enemy.bleedStart) << wound.what;
  }
}

TEST_F(EnemyStatusTest, ExecutionsStrikeTheWeakAndSpareBosses) {
  for (const bool isBoss : {false, true}) {
    EnemyAI& enemy = put(isBoss ? kBoss : kMurkling);
    // An enemy at full health is spared at 0.9 but counts as weak enough at 100. The murkling then
    // dies, while the boss loses 600, twice the given 300, and stays on the field.
    enemy.DeBuff_Thunder(0.9f, 300);
    EXPECT_EQ(enemy._hp, 10000) << "never at full health";
    enemy.DeBuff_Thunder(100, 300);
    EXPECT_EQ(enemy.onField, isBoss);
    if (isBoss) {
      EXPECT_EQ(enemy._hp, 9400);
    }
  }
}

// The blast of 100 belongs to the marked enemy and reaches the one 8 away. Corrosion, capped at
// 10, adds 20 more. In the second round the totals stay at 120, because the mark was used up by
// the first thaw.
TEST_F(EnemyStatusTest, AThawHurtsAllAroundOnce) {
  EnemyAI &frozen = put(), &near = put(kMurkling, {8, 0, -30});
  frozen.Call_Debuff_LianHuanBaoSet(100, 0.01f, 10);
  for (const float lost : {120.f, 120.f}) {  // 100, and corrosion twice
    frozen.SetSlow(0.01f, 1, true);
    near.SetSlow(0.01f, 1, true);
    world.run(5);
    EXPECT_NEAR(10000 - frozen._hp, lost, 0.1);
    EXPECT_NEAR(10000 - near._hp, lost, 0.1);
    // Put together at one spot, so a second blast couldn't miss the neighbour for being too far
    // away.
    for (EnemyAI* const enemy : {&frozen, &near}) enemy->object().setPosition({0, 0, -30});
  }
}

// Eight hits at 0.1 would add 0.8, but the growth stops at 0.5, so the burst costs the neighbour
// 100 * 1.5 = 150. Sowing again before the death must not undo what has grown.
TEST_F(EnemyStatusTest, SeedsGrowWithHitsAndBurstInDeath) {
  EnemyAI &carrier = put(), &near = put(kMurkling, {4, 0, -30});
  carrier.Call_DeBuff_PaoZiYJ(100, 8, 0.1f, 0.5f);
  for (int hits = 0; hits < 8; ++hits) carrier.SetDamage(1, 2, {});
  carrier.Call_DeBuff_PaoZiYJ(100, 8, 0.1f, 0.5f);
  carrier.SetDamage(1e6f, 2, {});
  EXPECT_NEAR(near._hp, 9850, 0.1);
}

// ---- Displacement

TEST_F(EnemyStatusTest, WhoIsThrownHangsInTheAirForHalfASecond) {
  EnemyAI &thrown = put(), &boss = put(kBoss);
  thrown.SetFlying();
  boss.SetFlying();
  // Given in the air, this stun of 9 seconds is refused, which shows when the enemy walks again
  // after landing.
  thrown.SetSlow(0, 9, false);
  world.run(0.25);
  EXPECT_GT(thrown.model->localPosition().y, 1.5f);
  EXPECT_EQ(boss.model->localPosition().y, 0);
  EXPECT_EQ(thrown.object().position().x, 0) << "it can't walk";
  world.run(0.5);
  EXPECT_NEAR(thrown.model->localPosition().y, 0, 0.01);
  EXPECT_GT(thrown.object().position().x, 0) << "no stun in the air";
}

// A second throw that took the height at 0.3 seconds for the ground would leave the model hanging
// in the air at the end.
TEST_F(EnemyStatusTest, NobodyIsThrownTwice) {
  EnemyAI& enemy = put();
  enemy.SetFlying();
  world.run(0.3);
  enemy.SetFlying();
  world.run(1);
  EXPECT_NEAR(enemy.model->localPosition().y, 0, 0.01);
}

// The push goes back towards where monsters appear, so it is measured as the loss of distance to
// that point, about 4. The enemy stands still from 0.3 to 1 second and is on its way again by 1.5.
TEST_F(EnemyStatusTest, WhoIsKnockedBackIsStunnedThen) {
  EnemyAI& enemy = put();
  const Vec3 lair = GetWaypointManager::me->monsterCreatPoint;
  const float before = distance(enemy.object().position(), lair);
  enemy.Call_JituiAtk(world.create("attacker"), 1, 2.5f);
  world.run(0.3);
  const Vec3 pushed = enemy.object().position();
  EXPECT_NEAR(before - distance(pushed, lair), 4, 0.5);
  world.run(0.7);
  EXPECT_EQ(enemy.object().position(), pushed);
  world.run(0.5);
  EXPECT_NE(enemy.object().position(), pushed);
}

// The freeze of 9 seconds has to go with the move back. The animation runs at normal speed again,
// and one second at a speed of 4 brings the enemy to about x = 4.
TEST_F(EnemyStatusTest, BackAtTheStartNothingHoldsIt) {
  EnemyAI& enemy = put();
  world.run(2);
  enemy.SetSlow(0.01f, 9, true);
  enemy.Call_DeBuff_ChuanSong();
  EXPECT_EQ(enemy.object().position().x, 0);
  world.run(1);
  EXPECT_EQ(enemy.animator->speed, 1);
  EXPECT_NEAR(enemy.object().position().x, 4, 0.3);
}

TEST_F(EnemyStatusTest, NothingOfItSurvivesDeath) {
  EnemyAI& enemy = put();
  enemy.Call_DeBuff_Silent(60);
  enemy.Call_DeBuff_Burning(10, 60, 0, 0, false);
  enemy.Call_DeBuff_LingGuang(60);
  enemy.SetDamage(1e6f, 2, {});
  // Called on the dead enemy on purpose: a mark that arrives late must not wait in the pool for
  // the next one.
  enemy.Call_DeBuff_KaiTangYJ(500, 60);
  world.run(7);
  const EnemyAI& next = put();
  // If another object came out of the pool, the checks below would prove nothing, so the test
  // stops here.
  ASSERT_EQ(&next, &enemy) << "from the pool";
  world.run(2);
  EXPECT_FALSE(next.silent || next.burningStart || next.lingGMarkStart);
  EXPECT_EQ(next._hp, 10000);
  EXPECT_EQ(next._kaiTYJDamage, 0);
}

// ---- Areas

struct Area {
  EffectSetRangeDamage::Kind kind;
  void (*prepare)(EnemyAI&);
  float lost;   ///< hit points after 2.3 s
  float speed;  ///< by then
};
// Two strikes of 100 fall within 2.3 seconds. At 2000 of 10000 health the talent's 0.5 raises them
// to 150 each, and fire with hold costs twice as much as fire alone. A pull leaves the speed
// itself unchanged.
const Area kAreas[] = {
    {EffectSetRangeDamage::Fire, [](EnemyAI&) {}, 200, 0.1f},
    {EffectSetRangeDamage::Fire, [](EnemyAI& one) { one._hp = 2000; }, 300, 0.1f},
    {EffectSetRangeDamage::Hold, [](EnemyAI&) {}, 0, 0.015f},
    {EffectSetRangeDamage::Stun, [](EnemyAI&) {}, 0, 0},
    {EffectSetRangeDamage::FireAndHold, [](EnemyAI&) {}, 400, 0.015f},
    {EffectSetRangeDamage::Pull, [](EnemyAI&) {}, 0, 0.1f},
};

TEST_F(EnemyStatusTest, AreasActOnAllInside) {
  addHero("11|1");
  TankAI& unit = place("13|1", "Px=0");
  unit.debuff_areaDamage = 100;
  unit._talentBuff_LieShaBN = 0.5f;
  Vec3 at{0, 0, -40};
  for (const Area& area : kAreas) {
    SCOPED_TRACE(area.kind);
    // Each case gets a spot of its own, 20 further on, so enemies left by earlier ones stay
    // outside the new area.
    at += Vec3(0, 0, -20);
    EnemyAI& enemy = put(kMurkling, at);
    enemy._speed = 0.1f;
    area.prepare(enemy);
    const float before = enemy._hp;
    const Ref<Object> effect = world.create("area");
    // The centre is 2 to the side of the enemy, inside the radius of 4, so that a pull towards it
    // shows along x.
    effect->setPosition(at + Vec3(2, 0, 0));
    SphereCollider& inside = effect->add<SphereCollider>();
    inside.radius = 4;
    inside.isTrigger = true;
    effect->add<EffectSetRangeDamage>();
    // The unit's rangeTypeID and damage have to be set before SetAreaDamage hands them to the
    // effect.
    unit.rangeTypeID = area.kind;
    unit.SetAreaDamage(*effect);
    world.run(2.3);
    EXPECT_NEAR(before - enemy._hp, area.lost, 0.1);
    EXPECT_NEAR(speedOf(enemy), area.speed, 1e-4);
    const float moved = enemy.object().position().x;
    if (area.kind == EffectSetRangeDamage::Pull) {
      // The pull begins after about 0.3 seconds and would take 6 for the 2 units to the centre, so
      // 2 seconds of it give about 0.67. In the other areas the enemy walks at most 0.23 by
      // itself.
      EXPECT_NEAR(moved, 2 * (2.3 - 0.3) / 6, 0.1);
    } else {
      EXPECT_LT(moved, 0.3);
    }
    effect->destroy();
  }
}

}  // namespace
}  // namespace game
