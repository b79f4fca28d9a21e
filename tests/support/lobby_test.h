// The ground of tests that need the lobby with its panels.
#pragma once

#include "engine/scene/object.h"
#include "engine/ui/input.h"
#include "engine/ui/ui.h"
#include "support/player.h"
#include "ui/lg.h"

namespace game {

/// The lobby as the player of PlayerTest finds it. Panels hear of what the service changes once the test has
/// called meetAccount().
class LobbyTest : public PlayerTest {
 protected:
  explicit LobbyTest(const std::string& language = "English") {
    LG::SetLanguage(language);
    save.FixItemZero();
    scene_ = world.assets().openByName("scene/lobby");
    const auto load = world.loadScene("lobby");
    while (!load->done) world.frame();
    world.run(3);  // nothing can be pressed at first
  }

  void clickOn(const Object& widget) {
    Vec2 point{0, 0};
    ASSERT_TRUE(world.ui().screenPointOf(widget, point)) << widget.path();
    world.input().movePointer(point);
    world.input().pressButton(0, true);
    world.input().pressButton(0, false);
    world.run(0.1);
  }

 private:
  std::shared_ptr<Bundle> scene_;
};

}  // namespace game
