// How projectiles fly and whom they hit.
#include "battle/enemies/bullet_ai.h"
#include "battle/units/tank_ai.h"
#include "support/battle_test.h"
#include "ui/lookups.h"

namespace game {
namespace {

constexpr int kMurkling = 1;

class ShotsTest : public BattleTest {
 protected:
  ShotsTest() {
    begin("1|0");
    // At a time scale of 1 the lengths given to world.run are game seconds.
    world.clock.setTimeScale(1);
    shooter = place("13|1", "Px=0");
    // The shooter's own attacks do no damage, so whatever a target loses comes from the shot made
    // by the test.
    shooter->_damageWL = 0;
  }
  /// One that stands still, so far in front of the shooter.
  EnemyAI& target(float away) {
    // Multiplying by (1, 0, 1) drops the height of the shooter's cell. Shots start at 100 on the
    // same line, so `away` is the distance that a shot has to fly.
    const Vec3 at = shooter->object().position() * Vec3(1, 0, 1) + Vec3(0, 0, 100 + away);
    EnemyAI& enemy = *EnemyOpen::me->GetWayPointSet(kMurkling, {.waypoints = {at}}, at);
    enemy._speed = 0;
    enemy._hp = enemy._allhp = 1000;
    enemy.stopMove = true;
    return enemy;
  }
  /// A shot of 100 damage that leaves 100 units before the targets.
  BulletAI& shoot(EnemyAI& at, const char* kind, BulletAI::Flight flight, BulletAI::Hit hit) {
    // The shot's way of flying, its hit and its damage are all set before SetTarget sends it off.
    const Vec3 from = shooter->object().position() * Vec3(1, 0, 1) + Vec3(0, 1.5f, 100);
    BulletAI& shot = *world.copy(Lookups::GetBulletPrefab(kind), from)->get<BulletAI>();
    shot.moveID = flight;
    shot.atkID = hit;
    shot._damageGo_normal = 100;
    shot._hitRate = 2;
    shot.SetTarget(at, *shooter);
    return shot;
  }
  Ref<TankAI> shooter;
};

TEST_F(ShotsTest, ExplosionsReachThoseAround) {
  // The others stand 3 and 6 units behind the one that is hit: the explosion reaches the first of
  // them and not the second.
  EnemyAI &hit = target(8), &near = target(11), &far = target(14);
  shoot(hit, "bullet_shell", BulletAI::Thrown, BulletAI::Explosion);
  world.run(2);
  EXPECT_EQ(hit._hp, 900);
  EXPECT_EQ(near._hp, 900);
  EXPECT_EQ(far._hp, 1000);
}

TEST_F(ShotsTest, AllPartsOfTheirDamageHurt) {
  for (const bool isCritical : {false, true}) {
    EnemyAI& enemy = target(8);
    BulletAI& shot = shoot(enemy, "bullet_shell", BulletAI::Thrown, BulletAI::One);
    shot._damageGo_dianCi = 40;
    shot._damageGo_reNeng = 20;
    shot._crit = isCritical ? 1 : 0;
    shot._critDamageP = 3;
    shot.buff_critAdd_Damage = 0.1f;  // as much again, after critical hits
    shot.buff_critAddTrigger_Per = 1;
    world.run(2);
    // A plain hit costs 100 + 40 + 20 = 160 and leaves 840. A critical one triples the 100 to 300
    // and raises the other 60 to 90; a tenth more on the sum makes 429 and leaves 571.
    EXPECT_FLOAT_EQ(enemy._hp, isCritical ? 1000 - 1.1f * (300 + 90) : 840);
    // Kills this target, as the next one is placed on the same spot and would share its hits.
    enemy.SetDamage(1e9f, 2, {});
  }
}

TEST_F(ShotsTest, WhatIsThrownArrivesWhileItsTargetIsStillThere) {
  for (const char* const kind :
       {"bullet_bomb", "bullet_rocket", "bullet_ice", "bullet_spirit", "bullet_emptynoaudiogun"}) {
    EnemyAI& enemy = target(12);
    shoot(enemy, kind, BulletAI::Thrown, BulletAI::Explosion);
    // Twelve units in 1.2 seconds: each kind has to fly at 10 units a second or more on average.
    world.run(1.2);
    EXPECT_EQ(enemy._hp, 900) << kind;
    enemy.SetDamage(1e9f, 2, {});
  }
}

TEST_F(ShotsTest, ALineReachesBirdsAndWhoWalksBelow) {
  constexpr int kGull = 5, kBoss = 12;
  // The constructor took the shooter's damage away; here its own attacks are what is tested.
  shooter->_damageWL = 100;
  shooter->weaAtkMode = AttackMode::inLine;
  world.run(1);
  std::vector<Ref<EnemyAI>> row;
  for (const int enemyLine : {kGull, kMurkling, kBoss}) {
    // The size of the row spaces them 5, 7 and 9 units in front of the shooter, all on one line.
    const Vec3 at = shooter->object().position() * Vec3(1, 0, 1) + Vec3(0, 0, 5 + 2 * float(row.size()));
    const Route way{at, at + Vec3(0, 0, 50)};
    row.push_back(EnemyOpen::me->GetWayPointSet(enemyLine, {.waypoints = way}, at));
    row.back()->_speed = 0;
    row.back()->_hp = row.back()->_allhp = 1e6f;
    world.run(0.1);
  }
  world.run(5);
  for (const Ref<EnemyAI>& enemy : row) EXPECT_LT(enemy->_hp, 1e6f) << enemy->_dataLine;
}

TEST_F(ShotsTest, JumpingShotsLoseStrength) {
  EnemyAI &one = target(5), &two = target(8), &three = target(11), &four = target(14);
  BulletAI& shot = shoot(one, "bullet_arrow", BulletAI::Straight, BulletAI::Bounce);
  // Each jump halves the damage: 100, then 50, then 25. The fourth target is as near to the third
  // as the others are to each other, so it is spared by the number of jumps.
  shot.buff_pingpong_float = -0.5f;
  world.run(3);
  EXPECT_EQ(one._hp, 900);
  EXPECT_EQ(two._hp, 950);
  EXPECT_EQ(three._hp, 975);
  EXPECT_EQ(four._hp, 1000) << "two jumps at most";
}

TEST_F(ShotsTest, ChargesExplodeSixSecondsAfterTheyStick) {
  EnemyAI &carrier = target(5), &near = target(7);
  shoot(carrier, "bullet_arrow", BulletAI::Sticky, BulletAI::Explosion);
  // Six seconds from the launch are still less than six from the moment it sticks, because the
  // flight comes first. Half a second more covers the flight.
  world.run(6);
  EXPECT_EQ(carrier._hp, 1000);
  world.run(0.5);
  EXPECT_EQ(carrier._hp, 900);
  EXPECT_EQ(near._hp, 900);

  // A Ref turns empty when its object is gone, which is how the last line sees that the charge
  // went with its carrier.
  const Ref<BulletAI> other = shoot(carrier, "bullet_arrow", BulletAI::Sticky, BulletAI::Explosion);
  world.run(1);
  carrier.SetDamage(1e9f, 2, {});
  world.run(7);
  // The 100 missing here are from the first charge. The 7 seconds since the death are more than
  // the second one needed to go off.
  EXPECT_EQ(near._hp, 900) << "ends with its carrier";
  EXPECT_FALSE(other);
}

}  // namespace
}  // namespace game
