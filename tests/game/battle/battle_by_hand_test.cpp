// A battle as the player fights it: with the pointer.
#include "app/sample_battle.h"
#include "support/battle_test.h"

namespace game {
namespace {

// Battles are played through script lines, so they pass through the same buttons and drags as a
// player's. In the scripts, until waits for something to come true, while expect checks it at that
// moment.
class BattleByHandTest : public WorldTest {
 protected:
  BattleByHandTest() : WorldTest({.dataFolder = "", .bundleFolders = {"assets/bundles"}}) {
    forgetTemplates();
  }
  ScriptPlayer player;
};

TEST_F(BattleByHandTest, HeroesAreDraggedWinAndGoHome) {
  enterSampleBattle(player, "1|5");
  // The drag to cell 8 must leave the population at 0. The same head then goes to cell 0, which
  // shows that the cell was refused and not the hero, and head 0 later shows that cell 8 does take
  // others.
  player.play(R"(
    until shown head 0
    drag head 2 to cell 8            # a shooter can't stand on the ground
    expect battle.population == 0
    drag head 2 to cell 0
    expect battle.population > 0
    drag head 3 to cell 1
    drag head 4 to cell 4
    drag head 0 to cell 8
    click twoTimesButton
    fight clever
    expect battle.result == won
    until shown btn_lobby within 5
    wait 0.5
    click btn_lobby
    until scene Lobby
    until shown btn_battle)");
}

TEST_F(BattleByHandTest, AHeroReachesTheCellsBehindAnOpenChoice) {
  enterSampleBattle(player, "1|9");
  // The choice stays open during the drag. The last click shows that its button still answers
  // after a hero was dropped through it.
  player.play(R"(
    until shown head 0
    click btn_addPop
    wait 0.5
    expect shown choiceButton1
    drag head 0 to cell 7            # which it covers
    expect battle.population > 0
    click choiceButton1)");
}

TEST_F(BattleByHandTest, EscapeStopsABattleAndLetsItGoOn) {
  enterSampleBattle(player, "1|5");
  player.play("until shown head 0");
  // Two speeds are noted because a pause must give back the one the player chose, not the one the
  // battle began with.
  const float slow = gameClock().timeScale();
  player.play("click twoTimesButton");
  const float usual = gameClock().timeScale();
  EXPECT_GT(usual, slow);
  player.play("key Escape\nuntil shown btn_continue within 1");
  EXPECT_EQ(gameClock().timeScale(), 0);
  player.play("key Escape\nwait 0.5\nexpect hidden btn_continue");
  EXPECT_EQ(gameClock().timeScale(), usual);
  // From here on, one press of Escape closes one layer, the uppermost. It shuts the statistics,
  // then the hero's panel without opening the menu, and later the films while the menu beneath
  // them keeps time at 0.
  player.play("click btn_on\nclick btn_all\nwait 0.5");
  EXPECT_EQ(gameClock().timeScale(), 0) << "while the statistics cover the field";
  player.play("key Escape\nwait 0.5\nclick head 0");
  EXPECT_EQ(gameClock().timeScale(), usual);
  player.play("key Escape\nexpect hidden btn_upgrade_1\nexpect hidden btn_howTo");  // the hero's panel only
  player.play("key Escape\nwait 0.5\nclick btn_howTo\nwait 0.5\nkey Escape\nwait 0.5\nexpect hidden films");
  EXPECT_EQ(gameClock().timeScale(), 0) << "the menu is still open";
}

TEST_F(BattleByHandTest, ADefeatCanBeTriedAgain) {
  enterSampleBattle(player, "1|5");
  // Giving up is the quick way to a defeat. The drag at the end shows that the new battle takes
  // heroes again, not just that its result was reset.
  player.play(R"(
    until shown head 0
    click btn_pause
    click btn_giveUp
    until battle.result == lost within 8
    until shown btn_failureRestart within 5
    wait 0.5
    click btn_failureRestart
    until battle.result == running
    until shown head 0
    drag head 2 to cell 0
    expect battle.population > 0)");
}

TEST_F(BattleByHandTest, WhoeverGivesUpInTheMiddleOfAStoryGetsHome) {
  player.enter("login");
  player.play("login sample");
  // Nine battles in one session, three levels left at three moments each. A pass ends in the
  // lobby, where the next one begins, so anything a story leaves behind would disturb the battles
  // after it. "reads no" holds until the way home and is undone before the next pass.
  for (const char* level : {"1|0", "1|1", "1|4"}) {
    for (const char* moment : {"0.1", "14", "33"}) {
      SCOPED_TRACE(std::string(level) + " after " + moment);
      enterBattle(player, level);
      player.play("reads no\nuntil shown btn_pause within 20\nwait " + std::string(moment));
      player.play(R"(
        until shown btn_pause within 10
        click btn_pause
        wait 0.2
        click btn_giveUp
        until battle.result == lost within 8
        until shown btn_lobby within 8
        wait 2
        click btn_lobby
        reads yes
        until scene Lobby within 20
        login)");
    }
  }
}

}  // namespace
}  // namespace game
