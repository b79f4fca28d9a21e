// The same seed and hands give the same battle, whatever is drawn meanwhile.
#include <cstdlib>
#include <nlohmann/json.hpp>

#include "app/sample_battle.h"
#include "engine/base/state_part.h"
#include "engine/view/view.h"
#include "support/battle_test.h"

namespace game {
namespace {

/// The battle as it was after each second, to the last hit point.
std::vector<std::string> fight(bool isSeen) {
  forgetTemplates();
  World world({.dataFolder = "", .bundleFolders = {"assets/bundles"}, .seed = 7});
  std::optional<View> view;
  if (isSeen) view.emplace(world, ViewSettings{.width = 320, .height = 180});

  ScriptPlayer player;
  enterSampleBattle(player, "1|9");
  std::vector<std::string> seconds;
  int frames = 0;
  player.runFrame = [&] {
    world.frame();
    ++frames;
    const bool isDrawn = frames % 600 < 20 || frames % 150 == 0;  // now often, now seldom
    if (view && isDrawn) view->draw();
    if (frames % 60 == 0) seconds.push_back(describeState("battle").dump());
  };
  player.play(R"(
    until shown head 0
    drag head 2 to cell 5
    drag head 3 to cell 4
    drag head 0 to cell 12
    until battle.enemies.5.hp > 0 within 200
    drag head 4 to cell 1
    wait 20)");
  return seconds;
}

TEST(SameBattle, WhateverIsDrawn) {
  setenv("SDL_VIDEODRIVER", "offscreen", 0);
  log::setPrinted(false);
  const std::vector<std::string> unseen = fight(false), seen = fight(true);
  log::setPrinted(true);
  EXPECT_NE(unseen.front(), unseen.back());
  EXPECT_EQ(unseen, seen);
}

}  // namespace
}  // namespace game
