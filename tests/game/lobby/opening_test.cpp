// What a victory opens is announced in the lobby, and the steward leads there.
#include "app/battle_player.h"
#include "app/script/script_player.h"
#include "lobby/lobby_guide_point.h"
#include "lobby/ui_tip_billboard.h"
#include "service/local_cloud.h"
#include "support/meet_account.h"
#include "support/world_test.h"

namespace game {
namespace {

TEST(OpeningTest, TheHarbourIsAnnouncedAndShown) {
  World world{{.dataFolder = "", .bundleFolders = {"assets/bundles"}}};
  ScriptPlayer player;
  player.enter("login");
  Account& account = keptAccount();
  // Written before the sign-in, which loads it: with 1|0 already won, btn_battle leads to the
  // level after it.
  account.levelStars = {{"1|0", 3}};
  player.play("login\nwait 2\nclick btn_battle\nwait 0.5\nclick btn_goBattle");
  player.play("until shown btn_pause within 20\nwait 0.5");
  BattlePlayer(player, Manner::Clever).playToTheEnd();
  player.play("expect battle.result == won\nuntil shown btn_lobby within 20\nwait 1\nclick btn_lobby");
  while (!LobbyGuidePoint::me) world.frame();

  // The two take turns. Three seconds in, the announcement is up and the guide must hold back;
  // five seconds later the announcement is gone and the guide takes over.
  world.run(3);
  EXPECT_TRUE(UI_TipBillboard::me->isAnnouncing());
  EXPECT_FALSE(LobbyGuidePoint::me->isForcing());
  world.run(5);
  EXPECT_FALSE(UI_TipBillboard::me->isAnnouncing());
  EXPECT_TRUE(LobbyGuidePoint::me->isForcing());
}

}  // namespace
}  // namespace game
