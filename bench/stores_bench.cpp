// Saving while the game runs, with as much in the file as a player collects.
#include <benchmark/benchmark.h>

#include "engine/io/stores.h"

namespace eng {
namespace {

void saveOneValue(benchmark::State& state) {
  Stores temporary;
  Store store(temporary.folder() + "store.json");
  for (int i = 0; i < 1000; ++i) store.set("key" + std::to_string(i), "a value of usual length");
  int value = 0;
  for (auto _ : state) store.set("key500", ++value);
}
BENCHMARK(saveOneValue)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace eng
