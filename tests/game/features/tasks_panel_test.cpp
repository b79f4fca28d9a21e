// Tasks: the player sees how far they are, and takes their rewards.
#include "backend/ask.h"
#include "backend/calls/load.h"
#include "backend/calls/sign_in.h"
#include "battle/hud/ui_dialogue.h"
#include "features/tasks/ui_task.h"
#include "features/tasks/ui_task_child.h"
#include "features/weapons/ui_weapon_head.h"
#include "rules/item_rows.h"
#include "service/task_steps.h"
#include "support/lobby_test.h"
#include "support/panel_samples.h"
#include "ui/lg.h"
#include "ui/ui_click_tip.h"
#include "ui/ui_pop_show_item.h"

namespace game {
namespace {

/// So many battles of the story, of which the game hears.
void winBattles(int count) {
  // The battles are counted in the account of the service, and the game learns of them through an
  // answer. The short run afterwards lets the panels take up the new counts before a test reads
  // them.
  Account& account = keptAccount();
  countTask(account, TaskType::typeLevelOver, "1", count);
  tell(calls::GetLocalDeviceID{}, *PlayFabManager::me);
  world().run(0.2);
}

}  // namespace

PANEL(tasks) {
  tell(calls::GetUserItems{}, *PlayFabManager::me);
  // With the one battle of the sample this is more than the three that the daily task asks for, so
  // the panel shows it as done.
  winBattles(3);
  UI_Task::me->BtnOpenSet();
}

namespace {

using TasksPanelTest = LobbyTest;

TEST_F(TasksPanelTest, ADoneTaskComesFirstAndPaysOnce) {
  tell(calls::GetUserItems{}, backend);
  world.run(0.2);
  const Account& account = keptAccount();
  // A copy, because `account` is a live reference and its diamonds will have changed by the end of
  // the test.
  const int diamonds = account.items.at(kDiamonds);
  UI_Task& tasks = *UI_Task::me;
  const Ref<UI_TaskChild> battles = tasks.gridDaily->child(0)->get<UI_TaskChild>();
  EXPECT_FALSE(tasks.redPo_dailyPage->activeSelf());
  winBattles(1);
  EXPECT_EQ(battles->tx_count->text, "2/3") << "with that of the sample";
  winBattles(1);
  // The row from before must still be the first, and the same object: new counts are written into
  // it, and no other row takes its place.
  EXPECT_EQ(tasks.gridDaily->child(0)->get<UI_TaskChild>(), battles);
  EXPECT_EQ(battles->tx_count->text, "3/3");
  EXPECT_TRUE(battles->child_yuanLight->activeSelf());
  EXPECT_TRUE(tasks.outRedPoint->activeSelf());

  tasks.BtnOpenSet();
  battles->btn_complet->press();
  // The second press falls into the celebration of the first. The five diamonds expected below
  // prove that it pays nothing more.
  battles->btn_complet->press();
  // The service has noted the reward by now, but the row changes its state only between 1.9 and
  // 2.1 seconds. Whoever changes the length of the celebration must change both runs.
  world.run(1.9);
  EXPECT_TRUE(account.tasks.at("daily|0").isRewarded);
  EXPECT_EQ(battles->state(), UI_TaskChild::State::Done) << "it still celebrates";
  world.run(0.2);
  EXPECT_EQ(battles->state(), UI_TaskChild::State::Rewarded);
  EXPECT_EQ(account.items.at(kDiamonds), diamonds + 5);
  EXPECT_NE(tasks.gridDaily->child(0)->get<UI_TaskChild>(), battles);
}

TEST_F(TasksPanelTest, ANewDayBeginsInTheLobby) {
  tell(calls::GetUserItems{}, backend);
  winBattles(3);
  Account& account = keptAccount();
  account.signInDays = {.claimed = 1, .canGet = false};
  const Ref<UI_TaskChild> battles = UI_Task::me->gridDaily->child(0)->get<UI_TaskChild>();
  ASSERT_EQ(battles->state(), UI_TaskChild::State::Done);
  // Nothing is told by hand after the clock has moved, so the lobby itself has to notice the new
  // date within the 1.5 seconds.
  world.clock.setWallClock(world.clock.utcNow().plusSeconds(24 * 3600));
  world.run(1.5);
  EXPECT_EQ(battles->tx_count->text, "0/3");
  EXPECT_TRUE(StoreState::me->signInDays.canGet);
}

TEST_F(TasksPanelTest, WhatWasDoneSinceMidnightIsShown) {
  tell(calls::GetUserItems{}, backend);
  winBattles(1);
  const Ref<UI_TaskChild> battles = UI_Task::me->gridDaily->child(0)->get<UI_TaskChild>();
  ASSERT_EQ(battles->tx_count->text, "2/3") << "with that of the sample";
  const DateTime right = world.clock.utcNow();
  world.clock.setWallClock(right.plusSeconds(24 * 3600));
  winBattles(1);
  world.run(1.5);
  EXPECT_EQ(battles->tx_count->text, "1/3");
  world.clock.setWallClock(right);
  world.run(1.5);
  // Three battles were counted in all, but the one won under tomorrow's date is not added to
  // today's two, and those two were not lost either.
  EXPECT_EQ(battles->tx_count->text, "2/3") << "the clock was wrong";
}

TEST_F(TasksPanelTest, NextTasksAreToldOnce) {
  Account& account = keptAccount();
  account.levelStars = {{"1|0", 3}, {"1|1", 3}, {"1|2", 3}, {"1|3", 3}};
  // Two tasks of the story are closed and the third waits with its reward. Taking that reward
  // brings up the next task, which is the one to be told.
  account.tasks = {{"main|0", {1, true, true}}, {"main|1", {1, true, true}}, {"main|2", {1, true, false}}};
  tell(calls::GetUserItems{}, backend);
  world.run(0.2);
  UI_Task& tasks = *UI_Task::me;
  tasks.BtnOpenSet();
  tasks.ui_taskMain->btn_complet->press();
  world.run(2.5);
  EXPECT_TRUE(UI_Dialogue::me->dialoging) << "a hero is to be recruited";
  UI_Dialogue::me->StopAction();
  // Brings fresh news of the account, which must not start the same dialogue again.
  winBattles(1);
  EXPECT_FALSE(UI_Dialogue::me->dialoging);
}

TEST_F(TasksPanelTest, OnlyATaskThatIsShownIsTold) {
  tell(calls::GetUserItems{}, backend);
  world.run(0.2);
  backend.loadingServerOver = true;
  // Counts a task, lets the game hear of it, and looks for its line among the messages. The line
  // is put together from the same texts as in the game, so the test does not depend on their
  // wording.
  const auto isTold = [&](const char* task, TaskType type, int times) {
    countTask(keptAccount(), type, "0", times);
    tell(calls::GetUserItems{}, backend);
    world.run(0.2);
    return std::ranges::count(save.list_tipInUpBillboards, LG::St("L_wcrenwu") + LG::St(task)) > 0;
  };
  EXPECT_FALSE(isTold("task_open_cores", TaskType::buyTalentGodBox, 8)) << "others come before it";
  EXPECT_TRUE(isTold("task_weapon_level", TaskType::weaponUpLevelCount, 5));
}

TEST_F(TasksPanelTest, AWeaponLeadsToWhoCouldCarryIt) {
  Account& account = keptAccount();
  account.tasks = {{"main|0", {1, true, true}}, {"main|1", {1, true, false}}};
  tell(calls::GetUserItems{}, backend);
  world.run(0.2);
  UI_Task::me->BtnOpenSet();
  UI_Task::me->ui_taskMain->btn_complet->press();
  // Long enough for the celebration to end and for the weapon to be put on show.
  world.run(4);
  EXPECT_TRUE(UI_PopShowItem::me->effectGrid->getBelow<UI_WeaponHead>());
  // Comes while the weapon is still on show, so it has to queue up behind it. Each OK then ends
  // one show, and only after the second may the tip appear on the team button.
  UI_PopShowItem::me->CallItemShowCom(rewardsIn("1|100"), "", "OK");  // won meanwhile
  UI_PopShowItem::me->buttonOK->press();
  world.run(3);
  EXPECT_FALSE(UI_PopShowItem::me->effectGrid->getBelow<UI_WeaponHead>());
  EXPECT_EQ(UI_PopShowItem::me->destroysGrid->childCount(), 1) << "the way waits until the rest is seen, too";
  EXPECT_FALSE(world.find("btn_team")->get<UI_ClickTip>());
  UI_PopShowItem::me->buttonOK->press();
  world.run(3);
  EXPECT_TRUE(world.find("btn_team")->get<UI_ClickTip>()) << "the way begins there";
}

TEST_F(TasksPanelTest, TheLobbyNamesTheTaskOfTheStoryAndLeadsToIt) {
  tell(calls::GetUserItems{}, backend);
  world.run(0.2);
  UI_Task& tasks = *UI_Task::me;
  EXPECT_TRUE(tasks.overPoint->activeSelf()) << "the sample has done it";
  const std::string done = tasks.tx_outDes->text;
  // Leaves another page as the last one shown, so that the button of the lobby has to choose the
  // page of the story by itself.
  tasks.ShowSingle("branch");
  tasks.btn_inTask->press();
  EXPECT_TRUE(tasks.ui_taskMain->object().active()) << "not the page that was shown last";
  EXPECT_EQ(tasks.tx_outDes->text, done);
  tasks.ui_taskMain->btn_complet->press();
  // The reward needs about two seconds of celebration before the next task takes its place.
  world.run(2.2);
  EXPECT_NE(tasks.tx_outDes->text, done) << "its reward is taken, and the next one follows";
}

}  // namespace
}  // namespace game
