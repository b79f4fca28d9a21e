// What a frame costs by itself: waiting routines and behaviours.
#include <benchmark/benchmark.h>

#include "engine/scene/behaviour.h"
#include "engine/scene/object.h"

namespace eng {
namespace {

class Walker final : public Behaviour {
 private:
  void frame() override {
    object().setLocalPosition(object().localPosition() + Vec3(gameClock().delta(), 0, 0));
  }
};

class Idle final : public Behaviour {};

Routine waiting(int i) {
  while (true) co_await seconds(1000.f + float(i));
}

/// 10,000 routines that have to wait much longer.
void waitingRoutines(benchmark::State& state) {
  World world;
  const Ref<Idle> host = world.create("host")->add<Idle>();
  for (int i = 0; i < 10'000; ++i) host->start(waiting(i));
  for (auto _ : state) world.frame();
}
BENCHMARK(waitingRoutines);

/// 500 objects that move each frame and have 5 parts each, among 5,000 idle ones.
void battleFrame(benchmark::State& state) {
  World world;
  for (int i = 0; i < 500; ++i) {
    const Ref<Object> unit = world.create("unit");
    unit->add<Walker>();
    for (int part = 0; part < 5; ++part) world.create("part", unit)->add<Idle>();
  }
  for (int i = 0; i < 5000; ++i) world.create("idle")->add<Idle>();
  for (auto _ : state) world.frame();
}
BENCHMARK(battleFrame);

/// A routine from its start over one wait to its end.
void shortRoutine(benchmark::State& state) {
  World world;
  const Ref<Idle> host = world.create("host")->add<Idle>();
  for (auto _ : state) {
    for (int i = 0; i < 1000; ++i) host->later(0.01f, [] {});
    world.frame();
  }
  state.SetItemsProcessed(state.iterations() * 1000);
}
BENCHMARK(shortRoutine);

void copyTemplate(benchmark::State& state) {
  World world;
  const Ref<Object> original = world.create("unit");
  for (int part = 0; part < 10; ++part) world.create("part", original)->add<Idle>();
  for (auto _ : state) {
    world.copy(original)->destroy();
    world.frame();
  }
}
BENCHMARK(copyTemplate);

}  // namespace
}  // namespace eng
