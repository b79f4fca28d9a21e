#include "support/battle_test.h"

namespace game {
namespace {

/// Every map that a level names.
class MapsTest : public BattleTest, public testing::WithParamInterface<int> {};

TEST_P(MapsTest, EveryWayLeadsFromTheGateToTheBaseInBothDirections) {
  for (const bool reverse : {false, true}) {
    chooseStoryLevel("1|0");
    SaveManager::me->_getLevelData.reverse = reverse;
    enter(GetParam());
    const GetWaypointManager& ways = *GetWaypointManager::me;
    ASSERT_FALSE(ways.tslist.empty());
    for (const auto& way : ways.tslist) {
      EXPECT_LT(distance(way->waypoint.front(), ways.gate->position()), 8) << "reverse: " << reverse;
      EXPECT_LT(distance(way->waypoint.back(), Home::me->object().position()), 8) << "reverse: " << reverse;
    }
  }
}

TEST_F(MapsTest, ThoseWithTwoGatesLeadToTheBaseFromBoth) {
  for (const int scene : {4, 6, 14, 18}) {
    chooseStoryLevel("1|5");
    enter(scene);
    const GetWaypointManager& ways = *GetWaypointManager::me;
    ASSERT_EQ(ways.tslist.size(), 2u);
    for (const auto& way : ways.tslist) {
      EXPECT_LT(distance(way->waypoint.back(), Home::me->object().position()), 8) << scene;
    }
    EXPECT_GT(distance(ways.tslist[0]->waypoint.front(), ways.tslist[1]->waypoint.front()), 20) << scene;
  }
}

INSTANTIATE_TEST_SUITE_P(Scenes, MapsTest, testing::Values(1, 2, 3, 5, 7, 8, 9, 10, 11, 12, 13, 16, 17, 24));

}  // namespace
}  // namespace game
