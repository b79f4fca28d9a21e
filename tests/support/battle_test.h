// The ground of tests that fight a battle.
#pragma once

#include <string>

#include "battle/enemies/enemy_ai.h"
#include "battle/enemies/enemy_open.h"
#include "battle/enemies/routes.h"
#include "battle/field/game_manager.h"
#include "battle/field/home.h"
#include "battle/field/level_start.h"
#include "battle/field/map_cube.h"
#include "battle/field/new_game_manager.h"
#include "battle/hud/tank_status.h"
#include "battle/hud/ui_dialogue.h"
#include "rules/levels.h"
#include "support/player.h"

namespace game {

/// Those of an earlier test's world.
inline void forgetTemplates() {
  for (auto* pool : {&GameManager::dic_effectPool, &GameManager::dic_bulletPool, &GameManager::dic_enemyPool})
    pool->clear();
}

/// The player of PlayerTest in a story level:
///
///   begin("1|1");
///   place("13|1", "Px=0");
///   world.run(60);
///   EXPECT_EQ(GameManager::_victoryID, 1);
class BattleTest : public PlayerTest {
 protected:
  BattleTest() {
    forgetTemplates();
    SaveManager::b_autoAlterChoice = false;  // of earlier tests
  }

  /// What outlives a battle isn't left to other tests.
  ~BattleTest() override { GameManager::_victoryID = 0; }

  void begin(const std::string& level);
  /// The chosen level on any map, without its story and tutorial unless a test wants them.
  void enter(int scene) {
    BundleManager::me->GoBattle(scene);
    const auto load = BundleManager::operation;
    while (!load->done) world.frame();
    world.frame();
    if (!isTold) {
      if (NewGameManager::me) NewGameManager::me->object().destroy();
      world.frame();
      UI_Dialogue::me->StopAction();
    }
    world.run(0.1);
  }
  Account& account() { return keptAccount(); }
  bool isTold = false;
  bool isOnOwnMap = false;  ///< else levels after the tutorial are fought on the map that the tests know
  MapCube& cell(const std::string& name) { return *world.find(name)->get<MapCube>(); }
  TankAI& place(const std::string& hero, const std::string& cellName);
  /// Sends one at once, whatever the waves do.
  void send(int enemyLine, EnemyInput input = {}) {
    EnemyOpen::me->GetWayPointSet(enemyLine, std::move(input), 0);
  }
  std::vector<Ref<EnemyAI>> enemies() {
    std::vector<Ref<EnemyAI>> all;
    for (const auto& root : world.roots()) {
      if (const Ref<EnemyAI> enemy = root->get<EnemyAI>(); enemy && enemy->onField) all.push_back(enemy);
    }
    return all;
  }
};

}  // namespace game
