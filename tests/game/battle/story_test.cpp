// The story's levels: each comes to its end, and is lost without anybody.
#include "app/battle_player.h"
#include "support/battle_test.h"

namespace game {
namespace {

class StoryTest : public BattleTest, public testing::WithParamInterface<int> {
 protected:
  // Fights one level from start to end. The team is emptied first, so an empty `team` leaves
  // nobody to place, and the heroes and their level 50 are in the save before the battle begins.
  void fight(const std::string& level, const std::vector<std::string>& team, float health) {
    save.inTeamList.clear();
    for (const std::string& hero : team) {
      addHero(hero);
      save.dic_ChKey_Level[hero] = 50;
    }
    isOnOwnMap = true;
    begin(level);
    // Only now, because it replaces what the home has once the level has begun.
    Home::_hp = health;
    ScriptPlayer hands;
    BattlePlayer(hands, Manner::Clever).playToTheEnd();
  }
};

TEST_P(StoryTest, ComesToItsEnd) {
  const double before = world.clock.realTime();
  const std::string level = "1|" + std::to_string(GetParam());
  fight(level, {"16|4", "26|4", "13|4", "10|4", "9|4", "25|4", "0|4", "12|4"}, 1e6f);
  EXPECT_EQ(GameManager::_victoryID, 1);
  EXPECT_LE(world.clock.realTime() - before, 7 * 60) << "seconds";
}

// The end is left out: this runs "1|0" to "1|39".
INSTANTIATE_TEST_SUITE_P(Levels, StoryTest, testing::Range(0, 40));

TEST_F(StoryTest, IsLostWithoutUnits) {
  for (const char* level : {"1|0", "1|15", "2|8", "3|30"}) {
    fight(level, {}, 10);
    EXPECT_NE(GameManager::_victoryID, 1) << level;
  }
}

}  // namespace
}  // namespace game
