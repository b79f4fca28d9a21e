// How enemies walk, fight and die.
#include "battle/enemies/enemy_open_ebase.h"
#include "battle/enemies/mine.h"
#include "battle/field/ty_mode_manager.h"
#include "battle/units/tank_ai.h"
#include "rules/enemy_in_force.h"
#include "support/battle_test.h"

namespace game {
namespace {

// Row numbers of save.dataEnemyM, handed to GetWayPointSet as enemyLine. They aren't looked up by
// name, so a row inserted before them changes which enemy these tests put on the field.
constexpr int kMite = 0, kMurkling = 1, kShellback = 3, kSpitter = 4, kGull = 5, kBoss = 12;

// A battle is begun with one hero known, and put() sends enemies through EnemyOpen directly
// instead of waiting for waves. The tests then move time with world.run and compare positions,
// health and the static counters. The time scale is set to 1 because the durations below are
// written in plain game seconds.
class EnemiesTest : public BattleTest {
 protected:
  EnemiesTest() {
    addHero("11|1");
    begin("1|0");
    world.clock.setTimeScale(1);
  }
  /// At a place of its own, with this way to go.
  EnemyAI& put(int enemyLine, const Vec3& at, Route way = {{100, 0, 0}}) {
    // The default way is a single point far along x, so an enemy put at the origin walks towards
    // growing x, which the tests of movement read.
    return *EnemyOpen::me->GetWayPointSet(enemyLine, {.waypoints = std::move(way)}, at);
  }
};

// Enemies of earlier rows stay at the same spot, so the ray meets several of them. The test
// therefore searches the hits for this enemy instead of taking the nearest one.
TEST_F(EnemiesTest, ShotsAimAtTheBodyOfEachKind) {
  for (int row = 0; row < save.dataEnemyM->Count(); ++row) {
    const EnemyAI& enemy = put(row, {0, 0, 0});
    const Vec3 aim = enemy.hitPosition->position() + Vec3(0, 0, -5);
    // The ray starts 5 before hitPosition and is 10 long, so it runs from 5 in front of the aimed
    // point to 5 behind it.
    const auto hits = world.physics().rayAll(aim, {0, 0, 1}, 10, layerBit(kEnemyLayer));
    const auto isIt = [&](const RayHit& hit) { return &hit.collider->object() == &enemy.object(); };
    EXPECT_TRUE(std::ranges::any_of(hits, isIt)) << (*save.dataEnemyM)[row].name;
  }
}

// The way is 10 long and the arrival has to fall between 4.7 and 5 seconds, so this rests on the
// murkling's speed in the table. An arrival also has to lower _enemyLife, just as a kill does.
TEST_F(EnemiesTest, WhoArrivesCostsTheBaseAPointAndPaysNothing) {
  const EnemyAI& enemy = put(kMurkling, {0, 0, 0}, {{0, 0, 10}});
  const float base = Home::_hp;
  const int gold = GameManager::gameManager->_gold;
  world.run(4.7);
  EXPECT_EQ(Home::_hp, base);
  world.run(0.3);
  EXPECT_EQ(Home::_hp, base - 1);
  EXPECT_FALSE(enemy.onField);
  EXPECT_EQ(GameManager::gameManager->_gold, gold);
  EXPECT_EQ(EnemyOpen::_enemyLife, 0);
}

// Each side keeps its own static _enemyLife. A kill on this side pays gold, lowers EnemyOpen's
// count to 0 and raises EnemyOpenEBase's to 1. The copy carries the mark Killed, and its death
// pays neither side and brings nobody back, or the two sides would pass one enemy back and forth
// for ever.
TEST_F(EnemiesTest, BetweenTwoBasesTheKilledComeBackOnceOnTheOtherSide) {
  const Ref<Object> ways = world.create("ways_E"), way = world.create("way", ways);
  // The other side's way lies at x = 500, well away from the origin where the first enemy is put.
  world.create("point", way)->setPosition({500, 0, 0});
  world.create("point", way)->setPosition({500, 0, 50});
  way->add<GetWaypoint>();
  ways->add<GetWaypointManager_EBase>();
  world.create("waves_E")->add<EnemyOpenEBase>();
  TYModeManager& opponent = world.create("opponent")->add<TYModeManager>();
  TYModeManager::me = opponent;
  world.run(0.1);
  SaveManager::battleMode = 1;
  GameManager& battle = *GameManager::gameManager;
  const int gold = battle._gold, pay = (*save.dataEnemyM)[kMurkling]._giveGold, theirs = opponent._gold;

  put(kMurkling, {0, 0, 0}).SetDamage(1e6f, 2, {});
  EXPECT_EQ(battle._gold, gold + pay);
  EXPECT_EQ(EnemyOpen::_enemyLife, 0);
  EXPECT_EQ(EnemyOpenEBase::_enemyLife, 1);
  // With the first enemy dead, the copy is the one entry left, so index 0 is it.
  const Ref<EnemyAI> again = enemies().at(0);
  EXPECT_EQ(again->_nameMark, EnemyInput::Mark::Killed);
  again->SetDamage(1e6f, 2, {});
  EXPECT_EQ(battle._gold, gold + pay);
  EXPECT_EQ(opponent._gold, theirs) << "the copy pays nobody";
  EXPECT_TRUE(enemies().empty());
  // battleMode is static and outlives this test, so it has to go back to 0 for the tests that
  // follow.
  SaveManager::battleMode = 0;
}

// The same slow of 4 seconds is still there at 3.9 and gone at 4.1 on a murkling, but on a boss it
// is there at 1.9 and gone at 2.1, which is half the time.
TEST_F(EnemiesTest, SlowsEndSoonerOnBosses) {
  for (const int row : {kMurkling, kBoss}) {
    EnemyAI& enemy = put(row, {0, 0, 0});
    const float speed = enemy._speed;
    enemy.SetSlow(0.5f, 4, false);
    EXPECT_FLOAT_EQ(speedOf(enemy), speed / 2);
    world.run(row == kBoss ? 1.9 : 3.9);
    EXPECT_FLOAT_EQ(speedOf(enemy), speed / 2);
    world.run(0.2);
    EXPECT_FLOAT_EQ(speedOf(enemy), speed);
  }
}

// A factor of 0 is a stun, while 0.01 with the last argument true is a freeze. The slow of 0.5 for
// 9 seconds comes while the stun holds and must not take its place: at 0.9 seconds both enemies
// still stand at 0, and one second later both have passed 2.
TEST_F(EnemiesTest, StunsAndFreezesStopThemAndNothingElseDoesMeanwhile) {
  EnemyAI& stunned = put(kMite, {0, 0, 0});
  EnemyAI& frozen = put(kMite, {0, 0, 0});
  stunned.SetSlow(0, 1, false);
  stunned.SetSlow(0.5f, 9, false);
  frozen.SetSlow(0.01f, 1, true);
  world.run(0.9);
  EXPECT_EQ(stunned.object().position().x, 0);
  EXPECT_EQ(frozen.object().position().x, 0);
  world.run(1);
  EXPECT_GT(stunned.object().position().x, 2);
  EXPECT_GT(frozen.object().position().x, 2);
}

// The neighbours stand 3.2 and 6 from the mine, so its reach has to end between them. At a speed
// of 0.5 they shift by at most 0.4 during the test, which keeps them on their sides of that limit.
// The near one loses 250 of 1000 and half its speed.
TEST_F(EnemiesTest, MinesHurtAndSlowAllAround) {
  const Vec3 place{0, 0, -30};
  EnemyAI& gull = put(kGull, place);
  EnemyAI& near = put(kMurkling, place + Vec3(3.2f, 0, 0));
  EnemyAI& far = put(kMurkling, place + Vec3(6, 0, 0));
  for (EnemyAI* const enemy : {&gull, &near, &far}) {
    enemy->_hp = enemy->_allhp = 1000;
    enemy->_speed = 0.5f;
  }
  // A Ref turns false once its object is destroyed, which is how the test sees whether the mine
  // has gone off.
  const Ref<Object> mine =
      world.copy(BundleManager::me->LoadPrefabAB("battle_mine", "skill_mine.prefab", 1), place);
  world.run(0.5);
  EXPECT_TRUE(mine) << "the one that flies sets it off";
  put(kMurkling, place);
  world.run(0.3);
  EXPECT_FALSE(mine);
  EXPECT_FLOAT_EQ(near._hp, 750);
  EXPECT_FLOAT_EQ(speedOf(near), 0.25f);
  EXPECT_FLOAT_EQ(far._hp, 1000);
}

// The mine keeps its own _damage, so 1000 falls to 960 although the unit in tankAI is gone. The
// short run after destroy() lets the removal take effect before an enemy comes near.
TEST_F(EnemiesTest, AMineOutlivesWhoLaidIt) {
  TankAI& shield = place("11|1", "x=2");
  Mine& mine =
      *world.copy(BundleManager::me->LoadPrefabAB("battle_mine", "skill_mine.prefab", 1), {0, 0, -32})
           ->get<Mine>();
  mine.tankAI = shield;
  mine._damage = 40;
  shield.object().destroy();
  world.run(0.1);
  EnemyAI& enemy = put(kMurkling, {0, 0, -31});
  enemy._hp = enemy._allhp = 1000;
  world.run(0.3);
  EXPECT_FLOAT_EQ(enemy._hp, 960);
}

TEST_F(EnemiesTest, MurklingsRageOnceAtAGroundUnit) {
  const TankAI& shield = place("11|1", "x=2");
  EnemyAI& enemy = put(kMurkling, shield.object().position() + Vec3(12, 0, 0));
  const float speed = enemy._speed;
  enemy.waypoints = {enemy.object().position() + Vec3(60, 0, 0)};
  world.run(1.2);
  EXPECT_TRUE(enemy.angerOver);
  EXPECT_LT(speedOf(enemy), speed) << "it rears up first";
  // This haste ends after 2 seconds, within the next run of 3. Its end must not put back the speed
  // from before the rage, so twice the base speed is still expected afterwards.
  enemy.Call_Buff_SpeedUp(0.5f, 2);
  world.run(3);
  EXPECT_FLOAT_EQ(speedOf(enemy), speed * 2);
}

TEST_F(EnemiesTest, ThoseWhoShootFromAfarShootOnceAtAPlatformAndWalkOn) {
  TankAI& shooter = place("13|1", "Px=0");
  world.run(0.7);
  shooter._damageWL = 0;
  // Multiplying by (1, 0, 1) drops the platform's height, so the enemy starts on the ground, 5 to
  // the side.
  EnemyAI& enemy = put(kSpitter, shooter.object().position() * Vec3(1, 0, 1) + Vec3(5, 0, 0));
  enemy._hp = enemy._allhp = 1e6f;
  while (shooter._hp == shooter._allhp && world.clock.gameTime() < 100) world.frame();
  // The loop ends at the first hit, or at 100 seconds of game time if none comes. From then on
  // health must stay the same while the enemy gains more than 0.5 along x.
  const float hp = shooter._hp, x = enemy.object().position().x;
  world.run(0.8);
  EXPECT_EQ(shooter._hp, hp);
  EXPECT_GT(enemy.object().position().x, x + 0.5f);
}

TEST_F(EnemiesTest, ArchersOfTheMireAimAtTheFarthestPlatform) {
  constexpr int kMireArcher = 17;
  addHero("42|1");
  // The battle is begun again because the one from the constructor started before this hero was
  // added.
  begin("1|0");
  place("11|1", "x=0");  // a shield below doesn't distract them
  const TankAI &near = place("13|1", "Px=0"), &far = place("42|1", "Px=1");
  world.run(0.7);
  const Vec3 from = near.object().position(), to = far.object().position();
  // The archer stands on the line through both platforms, beyond the near one. With a gap of d
  // they are 0.1 d and 1.1 d away, so choosing the nearest would hit the wrong one. Speed 0 keeps
  // it there.
  EnemyAI& archer = put(kMireArcher, (from + (from - to) * 0.1f) * Vec3(1, 0, 1));
  archer._hp = archer._allhp = 1e6f;
  archer._speed = 0;
  world.run(5);
  EXPECT_EQ(near._hp, near._allhp);
  EXPECT_LT(far._hp, far._allhp);
}

// The loop waits until the enemy has set off towards the unit, so the stun falls in the middle of
// that walk. At 1.1 seconds the stun has just ended and the attack hasn't begun. The enemy must
// then finish the walk rather than forget its goal.
TEST_F(EnemiesTest, WhoWasStunnedOnItsWayToAUnitGoesOnToIt) {
  TankAI& shield = place("11|1", "x=2");
  shield._damageWL = 0;
  world.run(0.7);
  EnemyAI& enemy = put(kMite, shield.object().position() + Vec3(5, 0, 0));
  enemy._hp = enemy._allhp = 1e6f;
  while (!enemy.startToEnmPoint) world.frame();
  enemy.SetSlow(0, 1, false);
  world.run(1.1);
  EXPECT_FALSE(enemy.startAttack);
  world.run(3);
  EXPECT_TRUE(enemy.startAttack);
  EXPECT_LT(distance(enemy.object().position(), shield.object().position()), 3);
}

TEST_F(EnemiesTest, AUnitHoldsOnlyThoseWhoFindAPlaceBesideIt) {
  TankAI& shield = place("11|1", "x=2");
  shield._damageWL = 0;
  shield._hp = shield._allhp = 1e6f;
  // Raised above the size of the crowd, so that the places in enemyPoint are what limits the
  // attackers, not this count.
  shield._attackMeCount = 20;
  world.run(0.7);
  const int places = shield.enemyPoint->childCount();
  std::vector<Ref<EnemyAI>> crowd;
  for (int i = 0; i < places + 2; ++i) {
    const Vec3 from = shield.object().position() + Vec3(4 + 0.1f * float(i), 0, 0);
    crowd.push_back(put(kMite, from, {from + Vec3(6, 0, 0)}));
    crowd.back()->_hp = crowd.back()->_allhp = 1e6f;
  }
  world.run(6);
  EXPECT_EQ(std::ranges::count_if(crowd, [](const auto& enemy) { return enemy->startAttack; }), places);
  for (const auto& enemy : crowd) {
    // The way ends roughly 10 from the unit, so 12 covers those who fight and those who walked on
    // to its end.
    EXPECT_LT(distance(enemy->object().position(), shield.object().position()), 12);
  }
}

TEST_F(EnemiesTest, EachTakesAPlaceOfItsOwnBesideAUnit) {
  TankAI& shield = place("11|1", "x=2");
  shield._damageWL = 0;
  world.run(0.7);
  shield.buff_antiHalo = false;  // doesn't strike back
  const Vec3 from = shield.object().position() + Vec3(4, 0, 0);
  EnemyAI &one = put(kMite, from), &other = put(kMite, from + Vec3(0.1f, 0, 0));
  world.run(5);
  EXPECT_TRUE(one.startAttack && other.startAttack);
  EXPECT_GT(distance(one.object().position(), other.object().position()), 1);
  // Taken before the kill, as the dead enemy may no longer refer to its place. The place itself
  // must still be beside the unit afterwards for the next one to use.
  const Ref<Object> taken = one.enmyPointTsSave;
  one.SetDamage(1e9f, 2, {});
  EXPECT_LT(distance(taken->position(), shield.object().position()), 4) << "free again";
}

}  // namespace
}  // namespace game
