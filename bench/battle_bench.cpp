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
  const SaveManager& save = *SaveManager::me;
  for (const auto& root : world().roots()) {
    for (const Ref<MapCube>& cell : root->allBelow<MapCube>(false)) {
      const std::string& hero = save.inTeamList.at(std::size_t(count) % save.inTeamList.size());
      const int line = save.dic_ChKey_TankLine.at(hero);
      if (count == 0 || cell->tankAI || !cell->CanPlace(line)) continue;
      cell->iAmEbase = true;  // such cells take any hero, as often as one likes
      cell->BuildTank((*save.dataTankM)[line], false, line, {}, hero);
      cell->tankAI->_allhp = kForEver;
      --count;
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
