/*
 * Draws one task row and handles its two buttons. ResetTask derives the state and the count from
 * the tables of the task's kind, and the other methods rely on what it stored, so it has to run
 * before GetDialogue or a press of a button. A claim goes from BtnComplet through CheckSaving to
 * the service and comes back in GetTaskItems. From the first step to the last savingTask is set,
 * which holds off both a second claim and a redraw. Claims and the wait for a dialogue run as
 * routines of UI_Task.
 */
#include "features/tasks/ui_task_child.h"

#include "backend/calls/items.h"
#include "backend/play_fab_manager.h"
#include "battle/hud/ui_dialogue.h"
#include "content/bundle_manager.h"
#include "data/state/levels_state.h"
#include "data/state/tasks_state.h"
#include "data/tables.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/content/description.h"
#include "engine/content/enum_names.h"
#include "features/rewards/reward_claim.h"
#include "features/tasks/ui_task.h"
#include "features/weapons/ui_weapon_bag.h"
#include "lobby/lobby_guide_point.h"
#include "lobby/ui_level.h"
#include "rules/levels.h"
#include "ui/key_strings.h"
#include "ui/lg.h"
#include "ui/lookups.h"
#include "ui/reward_cells.h"

namespace game {

namespace {

const Color color_light = Color::bytes(255, 223, 150);  ///< how far a task of a list is whose reward waits

}  // namespace

// ResetTask tests the optional widgets before it fills them, so a row may lack them. mainBranchAni
// is handed to the claim as it is and may be empty there.
BEHAVIOUR(UI_TaskChild) {
  FIELD(thisType);
  FIELD(tx_inDes);
  FIELD(tx_count);
  FIELD(tx_story).optional();
  FIELD(tx_number).optional();
  FIELD(slider);
  FIELD(miniMap).optional();
  FIELD(im_kind).optional();
  FIELD(iconGrid);
  FIELD(btn_complet);
  FIELD(btn_ok);
  FIELD(tx_over);
  FIELD(child_yuanLight).optional();
  FIELD(mainBranchAni).optional();
  ACTION(BtnComplet);
  ACTION(BtnOK);
}

// Looked up anew at each call, so it follows myDataLine; a reference kept from before ResetTask
// may belong to the previous task.
const TaskDataClass& UI_TaskChild::task() const {
  return taskKind(thisType).table[myDataLine];
}

void UI_TaskChild::ResetTask() {
  if (savingTask) return;  // it shows how the reward is taken
  const TaskKind kind = taskKind(thisType);
  const bool isSingle = kind.isSingle();
  // A single task moves on to its current row here, before anything reads task(). A row of a list
  // keeps the line it was given.
  if (isSingle) myDataLine = kind.GetDataLine();
  // Three answers in one pointer: no entry means still to be done, true means that the reward
  // waits, false that it was taken.
  const bool* const done = kind.done.find(myDataLine);
  const bool isOpen = LevelsState::me->dic_levelOpen.contains(task().factorID);
  state_ = !isOpen ? State::Hidden : !done ? State::Doing : *done ? State::Done : State::Rewarded;

  const int* const counted = kind.counts.find(myDataLine);
  const int needed = task()._needCoun;
  // A finished task counts as full whatever the counter says, and a counter that ran past the goal
  // is cut: 7 of 5 shows as 5/5. Without an entry the count is 0.
  const int count = done ? needed : counted ? std::min(*counted, needed) : 0;
  const bool isShown = isOpen && !(isSingle && state_ == State::Rewarded);
  object().setActive(isShown);
  if (isSingle) {
    // A single task has a sibling named "all_done" that takes its place. It appears with the medal
    // once the last reward was taken, and without it, telling which battle is needed, while the
    // task is not open yet.
    const Ref<Object> instead = object().parent()->child("all_done");
    instead->setActive(!isShown);
    instead->child("medal")->setActive(isOpen);
    instead->child("text")->get<Label>()->text = isOpen ? LG::St("L_task_alldone") : whenItComes();
  }
  // Remembered for GetDialogue, which finds out by comparing whether a step was made.
  step_ = {myDataLine, count};
  tx_inDes->text = LG::St(task().des);
  tx_count->text = state_ == State::Rewarded ? "?" : std::to_string(count) + "/" + std::to_string(needed);
  tx_count->color = state_ == State::Done && !isSingle ? color_light : Color();
  // The casts keep the fraction: 3 of 5 gives 0.6, where whole numbers would give 0.
  slider->setSilently(float(count) / float(needed));
  btn_complet->object().setActive(state_ == State::Done);
  btn_ok->object().setActive(state_ == State::Doing);
  tx_over->setActive(state_ == State::Rewarded);
  if (child_yuanLight) child_yuanLight->setActive(state_ == State::Done);
  if (tx_story) tx_story->text = LG::St(task().story);
  // Rows count from 0, players from 1: row 0 is shown as number 1.
  if (tx_number)
    tx_number->text = KeyStrings::ReplaceF1(LG::St("L_task_number"), std::to_string(myDataLine + 1));
  showRewards(iconGrid, rewardsIn(task().items));
  if (miniMap) showPlace();
  if (im_kind) showKind();
}

std::string UI_TaskChild::whenItComes() const {
  return KeyStrings::ReplaceF1(LG::St("L_task_later"), levelName(levelNumber(task().factorID)));
}

// The first call just records the step, so opening the panel starts no dialogue. If the record was
// {4, 1} and ResetTask has since stored {4, 2} or {5, 0}, the next call begins the dialogue.
void UI_TaskChild::GetDialogue() {
  const TableRef<DialogueDataClass> dialogue = task().dialogueData;
  // Exchanged before the tests, so a step that starts no dialogue is used up as well and is not
  // told later.
  const std::optional<Step> before = std::exchange(told_, step_);
  if (!before || before == step_ || state_ != State::Doing || !dialogue) return;
  UI_Dialogue::me->dialogueDataObj = dialogue;
  UI_Dialogue::me->StartAction();
  UI_Task::me->BtnCloseSet();
  // The task is marked as unread, for example as "main|4", until dialogueDataObj is empty again.
  // It has to be set before this routine starts, or the wait would end at once.
  UI_Task::me->start([task = thisType + '|' + std::to_string(myDataLine)]() -> Routine {
    UI_Dialogue::setUnread(task);
    const auto isTold = [] { return !UI_Dialogue::me->dialogueDataObj; };
    co_await until(isTold);
    UI_Dialogue::setUnread("");
  });
}

void UI_TaskChild::showPlace() {
  // Tasks of other types get -1, which is no campaign level, so they show the map of row 0. The
  // same happens to a level beyond the end of the table.
  const int number = task().type == TaskType::assignLevelOver ? levelNumber(task().id) : -1;
  const bool isKnown = kCampaign.has(number) && number < Tables::me->dataLevelM->Count();
  const LevelDataClass& level = (*Tables::me->dataLevelM)[isKnown ? number : 0];
  // A reversed level has a picture of its own: scene 12 gives "id12", or "id12_1" when reversed.
  miniMap->sprite =
      Lookups::GetMiniMapSprite("id" + std::to_string(level.sceneID) + (level.reverse ? "_1" : ""));
}

void UI_TaskChild::showKind() {
  // The value of the type serves as index into its names, so the two must stay in step; at()
  // throws if a value has no name. Type assignLevelOver with id "5" leads to
  // "task_assignlevelover_5.png".
  const std::string type(enumNames<TaskType>().at(std::size_t(task().type)));
  im_kind->sprite = BundleManager::me->LoadHeadSpriteAB("icon/icon_markcom",
                                                        lowerCase("task_" + type + '_' + task().id) + ".png");
}

void UI_TaskChild::BtnComplet() {
  if (savingTask || state_ == State::Hidden) return;
  if (state_ == State::Doing) return log::info("无该数据，任务未完成，不该出现完成按钮");
  if (state_ == State::Rewarded) return log::info("错误，该任务已领取过，不该出现完成按钮");
  // Set before the routine starts, because the claim may wait for a while and a second press must
  // find it set.
  savingTask = true;
  UI_Task::me->start(CheckSaving(
      {*UI_Task::me, btn_complet, mainBranchAni, [this](const Rewards& given) { GetTaskItems(given); }}));
}

/// The service has to know of the last step first.
Routine UI_TaskChild::CheckSaving(RewardClaim claim) {
  // The claim was taken by value, so the routine itself keeps it over this wait.
  co_await until([] { return !PlayFabManager::me->savedTask; });
  claim.send(calls::OverTaskMain{std::to_string(myDataLine), thisType},
             "失败:任务奖励异常,作弊嫌疑,踢回登入");
}

void UI_TaskChild::GetTaskItems(const Rewards& given) {
  // Cleared before the panel is refreshed: while it is set, ResetTask returns at once and the row
  // would keep its old look.
  savingTask = false;
  UI_Task::me->ResetOutTaskShow();
  // Just the first weapon is presented, even if the reward holds several.
  if (!given.weapons.empty()) UI_WeaponBag::me->CreatOneWeapon(given.weapons.front(), true);
}

void UI_TaskChild::BtnOK() {
  // Read before the panel closes, so the guide belongs to the task that was pressed.
  const int guide = task()._guideID;
  UI_Dialogue::me->StopAction();  // the player is on the way already
  UI_Task::me->BtnCloseSet();
  LobbyGuidePoint::me->ShowGuide(guide);
}

}  // namespace game
