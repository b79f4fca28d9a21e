// The whole game, played by the script that people without a display see.
#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

#include "app/script/script_player.h"
#include "engine/base/log.h"
#include "engine/base/state_part.h"
#include "engine/io/files.h"

namespace game {
namespace {

TEST(Demo, EndsTheSameEveryTime) {
  const log::Listener listener([](log::Level level, const std::string& line) {
    if (level == log::Level::Error) ADD_FAILURE() << line;
  });
  const auto play = [] {
    World world({.dataFolder = "", .bundleFolders = {"assets/bundles"}});
    ScriptPlayer player;
    player.enter("proving");
    const std::string start = describeState().dump();
    player.play(readFile("tools/demo.play").value(), "tools/demo.play");
    const std::string end = describeState().dump();
    EXPECT_NE(start, end);
    return end;
  };
  EXPECT_EQ(play(), play());
}

}  // namespace
}  // namespace game
