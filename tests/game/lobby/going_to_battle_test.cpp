/*
 * Follows the way from the panel of a level into a battle: what the panel writes into the save,
 * what an entry costs and what stops it. The fixture opens the panel of level "1|6" before each
 * test. Pressing btn_goBattle then either ends in the lobby, with a hint or a question, or asks
 * the local cloud, which takes the stamina or refuses. Whether the player has left is read from
 * save.inBattle.
 */
#include "backend/ask.h"
#include "backend/calls/load.h"
#include "content/bundle_manager.h"
#include "lobby/lobby_manager.h"
#include "lobby/ui_level.h"
#include "lobby/ui_level_btn_select.h"
#include "lobby/ui_level_pop.h"
#include "rules/item_rows.h"
#include "support/lobby_test.h"
#include "support/panel_samples.h"
#include "ui/ui_get_way.h"
#include "ui/ui_pop_com.h"

PANEL(level_pop) {
  game::UI_Level::me->BtnNextLevel();
}

namespace game {
namespace {

class GoingToBattleTest : public LobbyTest {
 protected:
  GoingToBattleTest() {
    addHero("11|1");  // stands on the ground
    UI_Level::me->BtnNextLevel();
    world.run(0.5);
  }
  // The operation is static and would outlive a test that started a departure, so it is dropped
  // here.
  ~GoingToBattleTest() override { BundleManager::operation = nullptr; }

  // The lobby and the service each keep a count. Both are set, or they would disagree about
  // whether an entry can be paid.
  void setStamina(int count) { save.dic_HaveItems[kStamina] = service.account().items[kStamina] = count; }
  LocalCloud& service = localCloud();

  UI_LevelPop& pop = *UI_Level::me->pannel_PopLevel->get<UI_LevelPop>();
  bool isLeaving() const { return save.inBattle; }
};

TEST_F(GoingToBattleTest, TheLevelShownIsTheOneFought) {
  EXPECT_EQ(save._getLevelID, "1|6");
  EXPECT_EQ(save._getLevelData.name, "level_1_6");
  EXPECT_EQ(save._sceneID, 3);
  EXPECT_TRUE(save.firstLevel);
  EXPECT_EQ(save.getLevelItems.at("1|520"), 520);
  ASSERT_TRUE(save.getWave);

  pop.SelectHighMode(2);
  EXPECT_EQ(save._getLevelID, "1|6") << "hard opens when the level was won";
  save.dic_levelOpen["1|6"] = 1;
  pop.SelectHighMode(2);
  EXPECT_EQ(save._getLevelID, "2|6");
  EXPECT_EQ(save._difficult, 2);
  pop.SelectHighMode(1);
  // A level that was won before gives half, 520 becoming 260, and the entry "20|20|888" is no
  // longer among the rewards.
  EXPECT_FALSE(save.firstLevel);
  EXPECT_EQ(save.getLevelItems.at("1|520"), 260);
  EXPECT_FALSE(save.getLevelItems.contains("20|20|888"));
}

TEST_F(GoingToBattleTest, AnEmptyTeamStaysAndPaysNothing) {
  setStamina(50);
  save.inTeamList.clear();
  pop.btn_goBattle->press();
  EXPECT_FALSE(UI_PopCom::me->b_iAmOpen);
  world.run(0.5);
  EXPECT_EQ(save.dic_HaveItems[kStamina], 50);
  EXPECT_FALSE(isLeaving());
}

TEST_F(GoingToBattleTest, TheNextStartTellsWhatABattleHasCostThatNobodyEnded) {
  const auto enter = [this] {
    backend.CheckTickets(LevelMode::Normal, 1, 6, save, [] {});
    world.run(0.1);
  };
  service.account().levelStars["1|5"] = 3;
  setStamina(50);
  tell(calls::GetUserItems{}, save);
  world.run(0.1);
  // An entry without a result counts as a battle left, and asking for the message also takes it
  // away. The second entry is followed by SaveLevelToData, so nothing is told.
  enter();
  EXPECT_EQ(backend.takeClosedBattle(), "L_battle_left");
  EXPECT_EQ(backend.takeClosedBattle(), "") << "once";
  enter();
  backend.SaveLevelToData("1|6", 3, 0);
  EXPECT_EQ(backend.takeClosedBattle(), "") << "it was won";
}

TEST_F(GoingToBattleTest, TakesStaminaOrRefuses) {
  // An entry costs 5, so this is one too few.
  setStamina(4);
  pop.btn_goBattle->press();
  world.run(0.5);
  EXPECT_EQ(save.dic_HaveItems[kStamina], 4);
  EXPECT_FALSE(isLeaving());
  EXPECT_EQ(UI_GetWay::me->object().anchoredPosition(), Vec2(0, 0)) << "tells where to get it";

  setStamina(12);
  service.account().levelStars["1|5"] = 3;
  // The second press comes before the world has run: 12 falls to 7, while two payments would leave
  // 2.
  pop.btn_goBattle->press();
  pop.btn_goBattle->press();
  world.run(0.1);
  EXPECT_EQ(service.account().items.at(kStamina), 7) << "paid once";
  EXPECT_TRUE(isLeaving());
}

TEST_F(GoingToBattleTest, ARefusedEntryStaysInTheLobby) {
  // The service wants stars for "1|5" before it lets anyone into "1|6", whatever the lobby shows.
  service.account().levelStars.clear();
  pop.btn_goBattle->press();
  world.run(1);
  EXPECT_FALSE(isLeaving());
  service.account().levelStars["1|5"] = 3;
  pop.btn_goBattle->press();
  world.run(0.1);
  EXPECT_TRUE(isLeaving()) << "the button works again";
}

TEST_F(GoingToBattleTest, WarnsATeamWithNobodyForTheGround) {
  // Keeps just the heroes whose place is the table, so the one added by the fixture goes.
  std::erase_if(save.inTeamList, [&](const std::string& hero) {
    return (*save.dataTankM)[KeyStrings::GetTankLine(hero)].place != Place::Table;
  });
  const int stamina = service.account().items.at(kStamina);
  pop.btn_goBattle->press();
  EXPECT_TRUE(UI_PopCom::me->b_iAmOpen);
  // Closing the question means no, and costs nothing; only buttonOK goes on to the payment.
  UI_PopCom::me->BtnCloseSet();
  EXPECT_EQ(service.account().items.at(kStamina), stamina);
  EXPECT_FALSE(isLeaving());

  pop.btn_goBattle->press();
  UI_PopCom::me->buttonOK->press();
  world.run(0.1);
  EXPECT_EQ(service.account().items.at(kStamina), stamina - 5);
  EXPECT_TRUE(isLeaving());
}

TEST_F(GoingToBattleTest, ComesBackFromTheTeamToTheSameLevel) {
  // Hard is chosen first because "1|6" is what the panel opens with: coming back to "2|6" shows
  // that the choice was kept.
  save.dic_levelOpen["1|6"] = 1;
  pop.SelectHighMode(2);
  LobbyManager::me->LevelToTeamEdit();
  world.run(0.5);
  EXPECT_NE(pop.object().anchoredPosition(), Vec2(0, 0));
  LobbyManager::me->TeamEditExitAndGoLevel();
  world.run(0.5);
  EXPECT_EQ(pop.object().anchoredPosition(), Vec2(0, 0));
  EXPECT_EQ(save._getLevelID, "2|6");
}

}  // namespace
}  // namespace game
