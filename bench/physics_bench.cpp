// Contacts and queries in a full battle: 60 units with a range of 10 among 300 enemies that walk about a
// field of 40 x 40.
#include <benchmark/benchmark.h>

#include "engine/base/random.h"
#include "engine/physics/physics.h"
#include "engine/scene/behaviour.h"
#include "engine/scene/object.h"

namespace eng {
namespace {

// Adds one when a contact begins and takes one off when it ends, so inRange holds the contacts
// that last at the moment.
class Unit final : public Behaviour {
 public:
  int inRange = 0;

 protected:
  void contactBegan(const Contact&) override { ++inRange; }
  void contactEnded(const Contact&) override { --inRange; }
};

class Battle {
 public:
  Battle() {
    // These 60 get a trigger sphere on top of the box from add(); the 300 below have the box
    // alone.
    for (int i = 0; i < 60; ++i) {
      auto& range = add()->add<SphereCollider>();
      range.isTrigger = true;
      range.radius = 10;
    }
    for (int i = 0; i < 300; ++i) {
      enemies_.push_back({add(), {chance().between(-0.04f, 0.04f), 0, chance().between(-0.04f, 0.04f)}});
    }
  }

  void walk() {
    for (Enemy& enemy : enemies_) {
      const Vec3 at = enemy.object->position() + enemy.pace;
      for (const int axis : {0, 2}) {
        // The step beyond the edge is still taken, and the turned pace undoes it next time: 39.99
        // + 0.04 = 40.03 turns the pace, then 40.03 - 0.04 = 39.99.
        if (at[axis] < 0 || at[axis] > 40) enemy.pace[axis] = -enemy.pace[axis];
      }
      enemy.object->setPosition(at);
    }
  }

 private:
  struct Enemy {
    Ref<Object> object;
    Vec3 pace;  ///< up to 2 units a second
  };

  Ref<Object> add() {
    const Ref<Object> object = world_.create("body");
    object->setPosition({chance().between(0, 40), 0, chance().between(0, 40)});
    object->add<BoxCollider>();
    object->add<Unit>();
    return object;
  }

  // Declared before enemies_, so it is destroyed after the references to its objects.
  World world_;
  std::vector<Enemy> enemies_;
};

void physicsStep(benchmark::State& state) {
  Battle battle;
  for (auto _ : state) {
    // Moving the enemies is left out of the time, which is to show the step alone.
    state.PauseTiming();
    battle.walk();
    state.ResumeTiming();
    world().physics().step();
  }
}
BENCHMARK(physicsStep);

void overlapSphere(benchmark::State& state) {
  Battle battle;
  for (auto _ : state) benchmark::DoNotOptimize(world().physics().overlapSphere({20, 0, 20}, 4));
}
BENCHMARK(overlapSphere);

void ray(benchmark::State& state) {
  Battle battle;
  // Falls 50 while z grows by 50 * 0.6 = 30, so it meets the ground at (20, 0, 20), the middle of
  // the field.
  for (auto _ : state) benchmark::DoNotOptimize(world().physics().ray({20, 50, -10}, {0, -1, 0.6f}));
}
BENCHMARK(ray);

}  // namespace
}  // namespace eng
