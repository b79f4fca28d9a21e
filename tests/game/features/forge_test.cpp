// The forge in the lobby: the player starts jobs, shortens them, and takes what was made.
#include "features/bag/ui_break.h"
#include "features/forge/ui_build.h"
#include "features/forge/ui_build_set.h"
#include "features/forge/ui_build_speed_up.h"
#include "features/forge/ui_item.h"
#include "features/forge/ui_once_break.h"
#include "features/weapons/ui_device_bag.h"
#include "features/weapons/ui_device_head.h"
#include "features/weapons/ui_device_synthetic.h"
#include "features/weapons/ui_weapon_bag.h"
#include "rules/dismantling.h"
#include "rules/item_rows.h"
#include "service/belongings.h"
#include "service/local_cloud.h"
#include "service/saved_game.h"
#include "support/lobby_test.h"
#include "support/meet_account.h"
#include "support/panel_samples.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_com.h"
#include "ui/ui_pop_show_item.h"

namespace game {
namespace {

// Puts an account with a set of benches into the lobby, brings panels into states worth seeing,
// and checks what presses do to benches and belongings. ForgePanelTest fills the forge in its
// constructor, so its tests start from the same jobs. They press buttons or call the panels
// directly, let time pass with world.run, because answers come later, and then compare the panels
// with save, the lobby's own copy of the belongings. Where the service has to disagree with the
// lobby, a test changes keptAccount or sets troubles in the LocalCloud.
constexpr int kBlueprint = 13, kCase = 27;

// The start is put back by the minutes already passed, so 120 minutes with 90 passed leave 30. A
// job whose time has run out still gets the status making; being done follows from the clock
// alone.
ForgeLine job(const std::string& makes, int minutes, int passed) {
  return {.status = ForgeStatus::making,
          .startTime = gameClock().utcNow().plusSeconds(-60. * passed).text(),
          .makeMinutes = minutes,
          .overKey = makes};
}

/// One bench makes something, one is done, one free, one locked.
void fillForge() {
  meetAccount([](Account& account) {
    account.levelStars = {{"1|1", 3}, {"1|20019", 3}, {"1|20044", 3}};
    // The tests count on these amounts: twelve reels are too few for the thirty minutes left on
    // the first bench, and seven blueprints and 14 alloys become 6 and 11 after one job with three
    // alloys.
    account.items = {{kGold, 5000}, {kDiamonds, 400}, {kAlloy, 14}, {kTimeReels, 12}, {kBlueprint, 7},
                     {14, 1},       {kCase, 3},       {28, 1},      {kScrap, 0}};
    account.forge.weapon[0] = job("18|4", 120, 90);
    account.forge.weapon[0].weapon = newWeapon(18, 4);
    // Ten minutes past its end, so this is the weapon bench that can be emptied.
    account.forge.weapon[1] = job("30|3", 120, 130);
    account.forge.weapon[1].weapon = newWeapon(30, 3);
    account.forge.device[1] = job("30", 60, 10);
    account.forge.device[2] = job("32", 480, 500);
    account.forge.sureCount = 860;
  });
}

void openForge(int tab) {
  UI_PopCom::me->BtnCloseSet();
  // The tab is set before the panel opens; 0 stands for the weapon benches and 1 for those of
  // devices.
  UI_Build::me->status = ForgeTab(tab);
  UI_Build::me->BtnOpenSet();
}

}  // namespace

PANEL(forge) {
  fillForge();
  openForge(0);
  UI_BuildSet::me->LayIn(kBlueprint);
}
PANEL(forge_reels) {
  fillForge();
  openForge(0);
  UI_Build::me->weaBuild[0]->BtnToOverMake();
}
PANEL(forged_weapon) {
  fillForge();
  openForge(0);
  UI_Build::me->weaBuild[1]->ShowProduct();
}
PANEL(forge_cases) {
  fillForge();
  // fillForge doesn't touch the first device bench, so it is opened here to have a free one in
  // view.
  meetAccount([](Account& account) { account.forge.device[0].status = ForgeStatus::open; });
  openForge(1);
}
PANEL(forge_of_a_beginner) {
  meetAccount([](Account& account) {
    account.forge = {};
    account.levelStars = {{"1|0", 1}};
  });
  // The lobby's record of levels is replaced too, so that it knows the same single level as the
  // account.
  SaveManager::me->dic_levelOpen = {{"1|0", 1}};
  openForge(0);
}
PANEL(break_up_many) {
  UI_WeaponBag::me->BtnOpenSet();
  UI_OnceBreak::me->CallMe(0);
}
PANEL(device_merge) {
  // Topped up to nine, so the indices 4 to 6 used below exist however many devices the account
  // had.
  meetAccount([](Account& account) {
    while (account.devices.size() < 9) addDevice(account, 1);
  });
  UI_DeviceSynthetic::me->PageToMeSet();
  for (int i = 4; i < 7; ++i)
    UI_DeviceSynthetic::me->UpToSyn(SaveManager::me->list_HaveDevice[std::size_t(i)]);
}

namespace {

class ForgePanelTest : public LobbyTest {
 protected:
  ForgePanelTest() { fillForge(); }
  UI_BuildLine& bench(int line) { return *forge.weaBuild[std::size_t(line)]; }
  // These references are bound before the constructor's body runs, so the panels must already
  // exist when LobbyTest has been constructed.
  UI_Build& forge = *UI_Build::me;
  UI_BuildSet& setUp = *UI_BuildSet::me;
};

TEST_F(ForgePanelTest, ABlueprintBecomesAWeapon) {
  forge.BtnOpenSet();
  // Benches 0 and 1 hold jobs, so the choice falls on the third.
  EXPECT_TRUE(bench(2).chosen->activeSelf()) << "the first free one";
  setUp.btn_startMake->press();
  EXPECT_EQ(bench(2).status(), ForgeStatus::open) << "nothing is laid in";
  setUp.btn_bPrintIn->press();
  for (int i = 0; i < 3; ++i) setUp.btn_addCHJ->press();
  EXPECT_EQ(setUp.tx_perQ3->text, "11.5%");
  setUp.btn_startMake->press();
  world.run(0.5);
  EXPECT_EQ(bench(2).status(), ForgeStatus::making);
  EXPECT_EQ(save.dic_HaveItems[kBlueprint], 6);
  EXPECT_EQ(save.dic_HaveItems[kAlloy], 11);
  // Half a second after the start the button that shortens the job is still locked; six seconds
  // later it has opened.
  EXPECT_FALSE(bench(2).btn_toOver->clickable) << "not pressed by accident";
  world.run(6);
  EXPECT_TRUE(bench(2).btn_toOver->clickable);

  EXPECT_TRUE(forge.redPoint_Wea->activeSelf());
  const std::size_t weapons = save.list_BagHaveWeapons.size();
  bench(1).btn_takeAll->press();
  world.run(1);
  EXPECT_EQ(save.list_BagHaveWeapons.size(), weapons + 1);
  EXPECT_EQ(bench(1).status(), ForgeStatus::open);
  // No other weapon bench is done: the first has half an hour to go and the third has just begun.
  EXPECT_FALSE(forge.redPoint_Wea->activeSelf());
}

TEST_F(ForgePanelTest, SaysWhatItDoesWhileTheServiceTakesLong) {
  for (const char* function : {"BuildTimeUp", "TakeBuildItem"})
    dynamic_cast<LocalCloud&>(backend.cloud()).troubles[function].frames = 60;
  forge.BtnOpenSet();
  const Object& wait = *UIManager::uiManager->waitBuyPannle;
  bench(0).BuildTimeUp(1);
  world.run(0.2);
  // A short wait goes unmarked: nothing covers the screen after 0.2 seconds, the sign is there
  // after 0.7, and it goes once the answer has come.
  EXPECT_FALSE(wait.activeSelf());
  world.run(0.5);
  EXPECT_TRUE(wait.activeSelf());
  world.run(3);
  EXPECT_FALSE(wait.activeSelf());

  bench(1).btn_takeAll->press();
  world.run(0.2);
  EXPECT_EQ(bench(1).tx_des->text, "Clearing the bench…");
  world.run(2);
  EXPECT_EQ(bench(1).status(), ForgeStatus::open);
}

TEST_F(ForgePanelTest, AnAlloyComesAndGoesWithAMasterBlueprint) {
  constexpr int kMaster = 14;
  forge.BtnOpenSet();
  setUp.LayIn(kMaster);
  EXPECT_EQ(setUp.tx_perQ4->text, "100%");
  // Laying in another blueprint replaces the first, and the chance must fall back with it instead
  // of staying at 100%.
  setUp.LayIn(kBlueprint);
  EXPECT_EQ(setUp.tx_perQ4->text, "4%");
}

TEST_F(ForgePanelTest, ReelsShortenAJobAndDiamondsHelpOut) {
  forge.BtnOpenSet();
  world.run(0.5);
  // The second click follows at once, when the reels have just been opened, and must not be taken
  // as a wish to pay.
  for (int click = 0; click < 2; ++click) clickOn(bench(0).btn_toOver->object());
  UI_BuildSpeedUp& reels = *UI_BuildSpeedUp::me;
  ASSERT_TRUE(reels.Opening);
  EXPECT_FALSE(UI_PopCom::me->b_iAmOpen) << "a double click doesn't ask for diamonds";
  reels.BtnToMax();
  // The slider stops at the smaller of what is needed and what is owned: 30 minutes are left, but
  // there are 12 reels.
  EXPECT_EQ(reels.the_slider->value(), 12) << "thirty are needed";
  reels.BtnUse();
  world.run(2);
  EXPECT_EQ(save.dic_HaveItems[kTimeReels], 0);
  // Twelve reels take off twelve minutes, and 30 - 12 leaves 18. The five seconds allow for the
  // time that passes meanwhile.
  EXPECT_NEAR(bench(0).secondsLeft(), 18 * 60, 5);

  // With the reels used up the same button turns to diamonds, one for each minute begun or left:
  // 17 don't pay for 18 minutes, while 400 leave 382.
  save.dic_HaveItems[kDiamonds] = 17;
  bench(0).btn_toOver->press();
  EXPECT_FALSE(UI_PopCom::me->b_iAmOpen) << "eighteen are needed";
  save.dic_HaveItems[kDiamonds] = 400;
  bench(0).btn_toOver->press();
  ASSERT_TRUE(UI_PopCom::me->b_iAmOpen);
  EXPECT_NE(UI_PopCom::me->tx_des->text.find("18 diamonds"), std::string::npos);
  UI_PopCom::me->buttonOK->press();
  world.run(1);
  EXPECT_EQ(save.dic_HaveItems[kDiamonds], 382);
  EXPECT_EQ(bench(0).status(), ForgeStatus::over);
}

TEST_F(ForgePanelTest, ARefusalLeavesTheBenchFree) {
  forge.BtnOpenSet();
  setUp.LayIn(kBlueprint);
  // Taken from the service's account alone, so the lobby still believes in its blueprints and
  // sends the job, which is then refused.
  keptAccount().items[kBlueprint] = 0;
  setUp.btn_startMake->press();
  world.run(1);
  EXPECT_EQ(bench(2).status(), ForgeStatus::open);
  EXPECT_TRUE(bench(2).chosen->active());
  setUp.BtnCloseSet();
  EXPECT_TRUE(bench(2).btn_callSet->object().active());
}

TEST_F(ForgePanelTest, WhatGoesIsToldBefore) {
  std::string plain, epic;
  meetAccount([&](Account& account) {
    plain = addWeapon(account, 14, 0);
    epic = addWeapon(account, 30, 3);
  });
  const int scrap = save.dic_HaveItems[kScrap];
  UI_OnceBreak& breaking = *UI_OnceBreak::me;
  breaking.CallMe(0);
  // Chooses quality 3, which the weapon 30 has; the other one has quality 0 and has to survive.
  breaking.toggles[3]->set(true);
  EXPECT_NE(breaking.tx_gives->text.find(std::to_string(scrapOf(3))), std::string::npos);
  breaking.btn_goBreak->press();
  ASSERT_TRUE(UI_PopCom::me->b_iAmOpen) << "asks first";
  UI_PopCom::me->buttonOK->press();
  world.run(1);
  EXPECT_FALSE(save.dic_WeaKey_Att.contains(epic));
  EXPECT_TRUE(save.dic_WeaKey_Att.contains(plain));
  EXPECT_EQ(save.dic_HaveItems[kScrap], scrap + scrapOf(3));
}

TEST_F(ForgePanelTest, WhoHasNothingToBreakUpIsToldSoAtOnce) {
  const std::string device = save.list_HaveDevice.at(0);
  save.list_HaveDevice = {device};
  // The one device left is locked, so it doesn't count as something to break up.
  save.dic_devKey_LockStatus[device] = 1;
  save.list_BagHaveWeapons = {};
  save.dic_HaveTalentBook = {};
  UI_OnceBreak& breaking = *UI_OnceBreak::me;
  // Both panels start out hidden, so if one is visible later, the call has opened it.
  breaking.BtnClseMe();
  UI_Break::me->BtnCloseSet();
  for (const int kind : {0, 1, 2}) {
    breaking.CallMe(kind);
    EXPECT_TRUE(isHidden(breaking.object())) << kind;
  }
  UI_Break::me->BtnOpenSet();
  EXPECT_TRUE(isHidden(UI_Break::me->object()));
  UI_DeviceBag::me->BtnOpenSet();
  EXPECT_EQ(UI_DeviceBag::me->btn_breakMore->object().get<Image>()->shape, "button off");
  // One unlocked device is enough for the panel to open again.
  save.dic_devKey_LockStatus[device] = 0;
  breaking.CallMe(1);
  EXPECT_FALSE(isHidden(breaking.object()));
}

TEST_F(ForgePanelTest, FiveDevicesAreChosenAndMerged) {
  std::vector<std::string> keys;
  meetAccount([&](Account& account) {
    // The first six have quality 0 and the last, keys[6], has quality 2.
    for (int i = 0; i < 7; ++i) keys.push_back(addDevice(account, i == 6 ? 2 : 0));
  });
  UI_DeviceSynthetic& merging = *UI_DeviceSynthetic::me;
  merging.PageToMeSet();
  // Four of a kind and one that differs fill the five slots, so pressing merge must use up
  // nothing.
  for (const int i : {0, 1, 2, 3, 6}) merging.UpToSyn(keys[std::size_t(i)]);
  merging.btn_merge->press();
  world.run(2);
  EXPECT_TRUE(save.dic_DevKey_Att.contains(keys[0])) << "one differs";
  // A click on the fifth slot takes the odd device out and makes room for keys[4].
  merging.slots[4]->OnClick();
  merging.UpToSyn(keys[4]);
  merging.btn_merge->press();
  world.run(2);
  EXPECT_FALSE(save.dic_DevKey_Att.contains(keys[0]));
  const Ref<UI_DeviceHead> first = merging.synBagGrid->child(0)->get<UI_DeviceHead>();
  EXPECT_EQ(first->_qualityID, 1) << "the new one comes first";
  EXPECT_TRUE(first->redPoint->activeSelf());
}

TEST_F(ForgePanelTest, OnlyWhatWasChosenIsBrokenUpHoweverLongTheLocksTake) {
  std::string sword, device;
  meetAccount([&](Account& account) {
    sword = addWeapon(account, 14, 0);
    device = addDevice(account, 0);
  });
  dynamic_cast<LocalCloud&>(backend.cloud()).troubles["SetLockStatus"].frames = 120;
  // Marks the locks as changed, so they have to be sent before anything is broken up, and that
  // answer is slow.
  backend.b_lockChge = true;
  UI_OnceBreak::me->CallMe(0);
  UI_OnceBreak::me->toggles[0]->set(true);
  UI_OnceBreak::me->btn_goBreak->press();
  world.run(1);
  // The panel turns to devices while the locks are still under way. The device has the same
  // quality as the sword, so a choice read again after the wait would hit it.
  UI_OnceBreak::me->CallMe(1);
  world.run(2);
  EXPECT_FALSE(save.dic_WeaKey_Att.contains(sword));
  EXPECT_TRUE(save.dic_DevKey_Att.contains(device));
}

TEST_F(ForgePanelTest, ADeviceFittedWhileTheDiskWasFullIsSpared) {
  std::string weapon, fitted, loose;
  meetAccount([&](Account& account) {
    weapon = addWeapon(account, 14, 0);
    account.weapons.at(weapon).attributes["level"] = 10;
    account.weapons.at(weapon).deviceSlots[0] = "0=null";
    fitted = addDevice(account, 0);
    loose = addDevice(account, 0);
  });
  auto& troubles = dynamic_cast<LocalCloud&>(backend.cloud()).troubles;
  for (const char* function : {"ChangeDeviceLvAndLocation", "DeviceBreakMore"})
    troubles[function] = {.refuses = true, .reason = SavedGameError::kDiskFull};
  // The device is fitted in the lobby alone: it leaves the loose ones and waits in the ready
  // lists, while the service, which refuses to save, still takes it for loose.
  std::erase(save.list_HaveDevice, fitted);
  backend.AddDevLocationToReadyDic(fitted, "team");
  backend.AddDevToWeaponReadyDic(weapon, "0=" + fitted);
  UI_OnceBreak::me->CallMe(1);
  UI_OnceBreak::me->toggles[0]->set(true);
  UI_OnceBreak::me->btn_goBreak->press();
  world.run(5);
  ASSERT_TRUE(UI_PopCom::me->b_iAmOpen) << "the disk is full";
  troubles.clear();
  // The disk has room again, and the press on OK lets the work go on; the loose device goes and
  // the fitted one of equal quality stays.
  UI_PopCom::me->buttonOK->press();
  world.run(3);
  EXPECT_FALSE(save.dic_DevKey_Att.contains(loose));
  EXPECT_TRUE(save.dic_DevKey_Att.contains(fitted));
}

}  // namespace
}  // namespace game
