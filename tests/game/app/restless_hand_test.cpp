// A hand that presses, drags and leaves whatever it finds, wherever it gets: nothing may break, and the way
// out of everything stays open. SALTWIND_PRESSES says how often, 3000 when it is not set. Other hands:
// --gtest_random_seed=N.
#include <cstdlib>
#include <random>

#include "app/script/script_player.h"
#include "backend/play_fab_manager.h"
#include "engine/ui/input.h"
#include "engine/ui/ui.h"
#include "engine/ui/widgets.h"
#include "service/functions.h"
#include "service/local_cloud.h"
#include "support/battle_test.h"
#include "ui/ui_manager.h"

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

  static int presses() {
    const char* const wanted = std::getenv("SALTWIND_PRESSES");
    return wanted ? std::stoi(wanted) : 3000;
  }

  /// The service answers nothing for some seconds, a clock is wrong, the window goes away.
  void mishap() {
    constexpr double kHour = 3600, kDay = 24 * kHour;
    const DateTime right = world.clock.utcNow();
    const double began = world.clock.realTime();
    if (below(2) == 0) {
      const double wrong[] = {-kHour, kHour, -kDay, 3 * kDay, 30 * kDay, -400 * kDay, 400 * kDay};
      world.clock.setWallClock(right.plusSeconds(wrong[below(std::size(wrong))]));
    }
    const bool isAway = below(3) > 0 && PlayFabManager::me, isLost = below(3) == 0;
    if (isAway) {
      auto& troubles = localCloud().troubles;
      for (const auto& [name, function] : cloudFunctions())
        troubles[name] = {.refuses = !isLost, .drops = isLost};
    }
    for (int i = below(12); i > 0; --i) press();
    if (below(4) == 0) world.setPaused(true);
    if (PlayFabManager::me) localCloud().troubles.clear();
    world.clock.setWallClock(right.plusSeconds(world.clock.realTime() - began));
  }

  ScriptPlayer player_;
  std::mt19937 random_{std::uint32_t(GTEST_FLAG_GET(random_seed))};
};

TEST_F(RestlessHandTest, BreaksNothing) {
  for (int i = 0; i < presses() && !HasFailure(); ++i) {
    SCOPED_TRACE("press " + std::to_string(i) + " in " + world.sceneName());
    press();
  }
}

TEST_F(RestlessHandTest, NothingStaysShutAfterAMishap) {
  constexpr int kBetween = 50, kShare = 10;  // resting takes longer than pressing
  for (int i = 0; i < presses() / kBetween / kShare && !HasFailure(); ++i) {
    SCOPED_TRACE("mishap " + std::to_string(i) + " in " + world.sceneName());
    for (int left = kBetween; left > 0; --left) press();
    mishap();
    world.run(25);  // answers that got lost are missed after 10 s
    EXPECT_FALSE(UIManager::openWait);
    EXPECT_FALSE(UIManager::toServing);
    EXPECT_FALSE(PlayFabManager::me && PlayFabManager::me->playerWaits());
  }
}

}  // namespace
}  // namespace game
