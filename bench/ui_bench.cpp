/*
 * Times two costs of the user interface: a frame of a large canvas on which nothing changes, and
 * the layout of one paragraph with markup. The canvas is built and run for one frame before its
 * loop, so the first layout is not counted. The paragraph is laid out from the same text in each
 * pass.
 */
#include <benchmark/benchmark.h>

#include "engine/scene/object.h"
#include "engine/ui/input.h"
#include "engine/ui/ui.h"

namespace eng {
namespace {

/// 3,000 widgets of which nothing changes: 500 cells in 10 grids, each a button with two pictures and two
/// texts.
void unchangedCanvas(benchmark::State& state) {
  World world;
  const Ref<Object> canvas = world.create("Canvas");
  canvas->add<Canvas>();
  for (int panel = 0; panel < 10; ++panel) {
    const Ref<Object> grid = world.create("grid", canvas);
    grid->setRect({.size = {1900, 1000}});
    Flow& flow = grid->add<Flow>();
    flow.direction = Flow::Direction::Grid;
    flow.cell = {90, 90};
    for (int i = 0; i < 50; ++i) {
      const Ref<Object> cell = world.create("cell", grid);
      cell->add<Image>();
      cell->add<Button>();
      // One cell, three pictures and two texts are 6 objects, and 500 cells make the 3,000. The
      // pictures leave the pointer to the button beneath them.
      for (int picture = 0; picture < 3; ++picture)
        world.create("picture", cell)->add<Image>().takesPointer = false;
      for (int text = 0; text < 2; ++text) world.create("text", cell)->add<Label>().text = "12,500";
    }
  }
  world.input().movePointer(Canvas::kSize / 2.f);
  world.frame();
  for (auto _ : state) world.frame();
}
BENCHMARK(unchangedCanvas)->Unit(benchmark::kMicrosecond);

void layOutParagraph(benchmark::State& state) {
  // Mixes colour, a forced break, bold and Chinese without spaces, so more than plain words has to
  // be wrapped.
  const std::string text =
      "<#7EBFEA>Tidewall Shield</color><br>Raises defence by <b>12 %</b> for 攻击力提高十二秒 seconds.";
  for (auto _ : state) benchmark::DoNotOptimize(layOutText(text, {.width = 300, .wraps = true}));
}
BENCHMARK(layOutParagraph)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace eng
