// Who is near, far, in line or in front; attributes for the whole team; the camera.
#include <glm/gtc/epsilon.hpp>

#include "battle/around.h"
#include "battle/enemies/road.h"
#include "battle/field/camera_zoom_control.h"
#include "battle/units/tank_ai.h"
#include "engine/ui/input.h"
#include "support/battle_test.h"

namespace game {
namespace {

class QueriesTest : public BattleTest {
 protected:
  QueriesTest() { begin("1|5"); }
  // Callers keep a plain reference after the returned Ref is gone, which works because the world
  // holds the object.
  Ref<Object> at(const Vec3& place) {
    const Ref<Object> made = world.create("here");
    made->setPosition(place);
    return made;
  }
};

TEST_F(QueriesTest, FindUnitsByDistance) {
  TankAI& first = place("13|1", "Px=0");
  TankAI& second = place("0|1", "Px=1");
  const std::vector<Ref<TankAI>> units{first, second};
  // One unit beside the second hero, so that one is nearest and the first is farthest.
  const Object& beside = *at(second.object().position() + Vec3(1, 0, 0));
  EXPECT_EQ(BattleQueries::GetNearDisTarget(units, beside), Ref<TankAI>(second));
  EXPECT_EQ(BattleQueries::GetLongDisTarget(units, beside), Ref<TankAI>(first));
  const Object& farAway = *at({200, 0, 0});
  // With nobody in range the answer is the first of the list, not an empty Ref; that comes from an
  // empty list.
  EXPECT_EQ(BattleQueries::GetNearDisTarget(units, farAway), Ref<TankAI>(first)) << "nobody is near";
  EXPECT_FALSE(BattleQueries::GetNearDisTarget({}, beside));
  EXPECT_EQ(unitsAround(beside.position(), 3).size(), 1u);
  EXPECT_TRUE(enemiesAround(beside.position(), 3).empty());
}

TEST_F(QueriesTest, RoutesAreJoinedWhereEnemiesComeLast) {
  // The point (10, 0, 10) lies exactly 10 away from all three legs. The tie goes to the last leg,
  // so its foot (20, 0, 10) is inserted at index 3, before the final point.
  Route route{{0, 0, 0}, {0, 0, 20}, {20, 0, 20}, {20, 0, 0}};
  EXPECT_EQ(joinRoute(route, {10, 0, 10}), 3);
  EXPECT_EQ(route[3], Vec3(20, 0, 10));
}

TEST_F(QueriesTest, KnowDirections) {
  const Object& me = *at({0, 0, 0});  // looks along z
  // Less than the number passed is within reach: with 10, a distance of 8 still counts and 8.2
  // doesn't.
  EXPECT_TRUE(isInReach(me.position(), {8, 0, 0}, 10));
  EXPECT_FALSE(isInReach(me.position(), {8.2f, 0, 0}, 10));
  // A sector of 120 degrees spans 60 to each side. (5, 0, 5) lies at 45 degrees and about 7 away,
  // (9, 0, 2) at about 77 degrees, and (0, 0, 11) straight ahead but beyond 10.
  EXPECT_TRUE(BattleQueries::SectorAttack(*at({5, 0, 5}), me, 120, 10));
  EXPECT_FALSE(BattleQueries::SectorAttack(*at({9, 0, 2}), me, 120, 10)) << "beside it";
  EXPECT_FALSE(BattleQueries::SectorAttack(*at({0, 0, 11}), me, 120, 10)) << "too far";

  const Ref<Object> turned = at({3, 0, 4});
  // Turned by 180 degrees it looks against z, so two units behind z = 4 is z = 6. The rotation
  // isn't exact in floats, hence the tolerance.
  turned->setLocalAngles({0, 180, 0});
  const Vec3 behind = BattleQueries::GetBehindV3(*turned, {}, 2);
  EXPECT_TRUE(glm::all(glm::epsilonEqual(behind, Vec3(3, 0, 6), 0.01f)));
}

TEST_F(QueriesTest, AttributesRiseForThoseWhoStandThere) {
  addHero("11|1");
  // The battle begun in the constructor had a team without this hero, so it begins again after
  // addHero.
  begin("1|5");
  TankAI& onGround = place("11|1", "x=2");
  TankAI& raised = place("13|1", "Px=0");
  const float crit = raised._upCritP;
  GameManager::gameManager->SetAllTankToAtt(3, 0.05f, true, Place::Ground);
  EXPECT_FLOAT_EQ(onGround._upCritP, 0.05f);
  EXPECT_FLOAT_EQ(raised._upCritP, crit);
}

TEST_F(QueriesTest, TheCameraComesCloserAndFollowsSwipes) {
  world.run(2);
  CameraZoomControl& camera = *Camera::main()->object().get<CameraZoomControl>();
  const Vec3 overview = camera.object().position();
  // One whole swipe: press, move, release. The second that follows lets the camera come to rest
  // before its position is compared exactly.
  const auto swipe = [&](Vec2 way) {
    const Vec2 from{1000, 600};
    world.input().movePointer(from);
    world.input().pressButton(0, true);
    world.run(0.1);
    world.input().movePointer(from + way);
    world.input().pressButton(0, false);
    world.run(1);
  };
  // From the overview a swipe moves nothing. It also leaves the pointer at (1200, 600), right of
  // the middle, which is where the wheel then zooms in.
  swipe({200, 0});
  EXPECT_EQ(camera.object().position(), overview);

  world.input().turnWheel(1);
  world.run(1);
  const Vec3 close = camera.object().position();
  EXPECT_LT(close.y, overview.y);
  EXPECT_GT(close.x, overview.x) << "towards the pointer";
  swipe({70, 0});
  EXPECT_EQ(camera.object().position(), close) << "too short";
  // Three long swipes ask for more than the map allows, so the camera ends at its limit, 8 beyond
  // the overview in x.
  for (int i = 0; i < 3; ++i) swipe({-400, 0});
  EXPECT_FLOAT_EQ(camera.object().position().x, overview.x + 8) << "not beyond the map";
  world.input().turnWheel(-1);
  world.run(1);
  EXPECT_EQ(camera.object().position(), overview);
  // Back to where the pointer was at the first zoom. The same place must give the same close view,
  // without a trace of the swipes in between.
  world.input().movePointer({1200, 600});
  world.input().turnWheel(1);
  world.run(1);
  EXPECT_EQ(camera.object().position(), close) << "wherever it was led before";
}

TEST_F(QueriesTest, TwoFingersLeadTheCameraCloserAndBack) {
  world.run(2);
  const CameraZoomControl& camera = *Camera::main()->object().get<CameraZoomControl>();
  // Two fingers start 100 apart and the second moves to the given point: 1200 makes them 300
  // apart, 950 makes them 50. The frame in between lets the first distance be seen before it
  // changes.
  const auto pinch = [&](Vec2 to) {
    world.input().touch(1, Input::Phase::Began, {900, 500});
    world.input().touch(2, Input::Phase::Began, {1000, 500});
    world.frame();
    world.input().touch(2, Input::Phase::Moved, to);
    world.frame();
    for (const int id : {1, 2}) world.input().touch(id, Input::Phase::Ended, to);
    world.run(1);
  };
  for (int i = 0; i < 2; ++i) {
    pinch({1200, 500});
    EXPECT_TRUE(camera.zoomOver) << "each time that they spread";
  }
  pinch({950, 500});
  EXPECT_FALSE(camera.zoomOver);
}

}  // namespace
}  // namespace game
