// How battles end, and what they pay.
#include "battle/field/battle_reports.h"
#include "battle/hud/failure_panel.h"
#include "battle/hud/setting_panel.h"
#include "battle/hud/ui_add_population.h"
#include "battle/hud/ui_hp_slider.h"
#include "battle/hud/ui_job_met_des.h"
#include "battle/hud/ui_victory.h"
#include "battle/hud/upgrade_panel.h"
#include "battle/units/tank_ai.h"
#include "engine/ui/input.h"
#include "engine/ui/ui.h"
#include "lobby/ui_loading.h"
#include "support/battle_test.h"
#include "ui/info_image_tip.h"
#include "ui/key_strings.h"
#include "ui/lg.h"
#include "ui/ui_description.h"
#include "ui/ui_description_manager.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_com.h"

namespace game {
namespace {

constexpr int kGold = 1, kExperience = 2, kStamina = 47;

class BattleEndTest : public BattleTest {
 protected:
  FailurePanel& failure() { return *GameManager::gameManager->failurePannel->get<FailurePanel>(); }
  /// Whether the level promises what is given only once.
  bool promisesFirstVictory() {
    return std::ranges::any_of(save.getLevelItems,
                               [](const auto& item) { return item.first.ends_with("|888"); });
  }
  // Sets the counters directly, so that a test can choose how far the battle has come without
  // fighting the waves.
  void passWaves(int over, int all) {
    EnemyOpen::me->_waveOver = over;
    EnemyOpen::me->_waveMax = all;
  }
};

TEST_F(BattleEndTest, ADefeatPaysFromHalfOfTheWavesOn) {
  for (const bool isHalf : {false, true}) {
    begin("1|5");
    const int before = account().items.at(kGold), all = EnemyOpen::me->_waveMax;
    // Rounded so that both values lie right at the border for even and odd counts: of 10 waves 5
    // or 4, of 9 waves also 5 or 4.
    passWaves(isHalf ? (all + 1) / 2 : (all - 1) / 2, all);
    // Far more than the base's 10 health, so that one call ends the battle.
    Home::me->SetDamage(100);
    EXPECT_EQ(account().items.at(kGold) > before, isHalf);
    EXPECT_EQ(failure().grid->childCount() > 0, isHalf);
    // Trying again is offered here only after a defeat that paid nothing.
    EXPECT_EQ(failure().btn_failureRestart->activeSelf(), !isHalf) << "as in the menu";
  }
}

TEST_F(BattleEndTest, WhoeverGivesUpAtOnceWaitsForIt) {
  struct Case {
    int wavesOver, seconds;
    bool waits;
  };
  // Giving up works at once after 10 seconds or after one wave; before both, it has to be waited
  // for.
  for (const auto& [wavesOver, seconds, waits] : {Case{0, 9, true}, {0, 10, false}, {1, 0, false}}) {
    begin("1|5");
    EnemyOpen::me->_waveOver = wavesOver;
    EnemyOpen::me->_nowtimer = seconds;
    SettingPanel::me->OpenPanel();
    SettingPanel::me->ToFailure();
    // The base has fallen exactly if there is no wait, hence the comparison for being unequal.
    EXPECT_NE(Home::hasFallen(), waits) << wavesOver;
    world.run(5);
    EXPECT_NE(Home::hasFallen(), waits) << wavesOver;
    // Now 7 seconds have passed: the wait is longer than 5 seconds and no longer than this.
    world.run(2);
    EXPECT_TRUE(Home::hasFallen());
  }
}

TEST_F(BattleEndTest, ADefeatAdvisesOnlyWhatCanBeDoneNow) {
  for (const int experience : {0, 100'000}) {
    begin("1|5");
    save.dic_levelOpen["1|4"] = 3;  // which lets positions rise
    // Set after begin and before the defeat, because the advice is chosen at the moment the base
    // falls.
    save.dic_HaveItems[kExperience] = experience;
    Home::me->SetDamage(100);
    const Ref<Object>& advice = failure().advice;
    EXPECT_EQ(advice->find("btn_level")->activeSelf(), experience > 0);
    int offered = 0;
    for (int way = 0; way < advice->childCount(); ++way) offered += advice->child(way)->activeSelf();
    EXPECT_TRUE(offered > 0 && offered <= 3) << offered;
  }
  // This is the panel of the second round, where there was experience to spend and the button is
  // shown.
  failure().advice->find("btn_level")->get<Button>()->press();
  EXPECT_EQ(SettingPanel::me->loadingPannle->object().localScale().x, 1);
  EXPECT_GT(save._failGuideID, 0) << "the lobby shows how";
}

TEST_F(BattleEndTest, ADefeatNamesWhatWasInThePlayersHand) {
  // The order of the reasons can be read from the rows. With 120 gold and a free place, an empty
  // field comes first and waiting heroes second; without a place, the unspent gold is named. With
  // 49 gold the advice is about room, or, once population was bought, about standing too far ahead
  // at Px=3. Whoever stood at Px=0 and had bought gets none.
  const struct {
    int gold;
    const char* cell;  ///< where the only hero stands, if any; Px=0 is far from the base
    bool hasRoom;      ///< for those who wait
    bool hasBought;    ///< population
    std::string advice;
  } cases[] = {{120, nullptr, true, false, LG::St("L_fail_nobody")},
               {120, "Px=0", true, false, LG::St("L_fail_waited")},
               {120, "Px=0", false, false, KeyStrings::ReplaceF1(LG::St("L_fail_gold"), "120")},
               {120, nullptr, false, true, ""},
               {49, "Px=3", false, false, LG::St("L_fail_room")},
               {49, "Px=0", false, true, ""},
               {49, "Px=3", false, true, LG::St("L_fail_ahead")}};
  // The advice depends on how far a cell is from the base, so the level's own map is needed
  // instead of map 1.
  isOnOwnMap = true;
  for (const auto& [gold, cell, hasRoom, hasBought, advice] : cases) {
    begin("1|5");
    if (cell) place("13|1", cell);
    // Enough to pay for the population; the gold of the case is set only after the purchase.
    GameManager::gameManager->_gold = 100;
    if (hasBought) UI_AddPopulation::me->AddPopulation();
    // Full means that the limit equals what is used. This comes after the purchase, which would
    // make room again.
    if (!hasRoom) GameManager::gameManager->_popMax = GameManager::gameManager->_popNow;
    GameManager::gameManager->_gold = gold;
    Home::me->SetDamage(100);
    EXPECT_EQ(failure().tx_inHand->object().activeSelf() ? failure().tx_inHand->text : "", advice) << gold;
    GameManager::gameManager->GoldChange(false, 4);  // by a shot that was under way
    // Gold is frozen with the defeat, so that a late reward can't contradict the advice on the
    // panel.
    EXPECT_EQ(GameManager::gameManager->_gold, gold);
  }
}

TEST_F(BattleEndTest, NobodyPausesABattleThatIsLostByTurningToAnotherWindow) {
  begin("1|5");
  Home::me->SetDamage(100);
  GameManager::gameManager->TimeStop();
  // A stopped clock would also stop the panel of the defeat, and the button to go on isn't offered
  // any more.
  EXPECT_GT(gameClock().timeScale(), 0);
  EXPECT_FALSE(GameManager::gameManager->btn_timeRevert->active());
}

TEST_F(BattleEndTest, TheWeeklyChallengeIsFoughtAgainOnlyOnItsDays) {
  begin("1|5");
  chooseLevel((*save.dataLevelChallengeM)[3], "1|10003", LevelMode::Challenge);
  save.hasChallData.remainCount = 1;
  for (const bool isOpen : {true, false}) {
    // A Wednesday and the Thursday after it. One attempt is left on both, so the day alone
    // decides.
    world.clock.setWallClock(DateTime::of({2024, 1, isOpen ? 10 : 11, 12, 0, 0}));
    EXPECT_EQ(canEnterAgain(), isOpen);
  }
}

TEST_F(BattleEndTest, WhoeverHasWonNothingCanOnlyTryAgain) {
  for (const bool isNew : {false, true}) {
    // Without any level in this list the player counts as new, and the lobby is not offered to
    // him.
    if (isNew) save.dic_levelOpen.clear();
    begin("1|0");
    Home::me->SetDamage(100);
    EXPECT_TRUE(failure().btn_failureRestart->activeSelf());
    EXPECT_EQ(failure().object().find("btn_lobby")->activeSelf(), !isNew);
  }
}

TEST_F(BattleEndTest, ADefeatNamesWhoGotThroughMost) {
  begin("1|5");
  // Nobody is placed, so the enemies walk through until the base falls; the limit keeps a battle
  // that doesn't end from hanging the test.
  for (int seconds = 0; !Home::hasFallen() && seconds < 300; ++seconds) world.run(1);
  ASSERT_TRUE(Home::hasFallen());
  int all = 0, most = 0;
  for (const auto& [enemy, count] : Home::me->gotThrough) {
    all += count;
    most = std::max(most, count);
  }
  EXPECT_GE(all, 10) << "as many as the base had health";
  EXPECT_TRUE(failure().culprit->activeSelf());
  // Only the number is compared, because two kinds of enemies could share the highest count.
  EXPECT_TRUE(failure().tx_culprit->text.ends_with("×" + std::to_string(most))) << failure().tx_culprit->text;
}

/// Whoever tries again after a defeat fights for real: it is paid, told and stored.
TEST_F(BattleEndTest, ABattleAfterTheResultIsPaidAndCounts) {
  save.dic_levelOpen.erase("1|5");
  begin("1|5");
  account().levelStars.clear();
  // The five levels before this one are won, so 1|5 is open but not won yet, as the promise of a
  // first victory needs.
  for (int level = 0; level < 5; ++level) account().levelStars["1|" + std::to_string(level)] = 1;
  const int stamina = account().items[kStamina] = 12, price = save._getLevelData._ticketNeed;
  // No wave is passed, so the defeat pays nothing and the next try is free.
  passWaves(0, 10);
  Home::me->SetDamage(100);
  SettingPanel::me->GoRestart();
  world.run(3);
  ASSERT_EQ(account().items.at(kStamina), stamina) << "a defeat that paid nothing may be tried again";
  EXPECT_FALSE(Home::hasFallen());

  GameManager::gameManager->VictorySet();
  world.run(2);
  EXPECT_TRUE(account().levelStars.contains("1|5"));
  EXPECT_TRUE(promisesFirstVictory());
  SettingPanel::me->GoRestart();
  world.run(3);
  // After a victory the new battle has its price, unlike the one after the defeat.
  EXPECT_EQ(account().items.at(kStamina), stamina - price);
  EXPECT_FALSE(promisesFirstVictory());
  EXPECT_EQ(account().news, std::vector<std::string>{"1|5"}) << "the lobby has to tell what that opened";
  const int gold = account().items.at(kGold);
  // The second victory has to be paid again: a battle begun from the result panel counts like one
  // begun in the lobby.
  GameManager::gameManager->VictorySet();
  world.run(2);
  EXPECT_GT(account().items.at(kGold), gold);

  // Stamina is kept by the account and by the save; both are emptied so that neither can pay.
  account().items[kStamina] = save.dic_HaveItems[kStamina] = 0;
  // The reference turns empty when a new battle replaces this one, so it tells whether the restart
  // happened.
  const Ref<GameManager> before = GameManager::gameManager;
  SettingPanel::me->GoRestart();
  world.run(3);
  EXPECT_TRUE(before) << "without stamina the panel stays";
  EXPECT_FALSE(UI_PopCom::me->b_iAmOpen) << "and nobody has to sign in again";
}

TEST_F(BattleEndTest, TheLastEnemyCanTakeTheLastHitPoint) {
  begin("1|5");
  passWaves(10, 10);
  // The base falls first and the victory comes in the same moment; whichever was first stands, so
  // no victory is noted.
  Home::me->SetDamage(10);
  GameManager::gameManager->VictorySet();
  EXPECT_EQ(GameManager::_victoryID, 0);
  EXPECT_TRUE(Home::hasFallen());
}

TEST_F(BattleEndTest, AVictoryShowsWhatItGave) {
  begin("1|5");
  // Half of the base's health, which earns less than the 3 that is stored for this level.
  Home::_hp = 5;
  GameManager::gameManager->VictorySet();
  // A second call must change nothing; if it did, the panel would show the items twice.
  GameManager::gameManager->VictorySet();
  world.run(2);
  const UI_Victory& panel = *GameManager::gameManager->victoryPanel->get<UI_Victory>();
  EXPECT_EQ(panel.iconGrid->childCount(), int(save.serverBackLevelItemArr.items.size()));
  EXPECT_GT(panel.iconGrid->childCount(), 1);
  EXPECT_EQ(save.dic_levelOpen["1|5"], 3) << "the better result stays";
  EXPECT_LT(panel.object().anchoredPosition().x, 1);
}

TEST_F(BattleEndTest, ALateNewStartCostsTheEntry) {
  begin("1|5");
  account().items[kStamina] = save.dic_HaveItems[kStamina] = 12;
  const Ref<GameManager> before = GameManager::gameManager;
  SettingPanel::me->OpenPanel();
  // With waves behind the player a new start is no longer free, so Restart asks first and the
  // button below agrees.
  passWaves(5, 10);
  SettingPanel::me->Restart();
  UI_PopCom::me->buttonOK->press();
  world.run(3);
  EXPECT_EQ(account().items.at(kStamina), 12 - save._getLevelData._ticketNeed);
  EXPECT_FALSE(before) << "a new battle runs";
  // The opening talk of the new battle pauses it, too. Once that has ended, nothing of the menu's
  // pause may be left.
  UI_Dialogue::me->StopAction();
  EXPECT_FALSE(SaveManager::gamePause);
}

TEST_F(BattleEndTest, ALateNewStartThatCantBePaidLosesNothing) {
  begin("1|5");
  account().items[kStamina] = save.dic_HaveItems[kStamina] = 0;
  SettingPanel::me->OpenPanel();
  passWaves(5, 10);
  SettingPanel::me->Restart();
  EXPECT_FALSE(UI_PopCom::me->b_iAmOpen) << "nobody is asked what can only be refused";
  world.run(1);
  // A number other than 0 means that the battle is still open with the backend and can be
  // reported.
  EXPECT_NE(backend.battleID, 0) << "the battle can still be won";
}

TEST_F(BattleEndTest, TheMenuStopsTheBattleUntilItIsClosed) {
  begin("1|5");
  GameManager& battle = *GameManager::gameManager;
  SettingPanel::me->OpenPanel();
  passWaves(5, 10);
  SettingPanel::me->Restart();  // asks first
  // Each of these steps could set the clock going: a closed question, another speed, a window that
  // comes back. While the menu is open, none may.
  UI_PopCom::me->BtnCloseSet();
  battle.SetTimeGameTwo();
  world.setPaused(true);
  world.setPaused(false);
  EXPECT_EQ(gameClock().timeScale(), 0);
  EXPECT_FALSE(battle.btn_timeRevert->active());
  SettingPanel::me->ClosePanel();
  // The speed chosen behind the open menu isn't lost; it holds from the moment the menu closes.
  EXPECT_FLOAT_EQ(gameClock().timeScale(), 2.3f);

  world.setPaused(true);
  battle.SetTimeGameOne();
  // Without the menu a paused battle shows its button to go on, and choosing a speed doesn't end
  // the pause.
  EXPECT_TRUE(battle.btn_timeRevert->active());
  EXPECT_EQ(gameClock().timeScale(), 0);
  SettingPanel::me->EscapePressed();
  EXPECT_GT(gameClock().timeScale(), 0) << "Escape goes on, too";
}

TEST_F(BattleEndTest, EscapeClosesWhatLiesOnTop) {
  begin("1|5");
  UIManager& ui = *UIManager::uiManager;
  ui.jobMettleDesPannel->get<UI_JobMetDes>()->BtnSelectFirst();
  EXPECT_EQ(gameClock().timeScale(), 0) << "the battle waits for the reader";
  ui.CallInfoImageTip("UI/InfoImage1-1", -1, "");
  // The picture lies on top and takes two presses. The explanation beneath it still holds the
  // battle until the third.
  for (int page = 0; page < 2; ++page) SettingPanel::me->EscapePressed();
  EXPECT_FALSE(ui.infoImageTip->object().active());
  EXPECT_EQ(gameClock().timeScale(), 0);
  SettingPanel::me->EscapePressed();
  EXPECT_GT(gameClock().timeScale(), 0);

  place("13|1", "Px=0");
  UpgradePanel& upgrades = *GameManager::gameManager->upgradeTankPanel;
  upgrades.ShowUpgradePanel(cell("Px=0"));
  UI_DescriptionManager::me->OpenDescription(upgrades.object().allBelow<UI_Description>().at(0), true);
  ASSERT_TRUE(UIManager::b_descpriOpen);
  // The description was opened from the upgrade window, so Escape takes it first and leaves the
  // window to the next press.
  SettingPanel::me->EscapePressed();
  EXPECT_FALSE(UIManager::b_descpriOpen);
  EXPECT_TRUE(upgrades.window->active());
  SettingPanel::me->EscapePressed();
  EXPECT_FALSE(upgrades.window->active());
  EXPECT_GT(SettingPanel::me->object().anchoredPosition().x, 1) << "the menu stays away";
}

TEST_F(BattleEndTest, ExplanationsGoWithWhatTheyExplainAndUnderAVictory) {
  begin("1|5");
  place("13|1", "Px=0");
  UpgradePanel& upgrades = *GameManager::gameManager->upgradeTankPanel;
  // Opens a description out of the upgrade window and tells whether it is open. The waits let the
  // window appear before its part is looked up.
  const auto explain = [&] {
    upgrades.ShowUpgradePanel(cell("Px=0"));
    world.run(0.2);
    UI_DescriptionManager::me->OpenDescription(world.find("disposition")->get<UI_Description>(), true);
    world.run(1);
    return UIManager::b_descpriOpen;
  };
  ASSERT_TRUE(explain());
  // Only the window is closed here; the description has to notice by itself within a frame.
  upgrades.CloseUpgradePannel();
  world.frame();
  EXPECT_FALSE(UIManager::b_descpriOpen);

  ASSERT_TRUE(explain());
  GameManager::gameManager->VictorySet();
  world.run(3);
  EXPECT_FALSE(UIManager::b_descpriOpen);
}

/// Nobody chooses what falls under the pointer while he presses something on the field.
TEST_F(BattleEndTest, APressMeantForTheFieldChoosesNothingOnThePanelOfADefeat) {
  addHero("11|1");  // who can stand on the ground, so that no advice covers the panel
  begin("1|5");
  world.run(1);
  // Turns empty as soon as a new battle takes the place of this one, which shows whether a press
  // counted.
  const Ref<GameManager> battle = GameManager::gameManager;
  passWaves(0, 10);
  Home::me->SetDamage(100);
  const auto press = [&] {
    Vec2 place;
    ASSERT_TRUE(world.ui().screenPointOf(*failure().btn_failureRestart, place));
    world.input().movePointer(place);
    world.input().pressButton(0, true);
    world.input().pressButton(0, false);
    world.run(3);
  };
  // The panel has been there for a tenth of a second only, so the first press is ignored. The 3 s
  // that press waits are enough for the second to count.
  world.run(0.1);
  press();
  EXPECT_TRUE(battle) << "the panel is still there";
  press();
  EXPECT_FALSE(battle) << "tried again";
}

TEST_F(BattleEndTest, ATipThatIsReadDoesNotReviveALostBattle) {
  begin("1|5");
  UIManager::uiManager->CallInfoImageTip("UI/InfoImage1-1", -1, "");
  SettingPanel::me->OpenPanel();
  // From 10 seconds on giving up takes effect at once, so the battle is lost while the tip is
  // still open.
  EnemyOpen::me->_nowtimer = 10;
  SettingPanel::me->ToFailure();
  EXPECT_TRUE(Home::hasFallen());
  world.run(3);
  InfoImageTip& tip = *UIManager::uiManager->infoImageTip;
  // The number of pages isn't fixed here; the limit of 9 keeps a tip that won't close from looping
  // forever.
  for (int presses = 0; tip.object().active() && presses < 9; ++presses) tip.btn_Next->press();
  EXPECT_FALSE(tip.object().active());
  // A tip usually lets the battle go on when it closes. Here the defeat came in between, so the
  // pause must stay.
  EXPECT_TRUE(SaveManager::gamePause);
}

TEST_F(BattleEndTest, ABattleLeftAtAnyMomentLeavesNothingBehind) {
  // Brings a battle with two heroes to some moment and leaves it there. The next begin then
  // replaces it, with shots, drags, menus or result panels still under way.
  const auto leaveAfter = [&](double time, auto act) {
    begin("1|5");
    place("0|1", "Px=0");
    place("9|1", "Px=1");
    world.run(time);
    act();
  };
  leaveAfter(0, [] {});
  leaveAfter(20, [] {});
  leaveAfter(5, [] { GameManager::_receviedStarDrag = GameManager::Dragging; });
  leaveAfter(12, [] { SettingPanel::me->OpenPanel(); });
  leaveAfter(12, [] { Home::me->SetDamage(100); });
  leaveAfter(12, [] { GameManager::gameManager->VictorySet(); });
  leaveAfter(1, [&] {
    // Only a second has passed, so giving up is still waiting when the next battle begins and must
    // not end that one.
    SettingPanel::me->ToFailure();
    world.run(1);
  });

  begin("1|0");
  place("13|1", "Px=0");
  place("0|1", "Px=1");
  place("9|1", "Px=4");
  EXPECT_FALSE(UIManager::openWait);
  // A stopped clock or a speed taken over from one of the battles before would show here.
  EXPECT_EQ(gameClock().timeScale(), GameManager::gameManager->_saveTimeScale);
  // Long enough for all waves of an ordinary battle, which has to end in a victory as if nothing
  // had come before it.
  world.run(300);
  EXPECT_EQ(GameManager::_victoryID, 1);
}

TEST_F(BattleEndTest, HelpersComeToBeginnersWhoseBaseIsHit) {
  isOnOwnMap = true;
  begin("1|6");
  for (int hits = 0; hits < 5; ++hits) {
    Home::me->SetDamage(1);
    world.frame();
  }
  std::vector<std::string> helped;
  // The last cell, x=0, is there as a check: helpers come to the first four and not to it.
  for (const char* name : {"x=8", "x=14", "x=15", "x=16", "x=0"}) {
    if (cell(name).tankAI) helped.push_back(name);
  }
  EXPECT_EQ(helped, (std::vector<std::string>{"x=8", "x=14", "x=15", "x=16"}));
  // Helpers take none of the player's population.
  EXPECT_EQ(GameManager::gameManager->_popNow, 0);
  world.run(5);
  // The bar is still full after 5 s, so the helper's time isn't running out as a decoy's does.
  EXPECT_EQ(cell("x=8").tankAI->hpSlider->object().get<UI_HpSlider>()->zsSlider->value(), 1) << "it stays";
  const int heads = GameManager::gameManager->selectTankPanel->childCount();
  cell("x=8").DestroyTank();
  // A fallen hero's head would come back to the panel; the count shows that a helper's doesn't.
  EXPECT_EQ(GameManager::gameManager->selectTankPanel->childCount(), heads) << "a helper can't be placed";
}

}  // namespace
}  // namespace game
