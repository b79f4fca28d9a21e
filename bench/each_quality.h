// How drawing is measured.
#pragma once

#include <benchmark/benchmark.h>

namespace eng {

/// Once for each quality of the picture. Without a graphics card all cores draw: the processor's time shows
/// the work, the real time what they can do.
inline void inEachQuality(benchmark::internal::Benchmark* drawing) {
  drawing->ArgName("quality")->DenseRange(0, 2)->MeasureProcessCPUTime()->UseRealTime()->Unit(
      benchmark::kMillisecond);
}

}  // namespace eng
