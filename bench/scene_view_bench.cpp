/*
 * Times the drawing of a battle scene that stands still, once for each quality. The world has to
 * exist before makeBattle, which fills it by way of world(). One frame then runs and one picture
 * is drawn before the timing begins, and each timed picture lasts until OpenGL has finished it.
 */
#include <benchmark/benchmark.h>

#include "each_quality.h"
#include "engine/content/assets.h"
#include "engine/look/look.h"
#include "engine/scene/object.h"
#include "engine/scene/world.h"
#include "engine/view/gl.h"
#include "engine/view/view.h"

namespace eng {
namespace {

void place(const std::string& model, const Vec3& at, float turn = 180) {
  const Ref<Object> object = world().create(model);
  object->setPosition(at);
  object->setLocalAngles({0, turn, 0});
  Model& look = object->add<Model>();
  look.shape = world().assets().model(model);
  // A missing model ends the run, as a scene with fewer shapes would give a time that looks better
  // than it is.
  if (!look.shape) throw std::runtime_error("no model " + model);
}

/// A whole map with 12 heroes and 60 enemies, seen as in a battle.
void makeBattle() {
  const Ref<Object> camera = world().create("camera");
  camera->setPosition({0.6f, 40.9f, -36.4f});
  camera->setLocalAngles({50, 0, 0});
  camera->add<Camera>();
  world().create("sun")->add<Light>();
  place("sea", {0, 0, 0});
  // The last argument uses x as the angle too, so the islands are turned by -12 to 12 degrees.
  for (const float x : {-12.f, -4.f, 4.f, 12.f}) place("island", {x, 0, 0}, x);
  for (int column = 0; column < 9; ++column) {
    const float x = float(column) * 4 - 16;
    for (const float z : {-8.f, -4.f, 0.f, 4.f, 8.f}) {
      // Comparing floats exactly works here, because z takes its values from the literals above.
      const bool isRoute = z == 4 || z == -4;
      place(isRoute ? "route_tile" : column % 3 == 0 ? "cell_raised" : "cell_ground", {x, 0, z}, 0);
      if (isRoute) place("route_curb", {x, 0, z + 2}, 0), place("route_curb", {x, 0, z - 2}, 0);
    }
    place(column % 2 ? "tree_pine" : "tree_leaf", {x, 0, 11});
  }
  place("portal", {-20, 0, 4});
  place("base_crystal", {20, 0, -4});
  const char* heroes[] = {"hero_shield_body", "hero_blade_body", "hero_gunner_body", "hero_sniper_body",
                          "hero_cannon_body", "hero_frost_body", "hero_medic_body",  "hero_engineer_body"};
  // Two rows of six, with x from -15 to 15; after eight models the last four heroes repeat the
  // first four.
  for (int i = 0; i < 12; ++i) place(heroes[i % 8], {float(i % 6) * 6 - 15, 0.3f, i < 6 ? 0 : -8});
  const char* enemies[] = {"enemy_runner", "enemy_armoured", "enemy_flyer", "enemy_spitter", "enemy_hexer"};
  for (int i = 0; i < 60; ++i) {
    // Thirty enemies on each route, x from -16 to 15.9, spread over three lanes: i = 31 stands at
    // x = -14.9, z = -4.
    place(enemies[i % 5], {float(i % 30) * 1.1f - 16, 0, (i < 30 ? 4.f : -4.f) + float(i % 3) - 1}, 90);
  }
}

void drawBattle(benchmark::State& state) {
  World battle({.dataFolder = "", .bundleFolders = {"assets/bundles"}});
  makeBattle();
  battle.frame();
  View view(battle, {.title = "benchmark", .quality = Quality(state.range(0))});
  // Keeps what only the first picture costs out of the measurement.
  view.draw();
  for (auto _ : state) {
    view.draw();
    // Draw calls may return before their work is done; waiting here puts that work into the
    // measured time.
    glFinish();
  }
}
BENCHMARK(drawBattle)->Apply(inEachQuality);

}  // namespace
}  // namespace eng
