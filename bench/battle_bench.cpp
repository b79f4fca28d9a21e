// How fast a crowded battle runs.
#include <benchmark/benchmark.h>

#include <cstdlib>
#include <ctime>

#include "app/sample_battle.h"
#include "battle/enemies/enemy_ai.h"
#include "battle/enemies/enemy_open.h"
#include "battle/enemies/routes.h"
#include "battle/field/game_manager.h"
#include "battle/field/home.h"
#include "battle/field/map_cube.h"
#include "battle/units/tank_ai.h"
#include "data/save_manager.h"
#include "each_quality.h"
#include "engine/base/log.h"
#include "engine/view/gl.h"
#include "engine/view/view.h"

namespace game {
namespace {

constexpr float kForEver = 1e7f;  ///< hit points; each lost one still counts in a float

void placeUnits(std::size_t count) {
  GameManager& battle = *GameManager::gameManager;
  for (int i = 0; battle.mapCubeList.size() < count; ++i) {
    const Ref<Object> raised = world().find("Px=" + std::to_string(i));
    constexpr int kShooter = 13, kShield = 11;  ///< rows of the unit table
    const Ref<Object> cell = raised ? raised : world().find("x=" + std::to_string(i));
    battle.CreatOneTank(raised ? kShooter : kShield, cell->get<MapCube>(), 10, 10, 1);
  }
  for (const Ref<MapCube>& cell : battle.mapCubeList) cell->tankAI->_hp = cell->tankAI->_allhp = kForEver;
}

/// Up and down the first way without end, beginning at one of its points.
void sendAlongTheWay(int enemyLine, std::size_t point) {
  const Route& way = GetWaypointManager::me->GetOne(0);
  EnemyInput input{._hpUp_frmWave = kForEver, ._index = int(point)};
  for (int i = 0; i < 1000; ++i) {
    input.waypoints.insert(input.waypoints.end(), way.begin(), way.end());
    input.waypoints.insert(input.waypoints.end(), way.rbegin(), way.rend());
  }
  EnemyAI& enemy = *EnemyOpen::me->GetWayPointSet(enemyLine, input, way[point]);
  if (enemy._triggerTypeID == EnemySkill::Split) enemy.haveTriggerSkill = false;  // their number stays
  constexpr int kMends = 2;                                                       // row of the skill table
  std::ranges::replace(enemy.skills, kMends, 0);                                  // so do their wounds
}

/// Hit points that the enemies have lost.
double damageDone() {
  double lost = 0;
  for (const auto& root : world().roots()) {
    if (const Ref<EnemyAI> enemy = root->get<EnemyAI>(); enemy && enemy->onField)
      lost += double(enemy->_allhp - enemy->_hp);
  }
  return lost;
}

/// 12 units and so many enemies, none of whom dies or arrives.
struct CrowdedBattle {
  explicit CrowdedBattle(int enemies) {
    log::setPrinted(false);
    for (auto* const old :
         {&GameManager::dic_effectPool, &GameManager::dic_bulletPool, &GameManager::dic_enemyPool}) {
      old->clear();  // those of the last run's world
    }
    enterSampleBattle(player, "1|9 LvID3");
    player.play("wait 1");
    placeUnits(12);
    Home::_hp = kForEver;
    const std::size_t points = GetWaypointManager::me->GetOne(0).size();
    for (int i = 0; i < enemies; ++i) {
      sendAlongTheWay(i % 16, std::size_t(i) % points);
      world.run(0.1);
    }
    player.play("wait 10");  // reads the tips that hold a battle
  }

  World world{{.dataFolder = "", .bundleFolders = {"assets/bundles"}}};
  ScriptPlayer player;
};

/// Without a picture, on one core.
void crowdedBattle(benchmark::State& state) {
  CrowdedBattle battle(int(state.range(0)));
  const double before = damageDone();
  int frames = 0;
  for (auto _ : state) {
    battle.world.frame();
    if (++frames % 300 != 0) continue;
    state.PauseTiming();
    battle.player.play("wait 0.02");  // a tip or a story would hold the battle
    state.ResumeTiming();
  }
  state.counters["damage a second"] = (damageDone() - before) / (double(state.iterations()) / 60);
  const auto isFighting = [](const Ref<MapCube>& cell) { return !cell->tankAI->enemylist.empty(); };
  const auto& cells = GameManager::gameManager->mapCubeList;
  state.counters["units fighting"] = double(std::ranges::count_if(cells, isFighting));
  state.counters["enemies"] = EnemyOpen::_enemyLife;
  state.counters["times real time"] =
      benchmark::Counter(double(state.iterations()) / 60, benchmark::Counter::kIsRate);
}
BENCHMARK(crowdedBattle)->Arg(60)->Arg(200)->Unit(benchmark::kMicrosecond);

double mainThreadMilliseconds() {
  timespec time{};
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
}

/// In a window, at 30 pictures a second.
void crowdedBattleSeen(benchmark::State& state) {
  setenv("SDL_VIDEODRIVER", "offscreen", 0);
  CrowdedBattle battle(60);
  View view(battle.world, {.title = "benchmark", .quality = Quality(state.range(0))});
  view.draw();
  const double before = mainThreadMilliseconds();
  for (auto _ : state) {
    battle.world.run(1. / 30);
    view.draw();
    glFinish();
  }
  state.counters["main thread ms"] = (mainThreadMilliseconds() - before) / double(state.iterations());
}
BENCHMARK(crowdedBattleSeen)->Apply(inEachQuality);

}  // namespace
}  // namespace game
