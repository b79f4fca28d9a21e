// From the start of the game to the player's complete state.
#include <benchmark/benchmark.h>
#include <malloc.h>

#include "content/bundle_manager.h"
#include "data/save_manager.h"
#include "engine/base/log.h"

namespace game {
namespace {

std::size_t heldBytes() {
  const auto heap = mallinfo2();
  return heap.uordblks + heap.hblkhd;
}

/// With all tables and what is derived from them. Reports the memory that these hold.
void loadState(benchmark::State& state, const char* bundles) {
  log::setPrinted(false);
  for (auto _ : state) {
    World world({.dataFolder = "", .bundleFolders = {bundles}});
    BundleManager::b_getInUpdateDirectoryFilesOver = true;
    BundleManager::b_getlocalDataOver = false;
    world.create("BundleManager")->add<BundleManager>();
    const std::size_t before = heldBytes();
    const SaveManager& save = world.create("SaveManager")->add<SaveManager>();
    if (save.jobList.empty() || !save.dataTankM) return state.SkipWithError("no bundles there");
    state.counters["MB"] = double(heldBytes() - before) / 1e6;
  }
}
BENCHMARK_CAPTURE(loadState, packed, "build/release/bundles")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(loadState, sources, "assets/bundles")->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace game
