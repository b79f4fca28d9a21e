// Maps that act on the battle by themselves.
#include "battle/field/battle_canon.h"
#include "battle/field/ship_enemy_boom.h"
#include "battle/units/tank_ai.h"
#include "engine/ui/input.h"
#include "support/battle_test.h"

namespace game {
namespace {

constexpr int kMurkling = 1;

// Fixture for levels whose scenery takes part in the fight. The waves are stopped, so health
// changes only through the hazard and what a test places itself.
class HazardsTest : public BattleTest {
 protected:
  // The level is chosen first because that fills in the scene to enter. With a time scale of 1,
  // the seconds given to world.run are those of the game.
  void beginLevel(const std::string& level) {
    chooseStoryLevel(level);
    enter(save._sceneID);
    world.clock.setTimeScale(1);
    EnemyOpen::me->stopRoutines();  // nobody else comes
  }
  /// One that stays there.
  EnemyAI& put(const Vec3& at) {
    // The way leads 900 units off, but a speed of 0 keeps the enemy in place. Both current and
    // full health are set, since damage may be a share of the full value.
    EnemyAI& enemy = *EnemyOpen::me->GetWayPointSet(kMurkling, {.waypoints = {at + Vec3(900, 0, 0)}}, at);
    enemy._hp = enemy._allhp = 5000;
    enemy._speed = enemy._dodge = 0;
    return enemy;
  }
};

TEST_F(HazardsTest, ShellsFallWhereTheyWarned) {
  beginLevel("1|35");
  Ship_EnemyBoom& ship = *world.find("ship_0")->get<Ship_EnemyBoom>();
  // One shell for every two waves, rounded down: none in wave 1, one in waves 2 and 3, three in
  // wave 6.
  for (const auto& [wave, shells] : {std::pair{1, 0}, {2, 1}, {3, 1}, {4, 2}, {6, 3}}) {
    EnemyOpen::me->_waveNow = wave;
    EXPECT_EQ(Ship_EnemyBoom::BoomCount(), shells) << wave;
  }
  EnemyOpen::me->_waveNow = 2;
  const Ref<Object> point = ship.points.at(0);
  // With a single point left, the place of the shell is known beforehand.
  ship.points = {point};  // fewer than fall are enough
  const Vec3 there = point->position();
  EnemyAI &stays = put(there), &leaves = put(there + Vec3(2, 0, 0)), &comes = put(there + Vec3(30, 0, 0));
  TankAI& unit = place("13|1", "Px=0");
  unit._hp = unit._allhp = 1000;
  unit._dodge = unit._block = 0;
  static_cast<TankSkills&>(unit) = {};
  // A very long pause between attacks, so that the hero doesn't hurt the enemies whose health is
  // compared.
  unit._ratetime = 1000;
  unit.object().setPosition(there + Vec3(0, 3, 0));
  world.run(62.5);
  EXPECT_EQ(stays._hp, 5000);
  // The swap happens after the target is fixed and before the shell lands. Only where a fighter
  // stands at the impact counts: the one who left keeps 5000, and the one who came loses 800.
  leaves.object().setPosition(there + Vec3(20, 0, 0));
  comes.object().setPosition(there);
  world.run(8);
  EXPECT_FLOAT_EQ(stays._hp, 4200);
  EXPECT_FLOAT_EQ(comes._hp, 4200);
  EXPECT_FLOAT_EQ(leaves._hp, 5000);
  EXPECT_FLOAT_EQ(unit._hp, 350) << "on a platform";
}

TEST_F(HazardsTest, TheCannonHitsItsLaneOnceItIsLoaded) {
  beginLevel("1|14");
  const Ref<BattleCanon> cannon = world.find("gun")->get<BattleCanon>();
  EnemyAI &inside = put({-6, 0.3f, -4}), &dies = put({2, 0.3f, -4}), &outside = put({-6, 0.3f, 4});
  EXPECT_FALSE(cannon->btn_fire->clickable);
  cannon->Fire();
  EXPECT_EQ(inside._hp, 5000) << "not loaded yet";
  world.run(45.5);
  ASSERT_TRUE(cannon->b_isCoolTime);
  // Dies in the lane just before the shot, which has to cope with a target that is already gone.
  dies.SetDamage(1e6f, 2, {});
  const int level = save._teamLevel;
  cannon->btn_fire->press();
  // At team level 10 that is 300 + 200 + 15 % of 5000, or 1250, leaving 3750. The share stops
  // growing at 25 %, reached at level 20.
  EXPECT_FLOAT_EQ(inside._hp, 5000 - (300 + 20 * level + 5000 * std::min(0.05f + 0.01f * level, 0.25f)));
  EXPECT_EQ(outside._hp, 5000);
  EXPECT_FALSE(cannon->b_isCoolTime);

  // Loaded again but pointing elsewhere, the cannon must not hit the enemy that stood in its lane
  // before.
  cannon->object().setLocalAngles({0, 0, 0});  // away from the road
  world.run(45.5);
  const float before = inside._hp;
  cannon->Fire();
  EXPECT_EQ(inside._hp, before);
}

TEST_F(HazardsTest, AClickTurnsTheCannonByAStepSoThatItCanBeAimed) {
  beginLevel("1|14");
  const Object& gun = *world.find("gun");
  const Vec2 there = GameManager::gameManager->mainCamera->worldToScreen(gun.position() + Vec3(0, 1, 0));
  const Vec2 beside = there - Vec2(400, 0);
  const auto turnedBy = [&](Vec2 from, Vec2 to, double seconds) {
    const float before = gun.localAngles().y;
    world.input().movePointer(from);
    world.input().pressButton(0, true);
    world.run(0.02);
    world.input().movePointer(to);
    world.run(seconds);
    world.input().pressButton(0, false);
    world.run(0.1);
    // Adding 720 keeps the value positive across the full circle: from 358 to 2 is -356, plus 720
    // makes 364, and the remainder is 4.
    return std::round(std::fmod(gun.localAngles().y - before + 720, 360.f));
  };
  // A short press turns by one step of 4 degrees, a held one goes on turning. The press has to
  // begin and stay on the cannon; in the last two cases one end is 400 pixels away.
  EXPECT_EQ(turnedBy(there, there, 0.1), 4);
  EXPECT_GT(turnedBy(there, there, 0.6), 60);
  EXPECT_EQ(turnedBy(beside, there, 0.6), 0) << "something is dragged over it";
  EXPECT_EQ(turnedBy(there, beside, 0.6), 0) << "a swipe";
}

TEST_F(HazardsTest, SomeSceneryBelongsToItsLevels) {
  const auto isThere = [&](const char* name) { return bool(world.find(name)); };
  beginLevel("1|31");
  EXPECT_FALSE(isThere("cannon"));
  EXPECT_TRUE(isThere("silentGun"));
  beginLevel("3|14");
  EXPECT_TRUE(isThere("cannon") && isThere("highWater"));
  // The last name is that of a cell: levels decide about cells as well as about scenery.
  EXPECT_FALSE(isThere("silentGun") || isThere("x=10"));
}

}  // namespace
}  // namespace game
