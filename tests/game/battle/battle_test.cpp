/*
 * Plays battles without the pointer and checks the rules beneath: who wins, how enemies are
 * strengthened, and what units and cells keep or lose. A test begins a level, places units or
 * sends enemies itself, lets time run and then reads the fields of the battle. Heroes beyond the
 * usual ones are added before begin.
 */
#include "support/battle_test.h"

#include "battle/units/tank_ai.h"
#include "engine/base/random.h"

namespace game {
namespace {

constexpr int kMite = 0, kMurkling = 1;

TEST_F(BattleTest, IsLostWithoutUnits) {
  begin("1|0");
  world.run(300);
  EXPECT_TRUE(Home::hasFallen());
  EXPECT_LE(Home::_hp, 0);
  EXPECT_EQ(GameManager::_victoryID, 0);
  EXPECT_TRUE(SaveManager::gamePause);
}

TEST_F(BattleTest, IsWonWithASensibleLineUp) {
  addHero("13|2");
  begin("1|0");
  place("13|1", "Px=0");
  place("13|2", "Px=1");
  place("9|1", "Px=4");
  world.run(300);
  EXPECT_EQ(GameManager::_victoryID, 1);
  EXPECT_GT(Home::_hp, 0);
  EXPECT_GT(GameManager::gameManager->_allGoldSave, 0);
}

TEST_F(BattleTest, EnemiesGrowWithLevelAndWave) {
  begin("1|0");
  const EnemyDataClass& row = (*save.dataEnemyM)[kMurkling];
  send(kMurkling, {._level = 5, ._hpUp_frmWave = 0.5f, ._cutDamage = 0.75f});
  const EnemyAI& enemy = *enemies().at(0);
  // With these numbers the hit points are 2.1 times those of the row. The damage is 1.15 * 0.25 =
  // 0.2875 times the row's, as a cut of 0.75 leaves a quarter.
  EXPECT_FLOAT_EQ(enemy._hp, row._hp * (1 + 1.2f * 0.5f + 0.5f));
  EXPECT_FLOAT_EQ(enemy._damageWL, row._damageWL * (1 + 0.3f * 0.5f) * 0.25f);
}

TEST_F(BattleTest, AnEnemyFromThePoolKeepsNothingOfItsLastLife) {
  begin("1|0");
  send(kMurkling, {._level = 5, ._cutDamage = 0.75f, ._waveGold = 9});
  const Ref<EnemyAI> enemy = enemies().at(0);
  enemy->silent = true;
  enemy->_downDefenWL = 0.5f;
  const int gold = GameManager::gameManager->_gold;
  enemy->SetDamage(10'000, 1, {});
  EXPECT_EQ(GameManager::gameManager->_gold, gold + 9 + (*save.dataEnemyM)[kMurkling]._giveGold);
  // Gives the fallen enemy time to return to the pool. The next send must take this very object,
  // or the checks below would look at one that isn't in play.
  world.run(10);

  send(kMurkling);
  ASSERT_TRUE(enemy->onField) << "another copy was taken";
  EXPECT_FLOAT_EQ(enemy->_damageWL, (*save.dataEnemyM)[kMurkling]._damageWL);
  EXPECT_EQ(enemy->_waveGold, 0);
  EXPECT_FALSE(enemy->silent);
  EXPECT_EQ(enemy->_downDefenWL, 0);
}

TEST_F(BattleTest, GroundUnitsHoldAsManyEnemiesAsTheyCan) {
  addHero("11|1");
  begin("1|0");
  TankAI& shield = place("11|1", "x=2");
  // Keeps the mites alive, so that they can gather until the unit's limit is reached.
  shield._damageWL = 1;
  shield.buff_antiHalo = false;  // doesn't strike back
  for (int i = 0; i < 6; ++i) send(kMite);
  world.run(12);
  EXPECT_EQ(shield.AttackMeCount(), shield._attackMeCount);
  EXPECT_LT(shield._hp, shield._allhp);
}

TEST_F(BattleTest, AWithdrawnUnitLeavesItsCellFree) {
  begin("1|0");
  TankAI& unit = place("13|1", "Px=0");
  const int population = GameManager::gameManager->_popNow;
  EXPECT_GT(population, 0);
  const int index = cell("Px=0").object().siblingIndex();
  cell("Px=0").DestroyTank();
  EXPECT_TRUE(unit.b_iAmBackTank);
  EXPECT_EQ(GameManager::gameManager->_popNow, 0);
  EXPECT_FALSE(cell("Px=0").tankAI);
  EXPECT_EQ(cell("Px=0").object().siblingIndex(), index);
}

TEST_F(BattleTest, TheSameSeedGivesTheSameBattle) {
  const auto hitPoints = [this] {
    world.clock.setTimeScale(1);  // as in the lobby
    begin("1|4");
    // Seeded after begin, so that numbers drawn while setting up don't matter.
    world.random().setSeed(7);
    place("13|1", "Px=4");
    place("9|1", "Px=1");
    world.run(70);
    std::vector<float> all{Home::_hp};
    for (const auto& cell : GameManager::gameManager->mapCubeList) all.push_back(cell->tankAI->_hp);
    for (const auto& enemy : enemies()) all.push_back(enemy->_hp);
    return all;
  };
  const std::vector<float> first = hitPoints();
  // Home and two units make three values, so a fourth means that enemies are compared too.
  EXPECT_GT(first.size(), 3u);
  EXPECT_EQ(hitPoints(), first);
}

}  // namespace
}  // namespace game
