// How fast a crowded battle runs without a picture.
#include <benchmark/benchmark.h>

#include "app/sample_battle.h"
#include "battle/enemies/enemy_ai.h"
#include "battle/enemies/enemy_open.h"
#include "battle/field/game_manager.h"
#include "battle/field/home.h"
#include "battle/field/map_cube.h"
#include "data/save_manager.h"
#include "engine/base/log.h"

namespace game {
namespace {

constexpr float kForEver = 1e9f;  ///< hit points

void placeUnits(int count) {
  const std::vector<std::string> heroes = SaveManager::me->inTeamList;
  const GameManager& battle = *GameManager::gameManager;
  std::size_t next = 0;
  for (const char* const kind : {"Px=", "x="}) {
    for (int i = 0; int(battle.mapCubeList.size()) < count; ++i) {
      const Ref<Object> cell = world().find(kind + std::to_string(i));
      if (!cell) break;
      MapCube& cube = *cell->get<MapCube>();
      for (std::size_t tried = 0; tried < heroes.size() && !cube.tankAI; ++tried) {
        const std::string& hero = heroes[next++ % heroes.size()];
        if (cube.CanPlace(SaveManager::me->dic_ChKey_TankLine.at(hero))) cube.BuildTank(hero);
      }
      cube.tankAI->_hp = cube.tankAI->_allhp = kForEver;
    }
  }
}

/// 12 units and so many enemies, none of whom dies or arrives.
void crowdedBattle(benchmark::State& state) {
  log::setPrinted(false);
  World world({.dataFolder = "", .bundleFolders = {"assets/bundles"}});
  ScriptPlayer player;
  enterSampleBattle(player, "1|9");
  world.run(1);
  placeUnits(12);
  Home::_hp = kForEver;
  for (int i = 0; i < state.range(0); ++i) {
    EnemyOpen::me->sendEnemy(i % 16, {._hpUp_frmWave = kForEver}, i % 2);
    world.run(0.2);
  }
  world.run(20);
  for (const auto& root : world.roots()) {
    if (const Ref<EnemyAI> enemy = root->get<EnemyAI>()) enemy->_speed = enemy->_saveSpeed = 0.1f;
  }
  for (auto _ : state) world.frame();
  state.counters["alive"] = EnemyOpen::_enemyLife;
  state.counters["times real time"] =
      benchmark::Counter(double(state.iterations()) / 60, benchmark::Counter::kIsRate);
}
BENCHMARK(crowdedBattle)->Arg(60)->Arg(200)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace game
