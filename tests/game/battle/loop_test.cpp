// The endless loop, layer after layer.
#include "backend/ask.h"
#include "backend/calls/load.h"
#include "battle/field/supply_home.h"
#include "data/battle_layout.h"
#include "engine/io/stores.h"
#include "rules/enemy_scaling.h"
#include "rules/item_rows.h"
#include "rules/level_rewards.h"
#include "rules/levels.h"
#include "rules/loop_layers.h"
#include "support/battle_test.h"

namespace game {
namespace {

// Fixture with a service that keeps the account, so that tests can compare what the battle shows
// with what was really booked there.
class LoopTest : public BattleTest {
 protected:
  LoopTest() {
    // Fetches the items and gives the answer 0.1 seconds to arrive before a test changes them.
    tell(calls::GetUserItems{}, save);
    world.run(0.1);
  }
  ~LoopTest() override { save.ModeSet(0); }

  // Sets up both sides of a battle: the save with mode, layer and level, and the service with an
  // open battle of the same number and all earlier layers as won. Layer 2 is level "1|40002".
  void beginLoop(int layer) {
    save.ModeSet(kEndlessLoop);
    save._xunhuanNextLayer = layer;
    const std::string level = "1|" + std::to_string(kLoop.first + layer);
    chooseLevel(loopLevel(*save.dataLevelXunHuanM, layer), level, LevelMode::XunHuan, layer);
    world.stores().saveFile.set("info_xunhuan_over", 1);
    BattleLog& battles = service().battleLog;
    battles.open[++battles.last] = level;
    backend.battleID = battles.last;
    for (int won = 0; won < layer; ++won) service().levelStars["1|" + std::to_string(kLoop.first + won)] = 0;
    enter(24);
    world.clock.setTimeScale(1);
  }
  Account& service() { return keptAccount(); }
  /// Goes through the waves of a layer as fast as they let it.
  void playLayer() {
    const std::string level = save._getLevelID;
    // Ends when the next layer has begun, when the battle is decided, or after 600 seconds, so a
    // loop that gets stuck fails the test instead of hanging it.
    for (int second = 0; second < 600 && save._getLevelID == level && GameManager::_victoryID == 0;
         ++second) {
      for (const Ref<EnemyAI>& enemy : enemies()) enemy->SetDamage(1e9f, 2, {});
      world.run(1);
    }
  }
};

TEST_F(LoopTest, EachFurtherLayerIsPaidAndRewarded) {
  beginLoop(2);
  // Each layer costs 4. The layer in which the battle begins takes nothing here; layer 3 brings
  // the 8 down to 4 and layer 4 to 0, so layer 5 can't be paid and the battle ends as won.
  service().items[kStamina] = save.dic_HaveItems[kStamina] = 8;  // two layers
  SupplyHome::me->SetDamage(50, false);
  const int gold = service().items[kGold];
  playLayer();
  EXPECT_EQ(save._getLevelID, "1|40003");
  EXPECT_EQ(save._xunhuanNextLayer, 3);
  // Ten waves to a layer: with layers 0, 1 and 2 behind it, the count is 30.
  EXPECT_EQ(save._waveXunHuan, 30);
  EXPECT_EQ(SupplyHome::me->_hp, 70);
  EXPECT_GT(service().items[kGold], gold);
  EXPECT_EQ(service().items[kStamina], 8) << "it is paid with its fifth wave";
  playLayer();
  EXPECT_EQ(service().items[kStamina], 4);
  EXPECT_EQ(save._getLevelID, "1|40004");
  playLayer();
  EXPECT_EQ(service().items[kStamina], 0);
  EXPECT_EQ(GameManager::_victoryID, 1) << "there is nothing left to pay the next one";
  EXPECT_TRUE(service().levelStars.contains("1|40004"));
  EXPECT_FALSE(service().levelStars.contains("1|40005"));
}

TEST_F(LoopTest, WhoStaysInALayerKeepsItsWaves) {
  // With this switch a finished layer starts over instead of leading to the next one.
  save.b_xhReBattle = true;
  beginLoop(1);
  for (int second = 0; second < 600 && !service().levelStars.contains("1|40001"); ++second) {
    for (const Ref<EnemyAI>& enemy : enemies()) enemy->SetDamage(1e9f, 2, {});
    world.run(1);
  }
  world.run(20);
  // Layer 1 starts at 10 for the one layer before it. The repetition goes back to that, while the
  // best result keeps the 20 reached at its end.
  EXPECT_EQ(save._waveXunHuan, 10) << "it counts anew";
  EXPECT_EQ(service().bestResults["loop"], 20);
}

TEST_F(LoopTest, WavesCountWhereTheBattleBeganInAWonLayer) {
  // Marks the first layer as already won, so that the waves counted in it are those of a repeated
  // visit.
  save.dic_levelOpen["1|40000"] = 0;
  beginLoop(0);
  world.run(20);
  ASSERT_GT(save._waveXunHuan, 0);
  // Leaves in the middle of the layer. The waves reached so far have to be booked although the
  // layer isn't finished.
  GameManager::gameManager->CheckXHToOver();
  world.run(1);
  EXPECT_EQ(service().bestResults["loop"], save._waveXunHuan);
}

TEST_F(LoopTest, WhoPassesTheSupplyBaseTakesAPoint) {
  beginLoop(0);
  send(0);
  EnemyAI& enemy = *enemies().at(0);
  enemy._speed = 30;
  SupplyHome& supplies = *SupplyHome::me;
  world.run(5);
  // Passing costs the supplies one point but doesn't use up the enemy, which stays on the field.
  EXPECT_EQ(supplies._hp, supplies._allhp - 1);
  EXPECT_TRUE(enemy.onField);
  supplies._hp = 1;
  world.run(10);
  EXPECT_TRUE(Home::hasFallen());
}

TEST_F(LoopTest, HigherLayersAreHardlyEverWeaker) {
  // Adds up the health of a whole layer: every group's scaled health times its count. Of a group's
  // enemies the first in the list stands for all.
  const auto health = [this](int layer) {
    const auto waves = Lookups::GetLevelWaveData(loopLevel(*save.dataLevelXunHuanM, layer).waveData);
    float all = 0;
    for (const WaveDataClass& wave : waves->Table.Rows) {
      for (const WaveChildDataClass& group : wave.waveChildData->Table.Rows) {
        EnemyInput input = enemyInput(group, 1);
        input._level = loopEnemyLevel(layer);
        const int enemy = KeyLists::StringToIntList(group._enemyLines).at(0);
        all += scaledEnemy((*save.dataEnemyM)[enemy], input, {}).hp * float(group._count);
      }
    }
    return all;
  };
  for (int layer = 1; layer < 30; ++layer)
    EXPECT_GT(health(layer), 0.98f * health(layer - 1)) << "layer " << layer;
}

TEST_F(LoopTest, RowsComeAgainButNeitherPriceNorPayFalls) {
  const LevelDataClassObject& table = *save.dataLevelXunHuanM;
  EXPECT_EQ(loopLevel(table, 0).waveData, table[0].waveData);
  EXPECT_EQ(loopLevel(table, 29).waveData, table[29].waveData);
  // After row 29 the table starts again at row 1, not 0, and so repeats every 29 layers: 30 is row
  // 1, 35 is row 6, and 59 is row 1 again. The price stays that of row 29.
  EXPECT_EQ(loopLevel(table, 35).waveData, table[6].waveData);
  EXPECT_EQ(loopLevel(table, 35)._ticketNeed, table[29]._ticketNeed);
  EXPECT_EQ(loopLevel(table, 59).waveData, table[1].waveData);
  const auto gold = [&](int layer) {
    return levelRewards(loopLevel(table, layer), {.mode = LevelMode::XunHuan, .layer = layer}).at(0).count;
  };
  // Runs past both returns to row 1, at layers 30 and 59, where pay taken from the row alone could
  // fall.
  for (int layer = 1; layer < 70; ++layer) EXPECT_GT(gold(layer), gold(layer - 1)) << layer;
}

}  // namespace
}  // namespace game
