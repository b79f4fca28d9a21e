// The ways from the lobby into the other modes.
#include "backend/ask.h"
#include "backend/calls/load.h"
#include "lobby/lobby_manager.h"
#include "lobby/modes/ui_chong_tu_pane.h"
#include "lobby/modes/ui_pata_button.h"
#include "lobby/modes/ui_pata_layers.h"
#include "lobby/modes/ui_pata_sweep.h"
#include "lobby/ui_level_pop.h"
#include "rules/item_rows.h"
#include "support/lobby_test.h"
#include "support/panel_samples.h"
#include "ui/ui_get_way.h"
#include "ui/ui_pop_com.h"

namespace game {
namespace {

/// Presses a place of the lobby.
void enterMode(const char* place) {
  UIManager::uiManager->main->find(place)->get<Button>()->press();
}

PANEL(tower) {
  // An entry in dic_levelOpen makes a level won, even with 0 stars. Floors 0 to 6 are won here, so
  // the panel opens at floor 7.
  for (int floor = 0; floor < 7; ++floor)
    SaveManager::me->dic_levelOpen["1|" + std::to_string(20000 + floor)] = 0;
  enterMode("btn_tower");
}
PANEL(loop) {
  for (int round = 0; round < 10; ++round)
    SaveManager::me->dic_levelOpen["1|" + std::to_string(40000 + round)] = 0;
  enterMode("btn_loop");
}
PANEL(clash) {
  SaveManager::me->hasChongTuData.remainCount = 3;
  enterMode("btn_clash");
}

PANEL(clash_attempts) {
  // Without diamonds the offer of another attempt is shown as one that can't be paid with them.
  SaveManager::me->dic_HaveItems[kDiamonds] = 0;
  enterMode("btn_clash");
  world().run(0.5);
  LobbyManager::me->lv_chongTuPannel->get<UI_ChongTuPane>()->BtnCallAddCount();
}

class ModesTest : public LobbyTest {
 protected:
  void setWon(int first, int count) {
    for (int i = 0; i < count; ++i) save.dic_levelOpen["1|" + std::to_string(first + i)] = 0;
  }
  /// The layers of a column, "8 9 10* 11-": the one that is shown has a star, locked ones a line.
  static std::string layersOf(const Ref<Object>& panel) {
    std::string layers;
    // The star is found by identity: the pop-up remembers the button of the level it shows, and
    // the loop compares each layer's button with it.
    const Ref<Button> chosen = panel->get<UI_LevelPop>()->btn_selectLevelPage;
    for (const auto& button : panel->get<UI_PataLayers>()->btnGrid->allBelow<UI_PataButton>()) {
      if (!layers.empty()) layers += ' ';
      layers += std::to_string(button->_myLayer);
      if (button->object().get<Button>() == chosen) layers += '*';
      if (button->lockMe) layers += '-';
    }
    return layers;
  }
  // Read while the fixture is built, after the base's constructor, so the lobby must already stand
  // by then.
  const Ref<Object> tower = LobbyManager::me->lv_paTaPannel, loop = LobbyManager::me->lv_xunHuanPannel;
};

TEST_F(ModesTest, TheTowerShowsOneLockedFloor) {
  // Floors 0 to 4 are won, so 5 is the next and is chosen as level 20005; of the rest only 6 is
  // listed.
  setWon(20000, 5);
  enterMode("btn_tower");
  EXPECT_EQ(layersOf(tower), "0 1 2 3 4 5* 6-");
  EXPECT_EQ(save._getLevelID, "1|20005");
}

TEST_F(ModesTest, AWonTowerStaysOpenToItsLastFloor) {
  const int floors = save.dataLevelPataM->Count();
  // With every floor won the next number would be `floors`, which has no row in the table. The
  // choice has to stop at floors - 1, and since that floor is won it can be swept.
  setWon(20000, floors);
  enterMode("btn_tower");
  EXPECT_EQ(save._getLevelID, "1|" + std::to_string(20000 + floors - 1));
  EXPECT_EQ(layersOf(tower).find('-'), std::string::npos);
  EXPECT_TRUE(tower->get<UI_PataSweep>()->btn_saodang1->clickable);
}

TEST_F(ModesTest, TheLoopShowsFourRoundsBelowTheNextOne) {
  // Rounds 0 to 11 are won and 12 is next. The column begins at 12 - 4 = 8 and ends at 17, which
  // makes ten layers, the last five of them locked.
  setWon(40000, 12);
  enterMode("btn_loop");
  EXPECT_EQ(layersOf(loop), "8 9 10 11 12* 13- 14- 15- 16- 17-");
  EXPECT_TRUE(loop->get<UI_PataLayers>()->btn_callRank->activeSelf());
}

TEST_F(ModesTest, TheLoopTellsThatItStaysInARound) {
  // Set before the panel opens, because the toggle has to take its state from the save at that
  // moment.
  save.b_xhReBattle = true;  // chosen before the last battle
  enterMode("btn_loop");
  EXPECT_TRUE(loop->find("toggle_reBattle")->get<Toggle>()->isOn());
}

TEST_F(ModesTest, ASweepNeedsAllItsTickets) {
  constexpr int kFloor = 10;  // takes two tickets
  LocalCloud& service = localCloud();
  setWon(20000, kFloor + 1);
  // The service keeps its own record of won levels, apart from the save that setWon fills, so
  // floor 10 has to be won in both.
  service.account().levelStars["1|20010"] = 0;
  const auto setTickets = [&](int count) {
    // Both sides get the same count, so that the game and the service agree on what there is to
    // spend.
    save.dic_HaveItems[kTowerTickets] = service.account().items[kTowerTickets] = count;
  };
  enterMode("btn_tower");
  UI_PataSweep& sweep = *tower->get<UI_PataSweep>();
  EXPECT_FALSE(sweep.btn_saodang5->clickable) << "the next floor isn't won";
  // The tower's column starts at floor 0, so the child's index is also the floor's number.
  tower->get<UI_PataLayers>()->btnGrid->child(kFloor)->get<Button>()->press();
  ASSERT_TRUE(sweep.btn_saodang5->clickable);
  // Five sweeps of two tickets need 10. With 9 nothing may be spent, not even the 8 that four
  // sweeps would take.
  setTickets(9);
  sweep.btn_saodang5->press();
  world.run(0.5);
  EXPECT_EQ(service.account().items[kTowerTickets], 9);
  setTickets(10);
  sweep.btn_saodang5->press();
  world.run(0.5);
  EXPECT_EQ(service.account().items[kTowerTickets], 0);
  EXPECT_FALSE(sweep.btn_saodang5->clickable) << "rests a while";
  // The button wakes up although no ticket is left: it depends on the won floor and the rest,
  // while the tickets are looked at when it is pressed.
  world.run(4);
  EXPECT_TRUE(sweep.btn_saodang5->clickable);
}

TEST_F(ModesTest, ADayBringsClashesWhileTheyAreAwaited) {
  // Ten seconds before midnight, so the 20 seconds below carry the open panel into the next day.
  world.clock.setWallClock(DateTime::of({2030, 1, 1, 23, 59, 50}));
  tell(calls::GetUserItems{}, save);
  world.run(0.1);
  Account& account = keptAccount();
  // Taken away only after the load has run on the new date, so that nothing it brings can
  // overwrite the 0.
  account.attempts.clashes = 0;
  enterMode("btn_clash");
  world.run(0.5);
  UI_ChongTuPane& pane = *LobbyManager::me->lv_chongTuPannel->get<UI_ChongTuPane>();
  EXPECT_EQ(pane.tx_remainCount->text, "0");
  // Nobody reopens the panel or presses anything here; the new count has to reach it while it is
  // on the screen.
  world.run(20);
  EXPECT_EQ(pane.tx_remainCount->text, "3");
  EXPECT_TRUE(pane.btn_chongNormal->clickable);
}

TEST_F(ModesTest, WhoCantPayForAnotherClashSeesItAndIsShownWhereToGetIt) {
  save.dic_HaveItems[kDiamonds] = 0;
  save.dic_HaveItems[kGold] = 50'000;
  enterMode("btn_clash");
  world.run(0.5);
  LobbyManager::me->lv_chongTuPannel->get<UI_ChongTuPane>()->BtnCallAddCount();
  UI_PopCom& box = *UI_PopCom::me;
  // The OK button stands for the diamonds, which are missing, and the other one for the gold, of
  // which there is enough. The look is the only difference: the OK button can still be pressed and
  // then shows where diamonds come from.
  EXPECT_EQ(box.buttonOK->object().get<Image>()->shape, "button off");
  EXPECT_EQ(box.buttonOther->object().get<Image>()->shape, "button secondary");
  box.buttonOK->press();
  EXPECT_TRUE(box.b_iAmOpen) << "gold would do";
  EXPECT_FALSE(isHidden(UI_GetWay::me->object()));
  UIManager::uiManager->SetAllPannelClose();  // as a guide to the diamonds does
  EXPECT_FALSE(box.b_iAmOpen);
  EXPECT_TRUE(isHidden(*LobbyManager::me->lv_chongTuPannel));
  // All questions share this one box, so the next call has to give the OK button its usual look
  // back.
  box.CallPopCom("", "");
  EXPECT_EQ(box.buttonOK->object().get<Image>()->shape, "button primary");
}

TEST_F(ModesTest, AClashIsFoughtAgainstTheTeamThatIsShown) {
  addHero("11|1");  // stands on the ground
  save.hasChongTuData.remainCount = 3;
  enterMode("btn_clash");
  world.run(0.5);
  UI_ChongTuPane& pane = *LobbyManager::me->lv_chongTuPannel->get<UI_ChongTuPane>();
  const Attempts& attempts = keptAccount().attempts;
  // Copied as a number, because `attempts` refers to the account itself and changes with the
  // battle.
  const int left = attempts.clashes;
  pane.btn_chongHard->press();
  world.run(0.5);
  const std::vector<std::string>& team = TYMode_DataManager::me->inTeamList;
  ASSERT_FALSE(team.empty());
  // The team that was loaded for the battle is traced back from its first hero to his row and
  // picture, which must be the one the pane showed before the press.
  const TankDataClass& first = (*save.dataTankM)[KeyStrings::GetTankLine(team[0])];
  EXPECT_EQ(pane.im_hard->sprite, Lookups::GetHeroSmallSprite(first.headCath));
  EXPECT_EQ(SaveManager::ty_tuyangData.name, pane.tx_hardName->text);
  EXPECT_EQ(attempts.clashes, left - 1);
  EXPECT_TRUE(save.inBattle);
}

}  // namespace
}  // namespace game
