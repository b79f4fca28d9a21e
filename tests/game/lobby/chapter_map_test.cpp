/*
 * Checks what the chapter map of the lobby shows for a given record of victories: the page, the
 * open levels, the next battle, the stones and the reward buttons. Most tests write victories
 * straight into the save through win(), which makes the map draw itself anew, and then read its
 * widgets. The others load the lobby scene again, to see what the map makes of a late result, a
 * difficulty changed elsewhere or an early press, or ask how strong enemies look to a team.
 * Delayed changes show only after the world has run.
 */
#include "features/rewards/ui_list_reward.h"
#include "lobby/ui_level.h"
#include "lobby/ui_level_btn_select.h"
#include "lobby/ui_level_pop.h"
#include "rules/enemy_scaling.h"
#include "support/lobby_test.h"
#include "support/panel_samples.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

// The map opens on the page of the next battle, so the sample turns back by one; the first page
// has none before it.
PANEL(chapter_map) {
  if (game::UI_Level::me->_chapterID > 0) game::UI_Level::me->BtnTurnPage(false);
}

namespace game {
namespace {

class ChapterMapTest : public LobbyTest {
 protected:
  // Bound to the map that stands when the test begins. After another loadScene() the tests ask
  // UI_Level::me again instead.
  UI_Level& map = *UI_Level::me;

  /// Enters levels of the story as won, and shows them.
  void win(const std::vector<std::string>& levels, int difficulty = 1) {
    // Keys are difficulty and zero-based level: "1|0" is Battle 1-1 on the first difficulty.
    // Clearing keeps out the victories of a former call, so one test can go through several
    // records.
    save.dic_levelOpen.clear();
    for (const std::string& level : levels) save.dic_levelOpen[level] = 2;
    // The detour through another difficulty makes the second selection a real change, even if the
    // wanted difficulty was shown already. For 1 it goes by way of 2, for 2 and 3 by way of 1.
    map.BtnSelectDiff(difficulty == 1 ? 2 : 1);
    world.run(1);
    map.BtnSelectDiff(difficulty);
    world.run(1);
  }

