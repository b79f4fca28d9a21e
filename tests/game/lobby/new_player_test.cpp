// The first minutes of a new player.
#include "app/script/script_player.h"
#include "backend/play_fab_manager.h"
#include "service/local_cloud.h"
#include "support/world_test.h"

namespace game {
namespace {

class NewPlayerTest : public WorldTest {
 protected:
  NewPlayerTest() : WorldTest({.bundleFolders = {"assets/bundles"}}) {
    player.enter("login");
    dynamic_cast<LocalCloud&>(PlayFabManager::me->cloud()).setAccount(Account::beginner());
  }
  ScriptPlayer player;
};

TEST_F(NewPlayerTest, WinsTheFirstLevelAndSeesTheSecond) {
  player.play(R"(
    until shown btn_battle within 5
    wait 2.5
    expect text tx_battle "Battle 1-1"
    click level_1
    expect hidden btn_goBattle
    click btn_battle
    wait 0.5
    click btn_goBattle
    until scene LvID1 within 10
    wait 3
    drag head 0 to cell 0
    drag head 1 to cell 8
    drag head 2 to cell 1
    until battle.result != running within 400
    expect battle.result == won
    until shown btn_lobby within 20
    click btn_lobby
    until shown btn_battle within 10
    wait 2.5
    expect text tx_battle "Battle 1-2"
  )");
}

}  // namespace
}  // namespace game
