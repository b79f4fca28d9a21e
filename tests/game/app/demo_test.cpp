// The whole game, played by the scripts that people without a display see.
#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

#include "app/script/script_player.h"
#include "engine/base/log.h"
#include "engine/base/state_part.h"
#include "engine/io/files.h"

namespace game {
namespace {

// The parameter names the script and, except for the lobby, also the scene in which it starts.
class Demo : public testing::TestWithParam<std::string> {};

TEST_P(Demo, EndsTheSameEveryTime) {
  const std::string script = "tools/demo/" + GetParam() + ".play";
  // Turns each logged error into a failure of the test, through both rounds.
  const log::Listener listener([](log::Level level, const std::string& line) {
    if (level == log::Level::Error) ADD_FAILURE() << line;
  });
  const auto play = [&] {
    // Each round gets its own world and player, so nothing is carried over from the first unless
    // it lives outside them.
    World world({.dataFolder = "", .bundleFolders = {"assets/bundles"}});
    ScriptPlayer player;
    player.enter(GetParam() == "lobby" ? "login" : GetParam());
    const std::string start = describeState().dump();
    player.play(readFile(script).value(), script);
    const std::string end = describeState().dump();
    // A script that changed nothing would also end the same twice, so the state has to differ from
    // the start.
    EXPECT_NE(start, end);
    return end;
  };
  // The dumps are compared as text, so even a different order of the entries fails.
  EXPECT_EQ(play(), play());
}

INSTANTIATE_TEST_SUITE_P(Scenes, Demo, testing::Values("login", "lobby"));

}  // namespace
}  // namespace game
