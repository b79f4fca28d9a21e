// A hand that presses, drags and leaves whatever it finds, wherever it gets: nothing may break, and the way
// out of everything stays open. SALTWIND_PRESSES says how often, 3000 when it is not set. Other hands:
// --gtest_random_seed=N.
#include <cstdlib>
#include <random>

#include "app/script/script_player.h"
#include "engine/ui/input.h"
#include "engine/ui/ui.h"
#include "engine/ui/widgets.h"
#include "support/battle_test.h"

namespace game {
namespace {

class RestlessHandTest : public WorldTest {
 protected:
  RestlessHandTest() : WorldTest({.dataFolder = "", .bundleFolders = {"assets/bundles"}}) {
    forgetTemplates();
    player_.enter("login");
    player_.play("login sample");
  }

  int below(std::size_t end) { return int(random_() % end); }

  Vec2 anywhere() {
    const Vec2 size = world.ui().visibleSize();
    return {float(below(std::size_t(size.x))), float(below(std::size_t(size.y)))};
  }

  /// The middle of something that can be pressed, most of the time.
  Vec2 somewhere() {
    std::vector<Vec2> places;
    for (const auto& root : world.roots()) {
      for (const Ref<PressWidget>& widget : root->allBelow<PressWidget>()) {
        Vec2 place{0, 0};
        if (widget->object().active() && world.ui().screenPointOf(widget->object(), place)) {
          places.push_back(place);
        }
      }
    }
    return places.empty() || below(6) == 0 ? anywhere() : places[std::size_t(below(places.size()))];
  }

  void frames(int most) {
    for (int left = 1 + below(std::size_t(most)); left > 0; --left) world.frame();
  }

  void press() {
    Input& input = world.input();
    input.movePointer(somewhere());
    input.pressButton(0, true);
    frames(3);
    if (below(4) == 0) {
      input.movePointer(somewhere());
      frames(3);
    }
    input.pressButton(0, false);
    if (below(20) == 0) input.pressKey("Escape");
    frames(below(3) == 0 ? 60 : 3);
  }

  ScriptPlayer player_;
  std::mt19937 random_{std::uint32_t(GTEST_FLAG_GET(random_seed))};
};

TEST_F(RestlessHandTest, BreaksNothing) {
  const char* const wanted = std::getenv("SALTWIND_PRESSES");
  const int presses = wanted ? std::stoi(wanted) : 3000;
  for (int i = 0; i < presses && !HasFailure(); ++i) {
    SCOPED_TRACE("press " + std::to_string(i) + " in " + world.sceneName());
    press();
  }
}

}  // namespace
}  // namespace game
