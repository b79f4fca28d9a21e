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

INSTANTIATE_TEST_SUITE_P(Scenes, MapsTest, testing::Values(1, 2, 3, 16, 17, 24));

}  // namespace
}  // namespace game
