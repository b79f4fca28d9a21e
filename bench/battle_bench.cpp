// How much faster than real time a battle runs without a display.
#include <benchmark/benchmark.h>

#include "app/sample_battle.h"
#include "battle/enemies/enemy_ai.h"
#include "battle/enemies/enemy_open.h"
#include "battle/field/game_manager.h"
#include "battle/field/map_cube.h"
#include "data/save_manager.h"
#include "engine/base/log.h"

namespace game {
namespace {

constexpr float kEndless = 1e9f;  ///< hit points
constexpr int kUnits = 12;

/// On the first cells that fit, in the order of the hero table.
void placeUnits() {
  const SaveManager& save = *SaveManager::me;
  int placed = 0;
  for (const auto& root : world().roots()) {
    for (const Ref<MapCube>& cell : root->allBelow<MapCube>(false)) {
      const std::string& hero = save.inTeamList.at(std::size_t(placed) % save.inTeamList.size());
      const int line = save.dic_ChKey_TankLine.at(hero);
      if (cell->tankAI || !cell->CanPlace(line) || placed == kUnits) continue;
      cell->iAmEbase = true;  // takes any number of units
      cell->BuildTank((*save.dataTankM)[line], false, line, {}, hero);
      cell->tankAI->_allhp = kEndless;
      ++placed;
    }
  }
}

/// `state` gives the number of enemies. All of them live on, near the units.
void battle(benchmark::State& state) {
  log::setPrinted(false);
  World world({.dataFolder = "", .bundleFolders = {"build/release/bundles", "assets/bundles"}});
  ScriptPlayer player;
  enterSampleBattle(player, "1|5");
  world.run(1);
  placeUnits();
  for (int i = 0; i < state.range(0); ++i) {
    EnemyOpen::me->sendEnemy(i % 4, {}, i);
    world.run(0.1);
  }
  for (const auto& root : world.roots()) {
    const Ref<EnemyAI> enemy = root->get<EnemyAI>();
    if (!enemy || !enemy->onField) continue;
    enemy->_hp = enemy->_allhp = kEndless;
    enemy->_speed = enemy->_saveSpeed = 0.05f;
  }
  for (auto _ : state) world.frame();
  state.counters["faster"] =
      benchmark::Counter(double(state.iterations()) * world.clock.frameLength, benchmark::Counter::kIsRate);
}
BENCHMARK(battle)->Arg(0)->Arg(60)->Arg(200)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace game
