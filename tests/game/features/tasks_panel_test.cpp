// Tasks: the player sees how far they are, and takes their rewards.
#include "features/store/ui_task.h"
#include "features/store/ui_task_child.h"
#include "rules/item_rows.h"
#include "support/lobby_test.h"
#include "support/panel_samples.h"

PANEL(tasks) {
  for (int i = 0; i < 3; ++i) game::SaveManager::me->AddTaskMainAndSave(game::TaskType::typeLevelOver, "1");
  game::UI_Task::me->BtnOpenSet();
}

namespace game {
namespace {

using TasksPanelTest = LobbyTest;

TEST_F(TasksPanelTest, ADoneTaskComesFirstAndPaysOnce) {
  const Account& account = dynamic_cast<LocalCloud&>(backend.cloud()).account();
  const int gold = account.items.at(kGold);
  UI_Task& tasks = *UI_Task::me;
  EXPECT_FALSE(tasks.redPo_dailyPage->activeSelf());
  for (int i = 0; i < 3; ++i) save.AddTaskMainAndSave(TaskType::typeLevelOver, "1");
  const Ref<UI_TaskChild> battles = tasks.gridDaily->child(0)->get<UI_TaskChild>();
  EXPECT_EQ(battles->tx_count->text, "3/3");
  EXPECT_TRUE(tasks.outRedPoint->activeSelf());
  battles->btn_complet->press();
  battles->btn_complet->press();
  world.run(1);
  EXPECT_EQ(account.items.at(kGold), gold + 800);
  EXPECT_TRUE(account.tasks.at("daily|0").isRewarded);
}

}  // namespace
}  // namespace game
