// The harbour: the player sees what waits there, and unloads it.
#include "rules/harbour.h"

#include <set>

#include "features/harbour/ui_auto_income.h"
#include "features/roster/ui_team_edit.h"
#include "lobby/lobby_manager.h"
#include "lobby/ui_level.h"
#include "lobby/ui_level_btn_select.h"
#include "lobby/ui_level_pop.h"
#include "lobby/ui_new_game_mask.h"
#include "rules/item_rows.h"
#include "support/lobby_test.h"
#include "support/panel_samples.h"
#include "ui/ui_get_way.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_com.h"

namespace game {
namespace {

/// The last collection was so long ago.
void beAway(int minutes) {
  Account& account = keptAccount();
  // What waits in the harbour is counted from the saved time, so moving it back replaces real
  // waiting; thirty minutes bring thirty stamina.
  account.savedTime = gameClock().utcNow().plusSeconds(-60. * minutes).text();
}

/// Wednesday of the third harbour's week.
void sailToWreck() {
  gameClock().setWallClock(DateTime::of({2024, 1, 24, 12, 0, 0}));
  // The clock has just jumped, so the measured time difference is dropped and has to be measured
  // again.
  SaveManager::me->jetLagMinutes = SaveManager::kNotMeasured;
}

}  // namespace

PANEL(harbour) {
  beAway(400);
  UI_AutoIncome::me->GetCheckAutoIncome();
}
PANEL(harbour_rates) {
  beAway(1);
  UI_AutoIncome::me->GetCheckAutoIncome();
  SaveManager::me->newGameInfoOver = {4};  // knows the picture that explains them
  UI_AutoIncome::me->OpenDetail();
}
PANEL(weekly_challenge) {
  sailToWreck();
  if (!UI_AutoIncome::me->isShown()) UI_AutoIncome::me->GetCheckAutoIncome();
  // The way to the challenge opens after the service has answered, so the panel gets time before
  // the press.
  world().run(1.5);
  UI_AutoIncome::me->BtnGoKaiTuo();
}
PANEL(not_enough_stamina) {
  beAway(30);
  UI_GetWay::me->CallSetMe(kStamina);
}

namespace {

using HarbourPanelTest = LobbyTest;

TEST_F(HarbourPanelTest, AsksBeforeSomethingIsLostAndUnloadsOnce) {
  Account& account = keptAccount();
  // Service and lobby keep separate counts, so both are set; otherwise the question and the
  // unloading would start from different numbers.
  account.items[kStamina] = save.dic_HaveItems[kStamina] = 195;
  EXPECT_EQ(harbourLimit(kStamina), save._tiliMax);
  EXPECT_EQ(harbourLimit(kTowerTickets), save._pataTicketMax);
  beAway(30);
  UI_AutoIncome& harbour = *UI_AutoIncome::me;
  harbour.GetCheckAutoIncome();
  world.run(2);
  EXPECT_EQ(harbour.dic_cangetItem_count.at(kStamina), 30);

  harbour.btn_GetItem->press();
  ASSERT_TRUE(UI_PopCom::me->b_iAmOpen);
  EXPECT_NE(UI_PopCom::me->tx_des->text.find("[195/200]"), std::string::npos);
  EXPECT_EQ(account.items[kStamina], 195) << "not yet";
  UI_PopCom::me->buttonOK->press();
  world.run(1);
  EXPECT_EQ(account.items[kStamina], 200);
  // Five of the thirty fit between 195 and the limit of 200, and the other 25 stay in the harbour.
  EXPECT_EQ(harbour.dic_cangetItem_count, (OrderedMap<int, int>{{kStamina, 25}})) << "found no room";

  // Sets both counts and opens the panel anew, so that it judges the room by the new stamina.
  const auto openAgain = [&](int stamina) {
    account.items[kStamina] = save.dic_HaveItems[kStamina] = stamina;
    harbour.BtnCloseSet();
    harbour.GetCheckAutoIncome();
    world.run(2);
  };
  openAgain(200);
  EXPECT_FALSE(harbour.btn_GetItem->clickable) << "still no room";
  openAgain(100);
  EXPECT_FALSE(harbour.tip_null->activeSelf());
  harbour.btn_GetItem->press();
  world.run(1);
  // There is room for all of the 25 that were left, so 100 becomes 125 and nothing waits any more.
  EXPECT_EQ(account.items[kStamina], 125);
  EXPECT_TRUE(harbour.tip_null->activeSelf());
}

TEST_F(HarbourPanelTest, ShowsWhatComesWhileItIsOpen) {
  UI_AutoIncome& harbour = *UI_AutoIncome::me;
  harbour.GetCheckAutoIncome();
  world.run(2);
  EXPECT_TRUE(harbour.tip_null->activeSelf());
  beAway(30);
  // The saved time moved while the panel was open. It has to notice that by itself within these
  // six minutes, as nobody opens it again.
  world.run(365);
  EXPECT_FALSE(harbour.tip_null->activeSelf());
  EXPECT_TRUE(harbour.btn_GetItem->clickable);
}

TEST_F(HarbourPanelTest, AHarbourHasItsLevelsAndItsDearHeroes) {
  sailToWreck();
  addHero("26|1");  // one of those who cost more
  // The hero carries a weapon, which is part of the cost checked below.
  save.dic_chKey_WeaKey["26|1"] = "40|4|9";
  save.dic_WeaKey_Att["40|4|9"] = save.GetNewWeaAttDic(40);
  UI_AutoIncome& harbour = *UI_AutoIncome::me;
  harbour.GetCheckAutoIncome();
  world.run(2);
  harbour.nextOpenPoint->getBelow<Button>()->press();
  EXPECT_FALSE(harbour.allChap->active()) << "next week";
  harbour.nowOpenPoint->getBelow<Button>()->press();
  world.run(0.1);
  const auto levels = harbour.allChap->find("harbour_levels")->allBelow<UI_LevelBtnSelect>();
  ASSERT_EQ(levels.size(), 5u);
  EXPECT_EQ(levels[4]->_chllLevelLine, 14);
  EXPECT_TRUE(levels[0]->openLevel);
  EXPECT_FALSE(levels[1]->openLevel);
  // Noting the first level as won opens the next one, but the button learns of it when AwakeSet
  // runs again.
  save.dic_levelOpen["1|10010"] = 0;
  levels[1]->AwakeSet();
  EXPECT_TRUE(levels[1]->openLevel);
  EXPECT_EQ(save.list_DownPopRoles, (OrderedMap<int, int>{{26, 15}, {10, 15}, {2, 15}}));
  EXPECT_EQ(harbour.downRoleHeads[0]->find("tx_Cost")->get<Label>()->text, "20") << "with the weapon";
  EXPECT_EQ(harbour.downRoleHeads[1]->find("tx_Cost")->get<Label>()->text, "19") << "not on the team";

  levels[1]->object().get<Button>()->press();
  EXPECT_EQ(save._getLevelID, "1|10011");
  const UI_LevelPop& pop = *UI_Level::me->pannel_PopLevel->get<UI_LevelPop>();
  EXPECT_TRUE(pop.mark_downPop->active());
  // Going to the team closes the harbour; leaving the team must bring back the harbour, the
  // level's panel in its place and the chosen level.
  LobbyManager::me->LevelToTeamEdit();
  world.run(0.5);
  EXPECT_FALSE(harbour.iAmOpen);
  UI_TeamEdit::me->btn_close->press();
  world.run(2);
  EXPECT_TRUE(harbour.iAmOpen);
  EXPECT_EQ(pop.object().anchoredPosition(), Vec2(0, 0));
  EXPECT_EQ(save._getLevelID, "1|10011");
  EXPECT_FALSE(save.list_DownPopRoles.empty());
}

TEST_F(HarbourPanelTest, TheWayToTheChallengeWaitsForTheService) {
  sailToWreck();
  // The answer is held back for 240 frames, so after one second the button must still be locked.
  localCloud().troubles["PlayModeWeek"].frames = 240;
  UI_AutoIncome& harbour = *UI_AutoIncome::me;
  harbour.GetCheckAutoIncome();
  world.run(1);
  EXPECT_FALSE(harbour.btn_goKaiTuo->clickable);
  world.run(4);
  EXPECT_FALSE(harbour.btn_goKaiTuo->clickable) << "a battle of the story has to be won first";
  // The mask is what still holds the button once the service has answered. It is put away by hand,
  // in place of winning the battle, and the panel opens again to take that into account.
  harbour.btn_goKaiTuo->object().getBelow<UI_NewGameMask>()->object().setActive(false);
  harbour.BtnCloseSet();
  harbour.GetCheckAutoIncome();
  world.run(5);
  EXPECT_TRUE(harbour.btn_goKaiTuo->clickable);
}

TEST_F(HarbourPanelTest, AHarderChallengeTellsOfStrongerEnemies) {
  sailToWreck();
  UI_AutoIncome& harbour = *UI_AutoIncome::me;
  harbour.GetCheckAutoIncome();
  world.run(2);
  harbour.nowOpenPoint->getBelow<Button>()->press();
  world.run(0.1);
  harbour.allChap->find("harbour_levels")->getBelow<UI_LevelBtnSelect>()->object().get<Button>()->press();
  UI_LevelPop& pop = *UI_Level::me->pannel_PopLevel->get<UI_LevelPop>();
  // Joins the words on all enemies with the first label found among their heads, so a change in
  // either makes a different text.
  const auto strength = [&] { return pop.tx_allEnemies->text + pop.gridEnemyHeads->getBelow<Label>()->text; };
  for (auto& [hero, level] : save.dic_ChKey_Level) level = 15;
  // The two easier difficulties are noted as won, so that 2 and 3 can be chosen.
  for (const char* const level : {"1|10010", "2|10010"}) save.dic_levelOpen[level] = 0;
  std::set<std::string> words;
  for (const int difficulty : {1, 2, 3}) {
    pop.SelectHighMode(difficulty);
    words.insert(strength());
  }
  // The set drops equal texts, so three entries mean that each difficulty says something
  // different.
  EXPECT_EQ(words.size(), 3u) << testing::PrintToString(words);
}

}  // namespace
}  // namespace game
