#include <benchmark/benchmark.h>

#include "engine/scene/object.h"
#include "engine/ui/ui.h"
#include "engine/view/gl.h"
#include "engine/view/ui_view.h"
#include "engine/view/window.h"

namespace eng {
namespace {

/// 3,000 widgets, all to be seen: 1,000 cells, each with an icon and a number. What the program does itself
/// is the processor's time; without a graphics card the rest is drawing in software.
void drawCells(benchmark::State& state) {
  Window window("benchmark");
  World world;
  world.ui().setScreen({1280, 720});
  const Ref<Object> canvas = world.create("Canvas");
  canvas->add<Canvas>();
  const Ref<Object> grid = world.create("grid", canvas);
  grid->setRect({.size = {1900, 1070}});
  Flow& flow = grid->add<Flow>();
  flow.direction = Flow::Direction::Grid;
  flow.cell = {44, 44};
  const auto sprite = std::make_shared<Sprite>(Sprite{.name = "gold", .glyph = "coins"});
  for (int i = 0; i < 1000; ++i) {
    const Ref<Object> cell = world.create("cell", grid);
    cell->add<Image>().shape = "cell quality " + std::to_string(i % 5);
    const Ref<Object> icon = world.create("icon", cell);
    icon->setRect({.size = {30, 30}});
    icon->add<Image>().sprite = sprite;
    const Ref<Object> number = world.create("number", cell);
    number->setRect({.size = {40, 20}});
    number->add<Label>().text = std::to_string(i);
  }
  world.frame();
  UiView view([](const Sprite&, int, int) { return Pixels{}; });
  for (auto _ : state) {
    view.draw(1280, 720);
    glFinish();
  }
}
BENCHMARK(drawCells)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace eng
