// What the player is told during a battle, and the way to call the next wave.
#include "battle/field/standstill.h"
#include "support/battle_test.h"

namespace game {
namespace {

TEST_F(BattleTest, ANewWarningTakesThePlaceOfTheLastOne) {
  begin("1|5");
  GameManager& battle = *GameManager::gameManager;
  // Game seconds are divided by the time scale before they go to world.run: at a scale of 2, one
  // second would be a run of 0.5.
  const double second = 1 / battle._saveTimeScale;
  battle.CallWarning("first", {}, 2, 0);
  world.run(1 * second);
  battle.CallWarning("second", {}, 2, 1);
  // The first warning would end at 2 seconds, the second at 1 + 2 = 3. This check falls at 2.8,
  // between the two ends, and the last one at 3.2, after both.
  world.run(1.8 * second);
  EXPECT_TRUE(battle.t_warning->active()) << "the first one's end hides nothing";
  EXPECT_EQ(battle.t_warning->getBelow<Label>()->text, "second");
  world.run(0.4 * second);
  EXPECT_FALSE(battle.t_warning->active());
}

TEST_F(BattleTest, TheSoonerAWaveIsCalledTheMoreItPays) {
  // Of the ten seconds that the button counts, calling at once pays 20, and calling with half a
  // second left still pays 2.
  for (const auto& [waited, paid] : {std::pair{0.0, 20}, std::pair{9.5, 2}}) {
    begin("1|5");
    GameManager& battle = *GameManager::gameManager;
    const int gold = battle._gold;
    battle.advanceButton->setActive(true);
    battle.start(battle.NextWaveButtonTimr(10));
    world.run(waited / battle._saveTimeScale);
    battle.ToNextWave();
    EXPECT_EQ(battle._gold, gold + paid);
    EXPECT_TRUE(EnemyOpen::me->b_canNextOpen);
    EXPECT_FALSE(battle.advanceButton->active());
  }
}

TEST_F(BattleTest, WhoReadsLosesNothingOfWhatAnEarlyWavePays) {
  begin("1|5");
  GameManager& battle = *GameManager::gameManager;
  battle.advanceButton->setActive(true);
  battle.start(battle.NextWaveButtonTimr(10));
  Standstill::battle.hold(battle.object());
  world.run(5);
  // Five of the ten seconds would fill a good part of the button, so a value this small shows that
  // the countdown stood still during the hold.
  EXPECT_LT(battle._nowNextfillAmount, 0.05f);
}

}  // namespace
}  // namespace game
