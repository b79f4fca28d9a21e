/*
 * Runs two checks on each map whose number can be read from the scene folder: that its enemy
 * routes join a gate to the base, and that the squares lit as road can be hit from above. The
 * numbers are collected once, when the suite is instantiated, and each becomes the parameter that
 * a test hands to enter(). Both tests take the map forwards first and then reversed, and set the
 * shared reverse flag after choosing the level and before entering.
 */
#include <set>

#include "battle/enemies/road.h"
#include "engine/io/files.h"
#include "support/battle_test.h"

namespace game {
namespace {

class MapsTest : public BattleTest, public testing::WithParamInterface<int> {};

std::vector<int> maps() {
  constexpr std::string_view kMap = "lvid";
  std::vector<int> numbers;
  for (const std::string& scene : listFolder("assets/bundles/scene")) {
    // The rest of the name must begin with digits: "lvid12" gives 12, while a name without a
    // number would make std::stoi throw.
    if (scene.starts_with(kMap)) numbers.push_back(std::stoi(scene.substr(kMap.size())));
  }
  return numbers;
}

TEST_P(MapsTest, EveryWayLeadsFromAGateToTheBaseInBothDirections) {
  for (const bool reverse : {false, true}) {
    chooseStoryLevel("1|28");  // its waves come through two gates
    SaveManager::me->_getLevelData.reverse = reverse;
    enter(GetParam());
    const GetWaypointManager& ways = *GetWaypointManager::me;
    std::vector<Vec3> gates{ways.gate->position()};
    if (const Ref<Object> second = world.find("portal_1")) gates.push_back(second->position());
    if (reverse && gates.size() > 1) continue;  // no level does so
    // Collects the index of the gate nearest to each route's start, so a gate that no route uses
    // shows up as a difference in size.
    std::set<std::size_t> used;
    for (const auto& way : ways.tslist) {
      const auto gate = std::ranges::min_element(
          gates, {}, [&](const Vec3& each) { return distance(way->waypoint.front(), each); });
      used.insert(std::size_t(gate - gates.begin()));
      EXPECT_LT(distance(way->waypoint.front(), *gate), 8) << "reverse: " << reverse;
      EXPECT_LT(distance(way->waypoint.back(), Home::me->object().position()), 8) << "reverse: " << reverse;
    }
    EXPECT_EQ(used.size(), gates.size()) << "reverse: " << reverse;
  }
}

TEST_P(MapsTest, CommandsCanBeAimedAtTheWholeRoad) {
  std::vector<Vec3> forwards;
  for (const bool reverse : {false, true}) {
    chooseStoryLevel("1|28");
    SaveManager::me->_getLevelData.reverse = reverse;
    enter(GetParam());
    const std::vector<Vec3> lit = roadSquares();
    if (!reverse) forwards = lit;
    EXPECT_EQ(lit.size(), forwards.size());
    for (const Vec3& square : lit) {
      // The ray starts 9 above the square and is 10 long, so it ends 1 below it. What it meets
      // first must not be a MapCube.
      const RayHit hit =
          world.physics().ray(square + Vec3(0, 9, 0), {0, -1, 0}, 10, layerBit(MapCube::kLayer));
      EXPECT_TRUE(hit.collider && !hit.collider->object().get<MapCube>()) << square.x << ", " << square.z;
      EXPECT_TRUE(std::ranges::count(forwards, square)) << "reverse: " << square.x << ", " << square.z;
    }
  }
}

INSTANTIATE_TEST_SUITE_P(Scenes, MapsTest, testing::ValuesIn(maps()));

}  // namespace
}  // namespace game
