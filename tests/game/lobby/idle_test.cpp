/*
 * Ages the idle clock by hand instead of waiting: `passes` moves `lasterTime` back, runs the world
 * for two seconds and tells whether the popup has opened.
 */
#include "lobby/long_time_no_operation.h"
#include "support/lobby_test.h"
#include "ui/ui_pop_com.h"

namespace game {
namespace {

using IdleTest = LobbyTest;

TEST_F(IdleTest, AnyInputCountsAndLongSilenceLeadsToTheSignIn) {
  LongTimeNoOperation& idle = world.create("idle")->add<LongTimeNoOperation>();
  const auto passes = [&](double seconds) {
    idle.lasterTime -= seconds;
    world.run(2);
    return UI_PopCom::me->b_iAmOpen;
  };
  world.run(1);
  EXPECT_FALSE(passes(5000)) << "it is off at first";
  idle.IsEditorOpen = true;
  idle.OpenCheck();
  EXPECT_FALSE(passes(1190));
  // If one of these uses didn't count, the silence would grow to more than 2380 seconds by the
  // next check and the popup would open.
  for (const auto& use : std::vector<std::function<void(Input&)>>{[](Input& input) { input.turnWheel(1); },
                                                                  [](Input& input) { input.pressKey("A"); },
                                                                  [](Input& input) {
                                                                    input.movePointer({3, 4});
                                                                  }}) {
    use(world.input());
    world.run(1);
    EXPECT_FALSE(passes(1190));
  }
  // No input came since the last round, so its 1190 seconds and these 20 add up.
  EXPECT_TRUE(passes(20));
}

}  // namespace
}  // namespace game
