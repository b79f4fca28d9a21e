/*
 * Measures two stages of reading tables: loading the table files of the data bundle through a
 * library, and parsing one large CSV text into records. The first reads from disk and depends on
 * the working folder. The second builds its text beforehand, so only the parse is timed.
 */
#include <benchmark/benchmark.h>

#include "engine/content/library.h"
#include "engine/content/record.h"
#include "engine/content/table_file.h"
#include "engine/scene/world.h"

namespace eng {
namespace {

/// The start-up load, from opening the bundles on.
void loadTablesOfTheGame(benchmark::State& state) {
  const World world;
  for (auto _ : state) {
    // Made anew in each pass, so that opening the bundle is part of the measured time.
    Library library({"assets/bundles"});
    const auto bundle = library.openByName("com/data");
    // The bundle path is relative: started from another folder, the benchmark ends with this error
    // instead of timing an empty load.
    if (!bundle) return state.SkipWithError("run this from the project's folder");
    const auto& data = static_cast<const BundleFile&>(*bundle);
    for (const std::string& file : data.filesIn("tables")) library.assetFor(data, AssetType::Table, file);
  }
}
BENCHMARK(loadTablesOfTheGame)->Unit(benchmark::kMillisecond);

struct Wide {
  std::string name;
  std::array<int, 10> counts{};
  std::array<float, 10> rates{};
};
// The header in readLargeTable spells the same names, count0 to rate9, so change both together.
RECORD(Wide) {
  FIELD(name);
  for (int i = 0; i < 10; ++i) FIELD_AS("count" + std::to_string(i), counts[i]);
  for (int i = 0; i < 10; ++i) FIELD_AS("rate" + std::to_string(i), rates[i]);
}

/// 10,000 rows of 21 columns: more than the finished game will have in all its tables.
void readLargeTable(benchmark::State& state) {
  std::string csv = "name";
  for (int i = 0; i < 10; ++i) csv += ",count" + std::to_string(i) + ",rate" + std::to_string(i);
  for (int row = 0; row < 10000; ++row) {
    csv += "\nrow_" + std::to_string(row);
    // Ten pairs after the name give 1 + 10 * 2 = 21 values, as many as the header has.
    for (int i = 0; i < 10; ++i) csv += ",1234,0.25";
  }
  TableReader reader("wide.csv", logProblem);
  for (auto _ : state) benchmark::DoNotOptimize(readTable(TypeInfo::get(typeid(Wide)), csv, reader));
}
BENCHMARK(readLargeTable)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace eng
