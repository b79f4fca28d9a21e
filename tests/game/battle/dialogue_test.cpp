// The story that is told in battles, and the tutorial that follows it.
#include "battle/hud/setting_panel.h"
#include "battle/hud/ui_role_chat.h"
#include "battle/hud/ui_victory.h"
#include "battle/units/tank_ai.h"
#include "engine/io/stores.h"
#include "engine/ui/input.h"
#include "lobby/ui_dialogue_guide.h"
#include "support/battle_test.h"
#include "support/panel_samples.h"
#include "ui/info_image_tip.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {
namespace {

// StartAction takes no argument, so the dialogue it is to show has to be in dialogueDataObj before
// the call.
PANEL(story) {
  UI_Dialogue::me->dialogueDataObj = BundleManager::me->GetDialogueData("lobby_4");
  UI_Dialogue::me->StartAction();
}

// Runs with isTold set, which a test can still change before begin. A test replaces the rows with
// tell after begin, lets the world run until a row is due, turns its pages with read and then
// looks at the battle again.
class DialogueTest : public BattleTest {
 protected:
  DialogueTest() { isTold = true; }
  UI_Dialogue& story() { return *UI_Dialogue::me; }
  /// Replaces the level's story. Rows are given as the wave and second that they wait for.
  void tell(std::initializer_list<std::pair<int, float>> rows) {
    auto table = std::make_shared<DialogueDataClassObject>();
    for (const auto& [wave, second] : rows) {
      DialogueDataClass& row = table->Table.Rows.emplace_back();
      row.name = row.headPath = "hero_nell";
      row.des = {"L_queding", "0", ""};
      row._wave = wave;
      row._triggerWvTime = second;
    }
    story().dialogueDataObj = table;
    story().StartAction();
  }
  // Presses on until the current row is over, then runs one frame so that the battle can react.
  // Without a dialogue on screen it is just that frame. Rows that are due later are left for later
  // calls.
  void read() {
    while (story().dialoging) story().btn_next->press();
    world.frame();
  }
};

TEST_F(DialogueTest, RowsWaitForTheirWaveAndStopTheBattleWhileTheyAreRead) {
  begin("1|5");
  // Two rows wait for the same wave and must come one after the other. Wave 999 stands for a row
  // that no wave of the battle makes due.
  tell({{0, 0}, {3, 0}, {3, 0}, {999, 0}});
  world.run(1);
  ASSERT_TRUE(story().dialoging);
  EXPECT_FALSE(story().dots->child(1)->activeSelf()) << "nobody turns over empty pages";
  EXPECT_TRUE(SaveManager::gamePause);
  // Both are copied while the story holds the battle, to be compared after sixty more seconds. The
  // timer may still move on by one.
  const int wave = EnemyOpen::me->_waveNow, second = EnemyOpen::me->_nowtimer;
  world.run(60);
  EXPECT_EQ(EnemyOpen::me->_waveNow, wave) << "reading takes no time";
  EXPECT_LE(EnemyOpen::me->_nowtimer, second + 1);
  read();
  EXPECT_FALSE(SaveManager::gamePause);
  world.run(1);
  EXPECT_FALSE(story().dialoging);

  // Sets the count of finished waves by hand instead of fighting them, which makes both rows for
  // wave 3 due.
  EnemyOpen::me->_waveOver = 3;
  for (const int row : {1, 2}) {
    world.run(1);
    ASSERT_TRUE(story().dialoging);
    read();
    world.frame();
    // _dialogueWave is the index of the row in the table, not the wave it waits for: it reads 1
    // and then 2, though both rows wait for wave 3.
    EXPECT_EQ(story()._dialogueWave, row);
  }
  world.run(1);
  EXPECT_FALSE(story().dialoging) << "the last one comes after the victory";
}

TEST_F(DialogueTest, APressMeantForTheBarTurnsNoPage) {
  begin("1|5");
  // Press and release are 0.05 seconds apart, so that frames run between them, and the whole
  // gesture takes 0.1 seconds.
  const auto pressBelow = [this] {
    world.input().movePointer({700, 100});
    world.input().pressButton(0, true);
    world.run(0.05);
    world.input().pressButton(0, false);
    world.run(0.05);
  };
  tell({{0, 0}});
  while (!story().dialoging) world.frame();
  // The first press comes 0.1 seconds after the row appears and has to be ignored. The second
  // comes at about 0.7 seconds and closes the row, which has one page.
  world.run(0.1);
  pressBelow();
  EXPECT_TRUE(story().dialoging) << "nobody has read it yet";
  world.run(0.5);
  pressBelow();
  EXPECT_FALSE(story().dialoging);
}

TEST_F(DialogueTest, AVictoryWaitsForTheStory) {
  begin("1|5");
  // Without the old entry, finding the level in levelStars later proves that this battle wrote it,
  // and did so before the victory is shown.
  account().levelStars.erase("1|5");
  tell({{40, 0}, {999, 0}});
  EnemyOpen::me->_waveOver = EnemyOpen::me->_waveMax;
  for (int row = 0; row < 2; ++row) {
    world.run(1);
    ASSERT_TRUE(story().dialoging);
    EXPECT_EQ(GameManager::_victoryID, 0);
    EXPECT_TRUE(account().levelStars.contains("1|5")) << "whoever closes the game now has won";
    // Opening the settings must not stop the clock at this point, since the battle is already
    // decided.
    SettingPanel::me->OpenPanel();
    EXPECT_GT(gameClock().timeScale(), 0) << "nobody gives up what is won";
    read();
  }
  // A copy, taken after the story and before the victory panel. The reward must already be in it,
  // because the panel shows icons but adds nothing to the account.
  const OrderedMap<int, int> items = account().items;
  world.run(2);
  EXPECT_EQ(GameManager::_victoryID, 1);
  EXPECT_EQ(account().items, items) << "it is paid once";
  EXPECT_GT(GameManager::gameManager->victoryPanel->get<UI_Victory>()->iconGrid->childCount(), 1);
}

TEST_F(DialogueTest, EndsWithTheBase) {
  begin("1|5");
  // The first row is on screen when the base falls. The second waits for a victory and so must
  // stay untold.
  tell({{0, 0}, {999, 0}});
  world.run(1);
  SettingPanel::me->OpenPanel();
  SettingPanel::me->ToFailure();
  // Nobody presses a button here: the defeat itself ends the dialogue, while the pause stays.
  world.run(9);
  EXPECT_FALSE(story().dialoging);
  EXPECT_TRUE(SaveManager::gamePause);
  world.run(20);
  EXPECT_FALSE(story().dialoging);
}

TEST_F(DialogueTest, TheFirstBattleBringsHeroesAsTheStoryGoesOn) {
  save.inTeamList.clear();
  for (const char* hero : {"26|7", "16|7", "0|7"}) addHero(hero);
  begin("1|0");
  const auto headsShown = [] {
    return GameManager::gameManager->selectTankPanel->allBelow<TankStatus>(false).size();
  };
  world.run(0.1);
  EXPECT_FALSE(GameManager::canvasBG->drawn);
  world.run(9);
  EXPECT_TRUE(GameManager::canvasBG->drawn);
  ASSERT_TRUE(cell("Px=4").tankAI);
  const TankAI& first = *cell("Px=4").tankAI;
  world.run(1);
  EXPECT_TRUE(SaveManager::gamePause);
  // The battle is paused here, yet the bar has to be at the screen position of the unit's
  // hpPosition, to within one pixel.
  const Vec3 above = GameManager::gameManager->mainCamera->worldToScreen(first.hpPosition->position());
  EXPECT_NEAR(first.hpSlider->object().anchoredPosition().x, above.x, 1) << "its bar is where it stands";
  EXPECT_EQ(headsShown(), 0u);
  for (int row = 0; row < 4; ++row) {
    EnemyOpen::me->_waveOver = row;
    // Waits at most 12 seconds of real time for the row. If none comes, read runs a single frame
    // and the checks below decide.
    for (double end = world.clock.realTime() + 12; !story().dialoging && world.clock.realTime() < end;)
      world.frame();
    read();
    world.run(0.1);
    InfoImageTip& tip = *UIManager::uiManager->infoImageTip;
    // The picture tip belongs to row 2 alone. It is pressed away at once, so that the next row
    // starts without it.
    EXPECT_EQ(!isHidden(tip.object()), row == 2);
    while (!isHidden(tip.object())) tip.btn_Next->press();
  }
  EXPECT_EQ(headsShown(), 2u);
  EXPECT_FALSE(SaveManager::gamePause);
}

TEST_F(DialogueTest, TheInterfaceOfTheFirstBattleComesWhateverIsMissing) {
  save.inTeamList.clear();  // not even the first hero
  begin("1|0");
  // Longer than the 9.1 seconds after which the test above finds the interface drawn.
  world.run(10);
  EXPECT_TRUE(GameManager::canvasBG->drawn);
}

TEST_F(DialogueTest, TheFifthLevelTeachesThatPopulationIsBoughtByItself) {
  // Switch 2 starts as off and must be on afterwards, in the battle and in the save. Switch 0
  // shows that the stored map is extended and not replaced.
  world.stores().saveFile.set("IsOn", OrderedMap<int, bool>{{0, true}, {2, false}});
  begin("1|4");
  EXPECT_TRUE(SaveManager::b_autoAlterChoice);
  const auto switches = world.stores().saveFile.get<OrderedMap<int, bool>>("IsOn");
  EXPECT_TRUE(switches.at(0) && switches.at(2)) << "the others stay as they were";
}

TEST_F(DialogueTest, HeroesSayTheirOwnLines) {
  isTold = false;
  begin("1|5");
  UI_RoleChat& chat = *UI_RoleChat::me;
  EXPECT_FALSE(chat.bubble->active()) << "those who wait off the field are silent";
  const Ref<TankAI> nell = place("0|1", "Px=1");
  while (chat.bubble->active()) world.frame();
  // Takes chance out of the calls below. The loop before it waits because a bubble that is still
  // shown keeps out the next one.
  chat._randomPerUP = 1;
  nell->CallRoleChat(RoleChatTrigger::HPMin);
  ASSERT_TRUE(chat.bubble->active());
  const std::string said = chat.des->text;
  EXPECT_TRUE(said == LG::St("chat_nell_hpmin") || said == LG::St("chat_nell_hpmin_2")) << said;
  nell->CallRoleChat(RoleChatTrigger::SkillStart);
  EXPECT_EQ(chat.des->text, said) << "one bubble, and no queue";
  // One second of the world is now 2.8 seconds of battle, and the bubble must outlast it.
  world.clock.setTimeScale(2.8f);
  world.run(1);
  EXPECT_TRUE(chat.bubble->active()) << "nobody reads faster in a faster battle";
}

TEST_F(DialogueTest, WhatAHeroSaysCoversNobodyBesideHim) {
  constexpr float kFace = 40;  // below the bar
  const char* const heroes[] = {"0|1", "13|1", "9|1"};
  for (const char* const hero : heroes) {
    if (!std::ranges::count(save.inTeamList, hero)) addHero(hero);
  }
  begin("1|0");
  std::vector<Ref<TankAI>> row;
  // The size before the insertion names the cell, so the heroes stand on Px=0, Px=1 and Px=2.
  for (const char* const hero : heroes) row.push_back(place(hero, "Px=" + std::to_string(row.size())));
  UI_RoleChat& chat = *UI_RoleChat::me;
  chat._randomPerUP = 1;
  for (const Ref<TankAI>& speaker : row) {
    while (chat.bubble->active()) world.frame();
    world.run(1);
    speaker->CallRoleChat(RoleChatTrigger::HPMin);
    ASSERT_TRUE(chat.bubble->active());
    // The anchored position is taken as the lower left corner, and adding the size gives the
    // opposite one.
    const Vec2 low = chat.bubble->anchoredPosition(), high = low + chat.bubble->rectSize();
    for (const Ref<TankAI>& hero : row) {
      const Vec3 bar = GameManager::gameManager->mainCamera->worldToScreen(hero->hpPosition->position());
      const Vec2 face(bar.x, bar.y - kFace);
      // Being beyond one side of the rectangle is enough. The speaker is checked too, so his own
      // bubble may not hide him either.
      EXPECT_TRUE(face.x < low.x || face.x > high.x || face.y < low.y || face.y > high.y) << chat.des->text;
    }
  }
}

TEST_F(DialogueTest, TheLobbyGoesOnWithTheStoryWhenAChapterWasJustWon) {
  UI_DialogueGuide& guide = world.create("guide")->add<UI_DialogueGuide>();
  // The two lists belong together by index: a win of 1|4 gives 0 for lobby_4, and 1|9 gives 1 for
  // lobby_9. The chapter counts as well, so 2|4 gives -1.
  guide.levelIDs = {"1|>4", "1|>9"};
  guide.dialogueDataNames = {"lobby_4", "lobby_9"};
  world.frame();
  const auto dueAfter = [&](const std::vector<std::string>& news) {
    save.news = news;
    return guide.dueDialogue();
  };
  EXPECT_EQ(dueAfter({"1|4"}), 0);
  EXPECT_EQ(dueAfter({"1|9"}), 1);
  EXPECT_EQ(dueAfter({"2|4"}), -1);
  EXPECT_EQ(dueAfter({}), -1) << "told already";
  save.news = {"2|4"};
  // Here the guide works by itself. It uses up the news even though 2|4 has no dialogue.
  world.run(1);
  EXPECT_TRUE(save.news.empty()) << "nobody is told twice";
}

}  // namespace
}  // namespace game
