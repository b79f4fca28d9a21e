// What the player is told a single time comes again when the game was closed before he had read it, and then
// no more.
#include <gtest/gtest.h>

#include "app/script/script_player.h"
#include "data/account/account.h"
#include "engine/io/stores.h"
#include "support/battle_test.h"
#include "support/meet_account.h"
#include "ui/lg.h"

namespace game {
namespace {

// Each start gets a new World and ScriptPlayer over the same data folder, so what the player has
// seen passes from one start to the next through the saved data alone.
class ToldAgainTest : public testing::Test {
 protected:
  /// The game before has ended without a goodbye.
  void startAgain(const std::string& script = "login") {
    // The script player goes before the world it ran in, and both are gone before the templates
    // are forgotten and the next world is made.
    player_.reset();
    world_.reset();
    forgetTemplates();
    world_.emplace(WorldSettings{.dataFolder = stores_.folder(), .bundleFolders = {"assets/bundles"}});
    player_.emplace();
    player_->enter("login");
    play(script);
  }
  void play(const std::string& script) { player_->play(script); }

  /// After a new start, and not after the next one.
  void expectStory(std::vector<std::string> terms) {
    startAgain("reads no\ntry login\nuntil shown btn_next in UI_Dialogue");
    std::vector<std::string> pages;
    // The world runs after each press so that the next page is there, or the story has ended,
    // before the text is read again.
    for (UI_Dialogue& story = *UI_Dialogue::me; story.dialogueDataObj; world().run(0.1)) {
      pages.push_back(story.des->text);
      story.btn_next->press();
    }
    // The terms are keys, while the pages hold words in the current language.
    for (std::string& term : terms) term = LG::St(term);
    EXPECT_EQ(pages, terms);
    startAgain("login\nwait 2\nexpect hidden btn_next in UI_Dialogue");
  }

  /// The last thing before the game is closed.
  static void win(const std::string& level) {
    // Stars and news go straight into the account, as after a victory whose news nobody has read;
    // the caller's next startAgain closes the game.
    meetAccount([&](Account& account) {
      account.levelStars[level] = 3;
      account.news.push_back(level);
    });
  }

 private:
  // Declared first and so destroyed last, because the world works in its folder.
  Stores stores_;
  std::optional<World> world_;
  std::optional<ScriptPlayer> player_;
};

// Each step is shown, left by closing the game, and must be shown again before it is answered. So
// btn_agree ends the first script and begins the second.
TEST_F(ToldAgainTest, WhatWelcomesANewPlayer) {
  startAgain("until shown btn_anonymous\nclick btn_anonymous\nuntil shown btn_agree");
  startAgain("until shown btn_agree\nwait 0.5\nclick btn_agree\nuntil shown btn_postOK");
  startAgain("until shown btn_postOK\nclick btn_postOK\nuntil scene Lobby");
  startAgain("until scene Lobby");  // by itself
}

TEST_F(ToldAgainTest, TheCaptainsNewLevelAndTheMarkOfANewCommand) {
  startAgain("login sample 1|5");
  win("1|6");
  // Closing the game without btn_ok must not count as having read the news, so the second start
  // has to show it too.
  for (int start = 0; start < 2; ++start) startAgain("login\nuntil shown captain_level within 5");
  play("click btn_ok in captain_level\nwait 30");  // the news and their tour
  startAgain("login\nwait 3\nexpect hidden captain_level\nclick btn_team\nwait 1");
  play(
      "expect shown redPoint in command_0\nclick btn_change in command_0\nwait 1\nclick btn_close in "
      "commandList");
  startAgain("login\nwait 3\nclick btn_team\nwait 1\nexpect hidden redPoint in command_0");
}

TEST_F(ToldAgainTest, TheEndOfAStoryWhoseBattleIsWon) {
  startAgain("login sample 1|5\nbattle 1|4\nreads no\nwait 1");
  // The last wave counts as over, which wins the battle without fighting; the wait then lets the
  // game notice it.
  EnemyOpen::me->_waveOver = EnemyOpen::me->_waveMax;
  play("wait 0.5");
  ASSERT_TRUE(GameManager::isVictoryTold);
  expectStory({"story_4_4_1", "story_4_5_1"});
}

TEST_F(ToldAgainTest, WhatIsSaidAboutATask) {
  startAgain("login sample 1|5");
  for (int task = 0; task < 3; ++task) {
    meetAccount([task](Account& account) {
      account.tasks["main|" + std::to_string(task)] = {.count = 1, .isDone = true, .isRewarded = true};
    });
  }
  ASSERT_TRUE(UI_Dialogue::me->dialoging);
  expectStory({"task_recruit_said_1", "task_recruit_said_2"});
}

TEST_F(ToldAgainTest, WhatABattleHasCostThatWasLeftByClosingTheGame) {
  startAgain("login sample 1|5\nwait 1\nclick btn_battle\nwait 1\nclick btn_goBattle\nuntil scene LvID3");
  // The first of the two starts ends right after the login, before the prompt was waited for, so
  // the second still owes it to the player.
  for (int start = 0; start < 2; ++start) startAgain("reads no\nlogin");
  play("until shown promptPanel within 4");
  startAgain("login\nwait 2.5\nexpect hidden promptPanel");
}

}  // namespace
}  // namespace game