  /// What can be fought on the page shown, "12" for its first two levels.
  std::string open() const {
    // Numbers are joined without a separator, so thirteen open levels read "12345678910111213".
    std::string numbers;
    for (const auto& level : map.levels.at(std::size_t(map._chapterID))->allBelow<UI_LevelBtnSelect>()) {
      if (level->openLevel) numbers += level->tx_lv->get<Label>()->text;
    }
    return numbers;
  }
};

TEST_F(ChapterMapTest, ShowsTheNextLevelToWin) {
  struct Case {
    std::vector<std::string> won;
    int difficulty;
    int chapter;
    std::string open, next;
    bool canTurnOn;
  };
  const std::vector<std::string> all = [] {
    std::vector<std::string> levels;
    for (int i = 0; i < 40; ++i) levels.push_back("1|" + std::to_string(i));
    return levels;
  }();
  const std::vector<std::string> firstChapter(all.begin(), all.begin() + 5);
  // A page opens the levels won and the one after them: two victories give "123" and Battle 1-3.
  // The first page has five levels, so five victories lead to page 1, which counts from 1 again.
  // In the last case just "2|0" matters for the second difficulty.
  const Case cases[] = {
      {{}, 1, 0, "1", "Battle 1-1", false},
      {{"1|0", "1|1"}, 1, 0, "123", "Battle 1-3", false},
      {firstChapter, 1, 1, "1", "Battle 2-1", false},
      {all, 1, 4, "12345678910111213", "Hard", false},  // nothing is left to win there
      {firstChapter, 2, 0, "1", "Battle 1-1", false},   // the other difficulties begin at their first level
      {{"1|0", "2|0"}, 2, 0, "12", "Battle 1-2", false},
  };
  for (const Case& expected : cases) {
    win(expected.won, expected.difficulty);
    SCOPED_TRACE(std::to_string(expected.won.size()) + " won, difficulty " +
                 std::to_string(expected.difficulty));
    EXPECT_EQ(map._chapterID, expected.chapter);
    EXPECT_EQ(open(), expected.open);
    EXPECT_EQ(map.tx_battle->text, expected.next);
    EXPECT_EQ(map.btn_next->object().activeSelf(), expected.canTurnOn);
    EXPECT_EQ(map.btn_previous->object().activeSelf(), expected.chapter > 0);
  }
  win(firstChapter);
  map.BtnTurnPage(false);
  EXPECT_EQ(map._chapterID, 0);
  EXPECT_TRUE(map.btn_next->object().activeSelf()) << "its last level is won";
}

TEST_F(ChapterMapTest, LeadsOnToWhatIsStillToBeWon) {
  // The list grows from call to call, so each step adds to what was won before, while the map
  // stays on the third difficulty.
  std::vector<std::string> levels;
  const auto wins = [&](const std::string& difficulty, int first, int count) {
    for (int i = 0; i < count; ++i) levels.push_back(difficulty + '|' + std::to_string(first + i));
    win(levels, 3);
    return map.tx_battle->text;
  };
  wins("1", 0, 40);
  EXPECT_EQ(wins("3", 0, 40), "Hard");
  EXPECT_EQ(wins("2", 0, 40), "Lightspire");
  // Floors of the tower are kept under "1|" too, numbered from kTower.first on.
  EXPECT_EQ(wins("1", kTower.first, 60), "Endless Tide") << "which has no end";
}

TEST_F(ChapterMapTest, MarksTheNextLevelWhateverElseIsWon) {
  // The floor has by far the highest number under "1|", so looking for the highest victory would
  // go astray. The name belongs at index 2, after levels 0 and 1.
  win({"1|0", "1|1", "1|20000"});  // and a floor of the tower
  const Ref<Object> name = map.levels.at(0)->find("tx_name");
  ASSERT_TRUE(name && name->active());
  EXPECT_EQ(name->get<Label>()->text, LG::St((*Tables::me->dataLevelM)[2].name));
}

TEST_F(ChapterMapTest, StonesLeadToOpenLevels) {
  win({"1|0", "1|1"});
  EXPECT_TRUE(world.find("stones_2"));
  EXPECT_FALSE(world.find("stones_3"));
  win({"1|0", "1|1"}, 2);
  EXPECT_FALSE(world.find("stones_2")) << "nothing is won on this difficulty";
}

TEST_F(ChapterMapTest, TellsHowFarTheNextRewardIs) {
  const auto told = [](const Ref<Button>& button) {
    return button->object().child("tx_now")->get<Label>()->text;
  };
  // win() enters 2 for each level, and three of them make the 6 that the reward asks for.
  win({"1|0", "1|1", "1|2"});
  save.hasChongTuData.weekCount = 1;
  // The week's count was written past the panel, so the buttons have to be filled again before
  // they are read.
  UI_ListReward::me->ResetSetButton();
  EXPECT_EQ(told(map.btn_starReward), "6/6") << "which waits";
  EXPECT_TRUE(map.btn_starReward->object().child("redPoint")->activeSelf());
  EXPECT_EQ(told(map.btn_chongCountReward), "1/1");
}

TEST_F(ChapterMapTest, WaitsForTheLastBattlesResult) {
  // The answer is held back for 400 frames: still missing after the first three seconds in the
  // lobby, there after five more.
  localCloud().troubles["SaveLevelOpen"].frames = 400;
  save.levelMode = LevelMode::Normal;
  backend.SaveLevelToData("1|6", 3, 0);
  const auto load = world.loadScene("lobby");
  while (!load->done) world.frame();
  world.run(3);
  EXPECT_GT(UIManager::waitsUnderWay, 0);
  world.run(5);
  EXPECT_EQ(UIManager::waitsUnderWay, 0);
  // The first page holds levels 0 to 4, so 6 is Battle 2-2 and the next one 2-3.
  EXPECT_EQ(UI_Level::me->tx_battle->text, "Battle 2-3");
}

/// The best five fill the population with which a battle begins.
TEST_F(ChapterMapTest, EnemiesLookNoStrongerWhenBeginnersJoin) {
  const auto strength = [this] {
    return UI_LevelPop::GetEnemyHeadLevelName(equalEnemyLevel(10), map.tx_battle)->text;
  };
  for (const char* hero : {"1|1", "2|1"}) addHero(hero);
  EXPECT_EQ(strength(), LG::St("L_lv_mondiffer2"));
  // Four heroes of level 1 join. An average over the whole team would sink with them and make the
  // same enemies look stronger, so the wording has to stay.
  for (const char* hero : {"3|1", "4|1", "5|1", "6|1"}) {
    addHero(hero);
    save.dic_ChKey_Level[hero] = 1;
  }
  EXPECT_EQ(strength(), LG::St("L_lv_mondiffer2"));
  save.inTeamList.clear();
  EXPECT_EQ(strength(), "Empty team");
}

TEST_F(ChapterMapTest, OpensAsItWasLeftWhateverWasFoughtElsewhere) {
  map.BtnSelectDiff(2);
  world.run(1);
  save._difficult = 1;  // of a floor of the tower
  const auto load = world.loadScene("lobby");
  while (!load->done) world.frame();
  world.run(1);
  EXPECT_EQ(UI_Level::me->_selectDifficulty, 2);
}

TEST_F(ChapterMapTest, WhoComesHomeCanPressAtOnce) {
  const auto load = world.loadScene("lobby");
  while (!load->done) world.frame();
  world.run(0.8);
  clickOn(*UIManager::uiManager->main->find("btn_battle"));
  // A panel that is shown stands at x 0, so this tells that the press went through.
  EXPECT_EQ(UI_Level::me->pannel_PopLevel->anchoredPosition().x, 0);
}

}  // namespace
}  // namespace game
