/*
 * Shows the single tasks of story and branch and the lists of day and week, and marks where
 * rewards wait. At the start a template is copied into a row for every task of the two lists. From
 * then on ResetOutTaskShow is the one way to redraw, reached by task counts, account changes and
 * opening the panel. It resets the tasks first, then sorts the rows, and takes the red points and
 * the lobby's line from the resulting states. Beside this, a routine watches for a new day and
 * asks the service for news.
 */
#include "features/tasks/ui_task.h"

#include <algorithm>

#include "backend/ask.h"
#include "backend/calls/days.h"
#include "backend/client/account_changed.h"
#include "data/state/tasks_state.h"
#include "data/tables.h"
#include "engine/content/description.h"
#include "features/tasks/ui_task_child.h"
#include "lobby/lobby_manager.h"
#include "rules/times.h"
#include "ui/lg.h"
#include "ui/ui_gold_exp_pannel.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

void showTab(const Ref<Button>& tab, bool isOn) {
  tab->object().get<Image>()->shape = isOn ? "tab on" : "tab";
}

/// What can be taken comes first, what was taken last.
void ReSetSliding(std::vector<Ref<UI_TaskChild>>& tasks) {
  // Sorted by place, then by row: a Done task of row 4 has (0, 4), a Doing one of row 1 has (1, 1)
  // and a taken one of row 0 has (2, 0), so they stand in that order. Hidden tasks share place 2
  // with the taken ones.
  std::ranges::stable_sort(tasks, {}, [](const Ref<UI_TaskChild>& task) {
    const UI_TaskChild::State state = task->state();
    const int place = state == UI_TaskChild::State::Done ? 0 : state == UI_TaskChild::State::Doing ? 1 : 2;
    return std::pair(place, task->myDataLine);
  });
  // Each task in turn goes to the end, so after the loop the children stand in the sorted order.
  for (const Ref<UI_TaskChild>& task : tasks) task->object().setLastSibling();
}

bool hasReward(const Ref<Object>& grid) {
  return std::ranges::any_of(grid->allBelow<UI_TaskChild>(), [](const Ref<UI_TaskChild>& task) {
    return task->state() == UI_TaskChild::State::Done;
  });
}

}  // namespace

BEHAVIOUR(UI_Task) {
  FIELD(ui_taskMain);
  FIELD(ui_taskBranch);
  FIELD(gridDaily);
  FIELD(gridWeek);
  FIELD(dailyList);
  FIELD(weekList);
  FIELD(ui_TaskChildCach);
  FIELD(btn_main);
  FIELD(btn_branch);
  FIELD(btn_daily);
  FIELD(btn_week);
  FIELD(redPo_mainPage);
  FIELD(redPo_branchPage);
  FIELD(redPo_dailyPage);
  FIELD(redPo_weekPage);
  FIELD(outRedPoint).optional();
  FIELD(btn_inTask).optional();
  FIELD(tx_outDes).optional();
  FIELD(normalPoint).optional();
  FIELD(overPoint).optional();
  ACTION(BtnOpenSet);
  ACTION(BtnSetFirstPage);
  ACTION(BtnCloseSet);
  ACTION(ShowSingle);
  ACTION(ShowList);
}

void UI_Task::created() {
  OnlyOne::created();
  TasksState::tasksCounted.add(*this, [this](const std::vector<std::string>&) { ResetOutTaskShow(); });
  accountChanged.add(*this, [this](const AccountParts& parts) {
    if (parts.contains("tasks")) ResetOutTaskShow();
  });
}

void UI_Task::started() {
  // Both grids must be filled before the first ResetOutTaskShow below, since showList takes the
  // first row of each.
  fill(gridDaily, "daily", Tables::me->dataTaskDailyM->Count());
  fill(gridWeek, "week", Tables::me->dataTaskWeekM->Count());
  ui_TaskChildCach->object().setActive(false);
  ShowSingle("main");
  ShowList("daily");
  ResetOutTaskShow();
  start(watchDay());
}

/// Tasks of a day that is over can't be claimed any more. What the new one brings, also a clock that was
/// wrong, the service tells with its letters.
Routine UI_Task::watchDay() {
  std::string day = dayOf(gameClock().utcNow());
  while (true) {
    co_await realSeconds(1);
    const std::string today = dayOf(gameClock().utcNow());
    // The exchange stores the new day while giving back the old one, so each change asks once and
    // not every second after. The test is for a difference, so a clock set back counts too.
    if (std::exchange(day, today) != today) tell(calls::GetTitleNews{}, *this);
  }
}

void UI_Task::fill(const Ref<Object>& grid, const std::string& kind, int tasks) {
  for (int row = 0; row < tasks; ++row) {
    // Kind and row are set on the copy at once, before any ResetTask reaches it.
    UI_TaskChild& task = *world().copy(ui_TaskChildCach->object(), grid)->get<UI_TaskChild>();
    task.thisType = kind;
    task.myDataLine = row;
  }
}

