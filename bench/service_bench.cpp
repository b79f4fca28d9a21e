// Calls of the game service, for a player who has collected for a long time.
#include <benchmark/benchmark.h>

#include <nlohmann/json.hpp>

#include "engine/base/log.h"
#include "engine/io/stores.h"
#include "service/belongings.h"
#include "service/game_service.h"
#include "service/new_players.h"

namespace game {
namespace {

/// Not in a temporary file, which would be faster than a player's.
void callService(benchmark::State& state, const char* function, const Json& arguments) {
  log::setPrinted(false);
  const World world({.bundleFolders = {"assets/bundles"}});
  GameService service(eng::world().stores().folder() + "service.db");
  Account account = sampleAccount();
  for (int i = 0; i < 300; ++i) account.weapons["17|4|" + std::to_string(100 + i)] = newWeapon(17, 4);
  service.signIn(service.addPlayer(account));
  for (auto _ : state) {
    service.call(function, arguments);
    service.takeChanges();
  }
}
BENCHMARK_CAPTURE(callService, thatChangesLittle, "SaveTaskMain", Json{{"rc_taskID", "['week|1']"}})
    ->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(callService, thatTellsEverything, "GetUserItems", Json::object())
    ->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace game
