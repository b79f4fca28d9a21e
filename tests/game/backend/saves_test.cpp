// Saves to the game service, with an open ear for what the player is told.
#include <sys/resource.h>

#include <csignal>

#include "backend/ask.h"
#include "backend/calls/equipment.h"
#include "backend/calls/items.h"
#include "backend/calls/load.h"
#include "rules/item_rows.h"
#include "service/local_cloud.h"
#include "service/saved_game.h"
#include "support/lobby_test.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_com.h"
#include "ui/ui_pop_show_item.h"

namespace game {
namespace {

class SavesTest : public LobbyTest {
 protected:
  SavesTest() {
    // Fills the player's items from the service first, because the tests read them with at(),
    // which throws for a missing key.
    tell(calls::GetUserItems{}, save);
    world.run(0.1);
  }
  // Changes made here are made behind the game's back: save shows them only after an answer has
  // brought them.
  LocalCloud& service = localCloud();
};

TEST_F(SavesTest, BoxesAreOpenedAfterAFailureToo) {
  constexpr int kPurse = 24;
  const int purses = save.dic_HaveItems.at(kPurse), gold = save.dic_HaveItems.at(kGold);
  // The refusal takes 30 frames to arrive, so after 0.1 s the call is still open and the player
  // waits. Clearing the troubles then lets a later attempt through.
  service.troubles["OpenBox"] = {.frames = 30, .refuses = true};
  backend.SaveToServer_OpenBox(kPurse);
  world.run(0.1);
  EXPECT_TRUE(backend.playerWaits());
  service.troubles.clear();
  world.run(2);
  EXPECT_FALSE(backend.playerWaits());
  EXPECT_EQ(save.dic_HaveItems.at(kPurse), 0);
  // One call opens all purses at 2000 gold each, so three of them would add 6000.
  EXPECT_EQ(save.dic_HaveItems.at(kGold), gold + purses * 2000);
  EXPECT_TRUE(UI_PopShowItem::me->b_iAmOpen);
}

TEST_F(SavesTest, WhatIsPressedTwiceIsPaidOnce) {
  constexpr char kFloor[] = "1|20000";
  service.account().levelStars[kFloor] = 0;
  service.account().items[kTowerTickets] = 10;
  const auto sweepTwice = [&] {
    // The second call comes before the first is answered and must not be paid: 10 tickets become
    // 9, and 8 after the next pair.
    for (int press = 0; press < 2; ++press) backend.Server_SaveLevelPata(kFloor, 1);
    world.run(0.5);
    return service.account().items[kTowerTickets];
  };
  const int left = sweepTwice();
  EXPECT_EQ(left, 9);
  EXPECT_EQ(sweepTwice(), 8) << "it can be done again once it is answered";
}

TEST_F(SavesTest, WhatTheDiskRefusedIsAskedAgainWithTheRetryButton) {
  constexpr int kPurse = 24;
  ASSERT_GT(save.dic_HaveItems.at(kPurse), 0);
  rlimit room{};
  getrlimit(RLIMIT_FSIZE, &room);
  // One byte as the largest file size makes real writes fail. Only the soft limit is lowered,
  // because an ordinary process can't raise a hard limit again.
  const rlimit none{.rlim_cur = 1, .rlim_max = room.rlim_max};
  // Writing past the limit raises SIGXFSZ, which ends the program by default. Ignored, it leaves
  // the write to fail with an error that the service can report.
  const auto before = std::signal(SIGXFSZ, SIG_IGN);
  setrlimit(RLIMIT_FSIZE, &none);
  backend.SaveToServer_OpenBox(kPurse);
  world.run(1);
  EXPECT_TRUE(UI_PopCom::me->b_iAmOpen);
  EXPECT_FALSE(backend.playerWaits());
  // The first retry runs into the same limit, so the box has to come back.
  UI_PopCom::me->buttonOK->press();
  world.run(1);
  // The limit and the signal belong to the whole process. They are put back before the next
  // ASSERT, which leaves the function at once when it fails.
  setrlimit(RLIMIT_FSIZE, &room);
  std::signal(SIGXFSZ, before);
  ASSERT_TRUE(UI_PopCom::me->b_iAmOpen) << "still no room";
  UI_PopCom::me->buttonOK->press();
  world.run(1);
  EXPECT_FALSE(UI_PopCom::me->b_iAmOpen);
  EXPECT_EQ(save.dic_HaveItems.at(kPurse), 0);
  EXPECT_TRUE(UI_PopShowItem::me->b_iAmOpen);
}

TEST_F(SavesTest, NothingCoversTheRetryButton) {
  constexpr int kPurse = 24;
  service.troubles["OpenBox"] = {.refuses = true, .reason = SavedGameError::kDiskFull, .calls = 1};
  // The mask, the waiting panel and a wait under way are all up before the failure, as in the
  // middle of a purchase.
  UIManager::uiManager->ShowCanvasFreezeMask();
  UIManager::uiManager->CallWaitBuyPannle(true);
  ++UIManager::waitsUnderWay;
  backend.SaveToServer_OpenBox(kPurse);
  world.run(1);
  ASSERT_TRUE(UI_PopCom::me->b_iAmOpen);
  // Clicks at the button's place rather than calling press(), so anything lying over it would
  // catch the click.
  clickOn(UI_PopCom::me->buttonOK->object());
  // The counter is static and would carry the test's wait into the next one.
  --UIManager::waitsUnderWay;
  world.run(1);
  EXPECT_FALSE(UI_PopCom::me->b_iAmOpen);
  EXPECT_EQ(save.dic_HaveItems.at(kPurse), 0);
}

TEST_F(SavesTest, AVictoryThatTheDiskHeldUpGetsItsPlaceOnTheBoard) {
  service.account().levelStars["1|5"] = 3;
  save.levelMode = LevelMode::Normal;
  backend.CheckTickets(LevelMode::Normal, 1, 6, save, [] {});
  world.run(0.1);
  service.troubles["SaveLevelOpen"] = {.refuses = true, .reason = SavedGameError::kDiskFull, .calls = 1};
  // The victory is refused once and its result follows at once, while the victory is still held
  // up. Both have to arrive.
  backend.SaveLevelToData("1|6", 3, 0);
  backend.SaveRank_TG("1|6", 100, 12);
  world.run(2);
  // Kept as a negative number, so that a lower team level is the greater result: 12 becomes -12.
  EXPECT_EQ(service.account().bestResults.at("cleared 1|6"), -12);
}

TEST_F(SavesTest, OneBoxTriesAgainAllThatFailed) {
  constexpr int kPurse = 24;
  ASSERT_GT(save.dic_HaveItems.at(kPurse), 0);
  for (const char* function : {"OpenBox", "CheckTickets", "ChangeUserSkillID"})
    service.troubles[function] = {.refuses = true, .reason = SavedGameError::kDiskFull};
  backend.userSkillIDs = "0|2";
  // Three kinds of call fail together: a choice saved in the background, one that the player waits
  // for, and one with a callback to go on with.
  backend.sendUnsaved();
  backend.SaveToServer_OpenBox(kPurse);
  bool isIn = false;
  backend.CheckTickets(LevelMode::Normal, 1, 5, save, [&isIn] { isIn = true; });
  world.run(5);  // until the choice has failed for long, too
  ASSERT_TRUE(UI_PopCom::me->b_iAmOpen);
  service.troubles.clear();
  // One press has to repeat all three; the checks below look at the effect of each.
  UI_PopCom::me->buttonOK->press();
  world.run(2);
  EXPECT_TRUE(isIn);
  EXPECT_EQ(save.dic_HaveItems.at(kPurse), 0);
  EXPECT_EQ(service.account().profile.skills, (std::array{0, 2}));
  EXPECT_FALSE(UI_PopCom::me->b_iAmOpen);
}

TEST_F(SavesTest, ABoxThatAsksSomethingStaysUntilItIsAnswered) {
  service.troubles["ChangeUserSkillID"] = {.refuses = true, .reason = SavedGameError::kDiskFull};
  backend.userSkillIDs = "0|2";
  backend.sendUnsaved();
  // The question is up before the failure has lasted long enough to be told, so the failure's
  // message must neither replace its text nor take its buttons.
  UI_PopCom::me->CallPopCom("Buy it?", "Buy");
  world.run(6);
  EXPECT_EQ(UI_PopCom::me->tx_des->text, "Buy it?");
  // Closing the question frees the box for the message that was held back.
  UI_PopCom::me->BtnCloseSet();
  world.run(2);
  EXPECT_TRUE(UI_PopCom::me->b_iAmOpen) << "the disk is still full";
}

TEST_F(SavesTest, TheNewestChoiceIsStoredWhateverFailed) {
  // The two choices differ in all three places: skills 0|1 or 0|2, avatar 0 or 1, and the genius
  // 20 only with the second.
  const auto choose = [&](int choice) {
    backend.userSkillIDs = "0|" + std::to_string(choice);
    backend.lordHeadID = std::to_string(choice - 1);
    save.list_AddedGeniusLine = {0};
    if (choice == 2) save.list_AddedGeniusLine.push_back(20);
    backend.geniusIsChge = true;
    backend.sendUnsaved();
  };
  for (int level = 0; level < 30; ++level) service.account().levelStars["1|" + std::to_string(level)] = 3;
  for (const char* function : {"ChangeUserSkillID", "ChangeLordHead", "SaveGenius"})
    service.troubles[function] = {.refuses = true, .calls = 3};
  choose(1);
  world.run(0.35);
  // Made while the first choice is still failing. A retry that sent the old values after the new
  // ones would leave the first choice stored.
  choose(2);
  world.run(7);
  EXPECT_EQ(service.account().profile.skills, (std::array{0, 2}));
  EXPECT_EQ(service.account().profile.avatar, 1);
  EXPECT_EQ(service.account().geniuses, (std::vector{0, 20}));
  // The marks for unsaved changes may go only when the newest values are stored, or nothing would
  // send them again.
  EXPECT_TRUE(backend.userSkillIDs.empty() && backend.lordHeadID.empty() && !backend.geniusIsChge);
}

TEST_F(SavesTest, ACrashCostsAtMostTheLastHalfSecond) {
  // Nothing calls sendUnsaved() here: the game has to send the choice by itself, which it does
  // once loading is over.
  backend.loadingServerOver = true;
  world.run(0.2);
  backend.userSkillIDs = "0|1";
  world.run(0.55);
  EXPECT_EQ(service.account().profile.skills, (std::array{0, 1}));
}

TEST_F(SavesTest, WhatHasFailedIsTriedOnceMoreBeforeTheProgramCloses) {
  service.troubles["ChangeUserSkillID"] = {.refuses = true};
  backend.userSkillIDs = "0|1";
  backend.sendUnsaved();
  world.run(2);  // until the pauses are long
  service.troubles.clear();
  backend.userSkillIDs = "1|2";
  backend.loadingServerOver = true;
  // Pausing sends at once, without a frame and without waiting for the next try. The failed 0|1
  // goes first; 1|2 waits for its answer and follows one frame later.
  world.setPaused(true);
  EXPECT_EQ(service.account().profile.skills, (std::array{0, 1}));
  world.frame();
  EXPECT_EQ(service.account().profile.skills, (std::array{1, 2})) << "the newer choice follows the answer";
}

TEST_F(SavesTest, ArgumentsThatCantBeReadAreRefusedForGood) {
  expectError("ChangeRuneDetail");
  std::string refusal;
  // Broken JSON would fail again however often it is sent, so the refusal has to reach the caller
  // with its term and not end in retries.
  tell(calls::ChangeRuneDetail{.rc_posChgeJson = "{]"}, save, {},
       {.refused = [&](const std::string& term) { refusal = term; }});
  world.run(0.1);
  EXPECT_EQ(refusal, "L_tip_poserror");
}

TEST_F(SavesTest, TheServiceKnowsARunePageBeforeItsHero) {
  const std::string hero = service.account().heroes.begin()->first;
  backend.readyDic_runeID_name[3] = "New";
  backend.runeDetailIsChge = true;
  // The page and the hero who uses it leave with one sendUnsaved(). A hero can't take a page that
  // the service doesn't know, so the page has to go first.
  backend.AddChkeyRuneIDToReadyDic(hero, 3);
  backend.sendUnsaved();
  EXPECT_EQ(service.account().heroes.at(hero).runePage, 3);
}

TEST_F(SavesTest, ChangesArriveInTheirOrderOnceTheDiskHasRoom) {
  const std::string hero = service.account().heroes.begin()->first;
  for (const char* function : {"ChangeRuneDetail", "ChangeRoleRuneID"})
    service.troubles[function] = {.refuses = true, .reason = SavedGameError::kDiskFull};
  backend.readyDic_runeID_name[3] = "New";
  backend.runeDetailIsChge = true;
  backend.sendUnsaved();
  world.run(0.5);
  backend.AddChkeyRuneIDToReadyDic(hero, 3);
  backend.sendUnsaved();
  // By now the page has been failing for longer than the hero's change, and left to themselves the
  // two could try again in either order. The page still has to arrive first.
  world.run(0.25);
  service.troubles.clear();
  world.run(5);
  EXPECT_EQ(service.account().heroes.at(hero).runePage, 3);
}

TEST_F(SavesTest, WhatIsRefusedAloneIsDroppedAndTheRestSaved) {
  constexpr int kTalent = 5, kOther = 6;
  service.account().talents[kTalent].experience = 10000;
  service.account().talents[kOther].experience = 1;
  backend.AddTalentLevelToReadyDic(kTalent, 2);
  backend.AddTalentLevelToReadyDic(kOther, 2);  // there aren't enough fragments
  // Both levels go out together. The refusal of kOther must cost neither kTalent's level 2 nor the
  // level 3 added after this call.
  backend.SaveToServer_TalentLevel();
  backend.AddTalentLevelToReadyDic(kTalent, 3);  // while the first is on its way
  world.run(0.3);
  EXPECT_FALSE(backend.talent_LevelIsEditChge);
  EXPECT_TRUE(backend.readyDic_talentLine_newLevel.empty());
  EXPECT_EQ(service.account().talents.at(kTalent).level, 3);
  EXPECT_EQ(save.dic_TalentLine_Level.at(kTalent), 3);
  EXPECT_EQ(save.dic_TalentLine_Level.at(kOther), 1) << "the player sees what is true";
  // Gold that was taken in advance for the refused level has to be back, so that both sides agree.
  EXPECT_EQ(save.dic_HaveItems.at(kGold), service.account().items.at(kGold));
}

TEST_F(SavesTest, WhatIsntSavedYetStaysPaid) {
  service.account().positions[0].level = 10;
  service.account().levelStars[kClearedToRaise] = 3;
  world.run(3.1);  // until it is told
  const int experience = service.account().items.at(kExperience);
  // Raises the place to level 11 on the player's side and takes the experience there, while the
  // service still knows nothing of it.
  backend.AddChkeyLevelToReadyDic(0, 11, 1);
  service.account().items[kExperience] = experience + 500;
  service.account().positions[0].heroes.back() = save.inTeamList[1];  // so that it is told again
  tell(calls::GetSetTime{"saveNow"}, save);
  world.run(0.1);
  EXPECT_EQ(save.dic_ChPoint_Level.at(0), 11);
  // The service reports the full amount, as it has seen no raise. The cost of the unsaved level
  // must be taken off again: with 1000 before, the answer says 1500 and the player sees 1500 less
  // that cost.
  EXPECT_EQ(save.dic_HaveItems.at(kExperience), experience + 500 - GetBaseExp(11) - GetOneUpExp(11));
  backend.SaveToServer_ChLevel();
  world.run(0.1);
  EXPECT_EQ(save.dic_HaveItems.at(kExperience), service.account().items.at(kExperience));
  EXPECT_EQ(service.account().positions.at(0).level, 11);
}

TEST_F(SavesTest, TalentsOfHeroesWhoLeftTheirPlaceAreForgotten) {
  auto& pending = backend.readyDic_ChPointETeamIDEchKey_TalentIDOrPoint;
  const std::string hero = save.inTeamList[1];
  // A key is the place, then 1, then the hero. The hero stands in place 1, so the entries for 0
  // and -1 are out of date.
  for (const std::string place : {"0=1=", "1=1=", "-1=1="}) pending[place + hero] = {{"20", 1}};
  backend.ch_TalentIsEditChge = true;
  backend.SaveToServer_talentPoint();
  EXPECT_EQ(pending.size(), 1u);
  EXPECT_TRUE(pending.contains("1=1=" + hero));
}

TEST_F(SavesTest, OnlyABetterResultGoesOnTheBoardOfClearedLevels) {
  const struct {
    int layout, teamLevel;
    int onBoard;  ///< afterwards
  } cases[] = {{0, 25, 25}, {0, 30, 25}, {3, 20, 25}, {2, 20, 20}};
  // The cases build on each other: 25 is stored first, 30 is worse, 20 doesn't count in layout 3,
  // and the same 20 replaces 25 in layout 2.
  for (const auto& [layout, teamLevel, onBoard] : cases) {
    SaveManager::battleMode = layout;
    backend.SaveRank_TG("1|2", 5000, teamLevel);
    world.run(0.1);
    EXPECT_EQ(save.dic_levelID_TeamLevel.at("1|2"), onBoard) << teamLevel << " in layout " << layout;
  }
  // The layout is static and would stay set for the next test.
  SaveManager::battleMode = 0;
}

TEST_F(SavesTest, SweepsOfTheTowerArePaidAndShown) {
  Account& account = service.account();
  account.levelStars["1|20000"] = 0;
  account.items[kTowerTickets] = 100;
  backend.Server_SaveLevelPata("1|20000", 3);
  world.run(0.1);
  EXPECT_LT(save.dic_HaveItems.at(kTowerTickets), 100);
  // The price itself isn't fixed here, only that something was taken and that both sides show the
  // same.
  EXPECT_EQ(save.dic_HaveItems.at(kTowerTickets), account.items.at(kTowerTickets));
  EXPECT_TRUE(UI_PopShowItem::me->b_iAmOpen);
}

TEST_F(SavesTest, TasksAreToldUntilTheServiceIsBack) {
  service.troubles["SaveTaskMain"].refuses = true;
  backend.SaveToServer_Task({"branch|20"});
  world.run(2);
  EXPECT_FALSE(UI_PopCom::me->b_iAmOpen) << "it may come back";
  world.run(3);
  EXPECT_TRUE(UI_PopCom::me->b_iAmOpen);
  // As long as this is set the tasks are sent again, even behind the open box. That is how they
  // arrive below without a press.
  EXPECT_TRUE(backend.savedTask);
  service.troubles.clear();
  world.run(2);
  EXPECT_FALSE(backend.savedTask);
  EXPECT_EQ(service.account().tasks.at("branch|20").count, 1);

  // The reference turns false when its object is destroyed, which shows that OK has led out of the
  // lobby.
  const Ref<SaveManager> old = save;
  UI_PopCom::me->buttonOK->press();
  world.run(1);
  EXPECT_FALSE(old) << "the player signs in again";
}

}  // namespace
}  // namespace game