void UI_Task::BtnOpenSet() {
  ResetOutTaskShow();
  UIManager::uiManager->SetOpenPannel_LastSibling(object());
  // Opening has just moved this panel to the end of its siblings, so the gold bar is moved after
  // it to stay on top.
  LobbyManager::me->goldExpCom->object().setLastSibling();
}

void UI_Task::BtnSetFirstPage() {
  BtnOpenSet();
  ShowSingle("main");
}

void UI_Task::BtnCloseSet() {
  UIManager::uiManager->SetClosePannel(object());
}

void UI_Task::ShowSingle(const std::string& kind) {
  // Any kind other than "main" shows the branch page.
  const bool isMain = kind == "main";
  showTab(btn_main, isMain);
  showTab(btn_branch, !isMain);
  // The parents are switched, so whatever else stands on a page goes with its task.
  ui_taskMain->object().parent()->setActive(isMain);
  ui_taskBranch->object().parent()->setActive(!isMain);
}

void UI_Task::ShowList(const std::string& kind) {
  const bool isDaily = kind == "daily";
  showTab(btn_daily, isDaily);
  showTab(btn_week, !isDaily);
  dailyList->setActive(isDaily);
  weekList->setActive(!isDaily);
}

void UI_Task::showList(const Ref<Object>& list, const Ref<Object>& grid) {
  std::vector<Ref<UI_TaskChild>> tasks;
  // Read from the grid in its present order, which earlier sorting may have changed; a row is
  // known by its myDataLine, not by its place.
  for (int i = 0; i < grid->childCount(); ++i) tasks.push_back(grid->child(i)->get<UI_TaskChild>());
  // All rows are reset before the sorting and the check for emptiness, as both go by their states.
  for (const Ref<UI_TaskChild>& task : tasks) task->ResetTask();
  ReSetSliding(tasks);
  const bool isEmpty = std::ranges::all_of(
      tasks, [](const Ref<UI_TaskChild>& task) { return task->state() == UI_TaskChild::State::Hidden; });
  list->child("none")->setActive(isEmpty);
  // When every task is hidden all have the same place, so the first is row 0 and its text is
  // shown. at(0) throws for an empty grid, so both tables need at least one task.
  list->child("none")->get<Label>()->text = tasks.at(0)->whenItComes();
}

void UI_Task::ResetOutTaskShow() {
  for (const Ref<UI_TaskChild>& task : {ui_taskMain, ui_taskBranch}) {
    task->ResetTask();
    task->GetDialogue();
  }
  showList(dailyList, gridDaily);
  showList(weekList, gridWeek);
  // Comes after all resets, because the red points are taken from the states of the tasks.
  CheckCloseRedPoint();
  // Stands for the whole lobby line: showOutside uses its label and both points unchecked, so they
  // must be set wherever this button is.
  if (btn_inTask) showOutside();
}

/// Rewards that wait, on their pages and on the way into this panel. Outside, that of the story has its own
/// sign.
void UI_Task::CheckCloseRedPoint() {
  const bool main = ui_taskMain->state() == UI_TaskChild::State::Done;
  const bool branch = ui_taskBranch->state() == UI_TaskChild::State::Done;
  const bool daily = hasReward(gridDaily), week = hasReward(gridWeek);
  redPo_mainPage->setActive(main);
  redPo_branchPage->setActive(branch);
  redPo_dailyPage->setActive(daily);
  redPo_weekPage->setActive(week);
  if (outRedPoint) outRedPoint->setActive(branch || daily || week);
}

void UI_Task::showOutside() {
  // Taken from the label inside the panel, so ResetTask has to have filled it first.
  const std::string& des = ui_taskMain->tx_inDes->text;
  switch (ui_taskMain->state()) {
    case UI_TaskChild::State::Done:
      return OutShowToGreen(des);
    case UI_TaskChild::State::Doing:
      return OutShowToWhite(des);
    // With no story task under way or waiting to be claimed, a general hint takes the place of its
    // description.
    default:
      return OutShowToWhite(LG::St("L_dianjichakan"));
  }
}

void UI_Task::OutShowToGreen(const std::string& outDes) {
  tx_outDes->text = outDes;
  tx_outDes->color = Color::bytes(116, 230, 127);
  // The two points exclude each other, so both functions set both of them, whatever was shown
  // before.
  normalPoint->setActive(false);
  overPoint->setActive(true);
}

void UI_Task::OutShowToWhite(const std::string& outDes) {
  tx_outDes->text = outDes;
  tx_outDes->color = Color::bytes(215, 207, 90);
  normalPoint->setActive(true);
  overPoint->setActive(false);
}

}  // namespace game
