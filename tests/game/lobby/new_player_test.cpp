// The first minutes of a new player.
#include "app/script/script_player.h"
#include "engine/ui/ui.h"
#include "support/world_test.h"
#include "ui/ui_manager.h"

namespace game {
namespace {

class NewPlayerTest : public WorldTest {
 protected:
  // The world comes from the base and the player is a member, so both exist when the body enters
  // the scene.
  NewPlayerTest() : WorldTest({.bundleFolders = {"assets/bundles"}}) { player.enter("login"); }
  /// From the lobby, or its first screen, and back.
  void win(const std::string& wayToBattle, const std::string& map, const std::string& placement) {
    player.play(wayToBattle);
    player.play("until scene " + map + " within 10\nwait 3\n" + placement);
    // The last step signs in again, so `win` ends in the lobby and the next call can start from
    // there.
    player.play(R"(
      until battle.result != running within 400
      expect battle.result == won
      until shown btn_lobby within 20
      wait 0.5
      click btn_lobby
      login
    )");
  }

  ScriptPlayer player;
};

TEST_F(NewPlayerTest, WinsTheFirstLevelsAndGetsAName) {
  player.play("login");
  // The first battle is reached through the cores, as there is no lobby yet; the second starts
  // from the lobby's battle button.
  win("click btn_cores\nwait 0.5\nclick btn_auto\nclick btn_creat", "LvID1", R"(
    until shown head 1 within 100    # after the first wave
    drag head 1 to cell 8
    until shown head 2 within 100
    drag head 2 to cell 1)");
  // With one level won, picking level_2 must not offer a battle, while btn_battle leads to the
  // next one.
  player.play(R"(
    expect text tx_battle "Battle 1-2"
    click level_2
    expect hidden btn_goBattle
  )");
  win("click btn_battle\nwait 0.5\nclick btn_goBattle", "LvID13", R"(
    drag head 0 to cell 0
    drag head 1 to cell 8
    drag head 2 to cell 1)");
  player.play(R"(
    type inputUserName "Wren"
    click btn_setOver
    wait 0.5
    expect hidden btn_setOver
    expect text tx_userName "Wren"
    expect text tx_battle "Battle 1-3"
  )");
}

TEST_F(NewPlayerTest, ReadsInTheBattleWhatTheFirstCoresBring) {
  player.play(
      "login\nclick btn_cores\nwait 0.5\nclick btn_auto\nclick btn_creat\nuntil scene LvID1 within 10");
  double seen = 0;  // seconds
  // Looks 150 times, 0.1 seconds apart, and adds up the moments when the toast has a place on the
  // screen. It is fetched anew each time, because it may be null before or after.
  for (int step = 0; step < 150; ++step) {
    player.play("wait 0.1");
    Vec2 place{0, 0};
    const Ref<Object>& toast = UIManager::uiManager->gainedToast;
    if (toast && world.ui().screenPointOf(*toast, place)) seen += 0.1;
  }
  EXPECT_GT(seen, 1.5);
}

}  // namespace
}  // namespace game
