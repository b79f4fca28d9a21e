// The story's levels: long enough, won by those who come that far, and lost without anybody.
#include "battle/hud/tank_status.h"
#include "support/battle_test.h"
#include "support/good_cells.h"

namespace game {
namespace {

using Team = std::vector<std::string>;
/// What a new player begins with, and what one has who goes on.
const Team kBeginners{"26|1", "16|2", "0|1"};
const Team kVeterans{"26|2", "16|2", "13|1", "12|2", "9|1", "10|1", "0|1"};
constexpr int kLastOfBeginners = 4;

class StoryTest : public BattleTest, public testing::WithParamInterface<int> {
 protected:
  /// Whoever has room is placed before the first wave, and nothing is done from then on. Returns the minutes.
  double fight(int level, const Team& team, int heroLevel) {
    save.inTeamList.clear();
    for (const std::string& hero : team) {
      addHero(hero);
      save.dic_ChKey_Level[hero] = heroLevel;
    }
    if (level <= 5) save.dic_levelOpen.erase("1|5");
    begin("1|" + std::to_string(level));
    Team raised = goodCells(save._sceneID, false), ground = goodCells(save._sceneID, true);
    for (const Ref<TankStatus>& head : GameManager::gameManager->selectTankPanel->allBelow<TankStatus>()) {
      Team& cells = head->dataTank.place == Place::Ground ? ground : raised;
      if (cells.empty() || head->PopIsMax()) continue;
      place(head->chKey, cells.front());
      cells.erase(cells.begin());
    }
    const double before = world.clock.realTime();
    while (GameManager::_victoryID == 0 && !Home::hasFallen()) world.frame();
    return (world.clock.realTime() - before) / 60;
  }
};

TEST_P(StoryTest, IsWonInTwoToFourMinutes) {
  const bool begins = GetParam() <= kLastOfBeginners;
  const double minutes = fight(GetParam(), begins ? kBeginners : kVeterans, begins ? 1 : 10);
  EXPECT_EQ(GameManager::_victoryID, 1);
  EXPECT_GE(minutes, 2);
  EXPECT_LE(minutes, 4.2);
}

TEST_P(StoryTest, IsLostWithoutUnits) {
  fight(GetParam(), {}, 1);
  EXPECT_NE(GameManager::_victoryID, 1);
}

INSTANTIATE_TEST_SUITE_P(Levels, StoryTest, testing::Range(0, 10));

TEST_F(StoryTest, TheTenthLevelIsTooHardForBeginners) {
  fight(9, kBeginners, 1);
  EXPECT_NE(GameManager::_victoryID, 1);
}

}  // namespace
}  // namespace game
