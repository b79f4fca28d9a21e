/*
 * Runs the reward box of one chapter on one difficulty. ReSetMe chooses both, and CheckStatus then
 * finds the box's row, status and picture and sets the red points that lead to other boxes; it
 * runs again when claims or stars change in the account. A press follows the stored status_: an
 * open box is asked for from the service, any other only shows its contents. The row in
 * selectDataLine is what the request and the contents go by.
 */
#include "features/rewards/ui_level_stage_reward.h"

#include <algorithm>

#include "backend/ask.h"
#include "backend/calls/days.h"
#include "backend/client/account_changed.h"
#include "content/bundle_manager.h"
#include "data/state/items_state.h"
#include "data/state/levels_state.h"
#include "data/tables.h"
#include "engine/base/log.h"
#include "engine/content/description.h"
#include "rules/chapter_boxes.h"
#include "ui/gained_items.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_com.h"

namespace game {

BEHAVIOUR(UI_LevelStageReward) {
  FIELD(im_box);
  FIELD(redPoint);
  FIELD(redPointPrevious);
  FIELD(redPointNext);
  FIELD(redPointDifficulties);
  ACTION(BtnCheckGet);
}

void UI_LevelStageReward::created() {
  OnlyOne::created();
  // A status rests on the claimed rows and the levels reached, so a change to either part calls
  // for a new check.
  accountChanged.add(*this, [this](const AccountParts& parts) {
    if (parts.contains("claimed") || parts.contains("levelStars")) CheckStatus();
  });
}

void UI_LevelStageReward::ReSetMe(int chapterID, int diff) {
  chapter_ = chapterID;
  difficulty_ = diff;
  CheckStatus();
  if (selectDataLine < 0) {
    log::warning("可能章节奖励与关卡数不符，找不到" + std::to_string(chapterID) + '|' + std::to_string(diff));
  }
}

// Claimed is tested before the level, because the level of a claimed box is still in dic_levelOpen
// and would make it look open again.
UI_LevelStageReward::Status UI_LevelStageReward::statusOf(int row) const {
  const std::string level = chapterBox((*Tables::me->dataLevelStageRewardM)[row].previousLevel).level;
  if (std::ranges::count(ItemsState::me->overStageRewardList, row) > 0) return Status::Claimed;
  return LevelsState::me->dic_levelOpen.contains(level) ? Status::Open : Status::Locked;
}

/// Red points lead to boxes that can be opened elsewhere.
void UI_LevelStageReward::showWaiting() {
  const LevelStageRewardDataClassObject& boxes = *Tables::me->dataLevelStageRewardM;
  bool waitsBefore = false, waitsAfter = false;
  // One flag for each difficulty. Difficulties count from 1, so difficulty 2 sets the flag at
  // index 1.
  std::vector<bool> waits(redPointDifficulties.size(), false);
  for (int row = 0; row < boxes.Count(); ++row) {
    const ChapterBox box = chapterBox(boxes[row].previousLevel);
    if (statusOf(row) != Status::Open) continue;
    // A box on another difficulty lights only the point of that difficulty, whatever its chapter.
    // With chapter 2 on difficulty 1 shown, an open box of chapter 4 on difficulty 1 lights
    // "next", while one of chapter 0 on difficulty 3 lights the third difficulty's point.
    if (box.difficulty != difficulty_) {
      waits.at(std::size_t(box.difficulty - 1)) = true;
      continue;
    }
    waitsBefore = waitsBefore || box.chapter < chapter_;
    waitsAfter = waitsAfter || box.chapter > chapter_;
  }
  redPointPrevious->setActive(waitsBefore);
  redPointNext->setActive(waitsAfter);
  for (std::size_t i = 0; i < waits.size(); ++i) redPointDifficulties[i]->setActive(waits[i]);
}

void UI_LevelStageReward::CheckStatus() {
  showWaiting();
  const LevelStageRewardDataClassObject& boxes = *Tables::me->dataLevelStageRewardM;
  selectDataLine = -1;
  // Goes through the rows from the back without stopping, so if several match, the first in the
  // table is the one that stays.
  for (int row = boxes.Count() - 1; row >= 0; --row) {
    const ChapterBox box = chapterBox(boxes[row].previousLevel);
    if (box.difficulty == difficulty_ && box.chapter == chapter_) selectDataLine = row;
  }
  im_box->object().setActive(selectDataLine >= 0);
  if (selectDataLine < 0) return;
  status_ = statusOf(selectDataLine);
  // Locked and open boxes share a picture; the grey below tells them apart.
  im_box->sprite = BundleManager::me->LoadHeadSpriteAB(
      "icon/icon_markcom", status_ == Status::Claimed ? "stageicon_off" : "stageicon_on");
  Lookups::SetImageGray(*im_box, status_ == Status::Locked);
  redPoint->setActive(status_ == Status::Open);
}

void UI_LevelStageReward::BtnCheckGet() {
  if (status_ == Status::Open) {
    SaveToServer_OpenStageBox();
  } else {
    showContent();
  }
}

void UI_LevelStageReward::SaveToServer_OpenStageBox() {
  // Lets one request through at a time; both the answer and a refusal clear the flag.
  if (std::exchange(isOpening_, true)) return;
  UIManager::uiManager->CallWaitBuyPannle(true, LG::L_kaisuodoing);
  const auto over = [this] {
    isOpening_ = false;
    UIManager::uiManager->ForceCloseWaitBuy();
  };
  // A refusal takes the waiting panel away at once, before the reason is shown. After success the
  // routine closes it.
  const auto refused = [over](const std::string& term) {
    over();
    showRefusal(term);
  };
  ask(calls::GetLevelStageReward{std::to_string(selectDataLine)}, *this,
      [this](const Rewards& found) {
        isOpening_ = false;
        start(GetLevelStageReward_OverSet(found));
      },
      {.refused = refused});
}

// Takes the rewards by value, because the routine goes on after the answer's handler, and the
// reference that it was given, are gone. It waits until the waiting panel may be closed, so the
// gains appear after it and not beneath.
Routine UI_LevelStageReward::GetLevelStageReward_OverSet(Rewards found) {
  co_await until([] { return UIManager::canClosBuyWait; });
  UIManager::uiManager->ForceCloseWaitBuy();
  showGained(found);
}

// Reached for locked and claimed boxes: a claimed one gets a note after its title, a locked one a
// tip on how it stands.
void UI_LevelStageReward::showContent() const {
  log::info("准备查看");
  const LevelStageRewardDataClass& box = (*Tables::me->dataLevelStageRewardM)[selectDataLine];
  std::string title = LG::St(box.name);
  if (status_ == Status::Claimed) title += "  (" + LG::St("L_yilingqu") + ")";
  const std::string tip = status_ == Status::Locked ? LG::St("L_chapterbox_locked") : "";
  UI_PopCom::me->CallItemShow(rewardsIn(box.items), tip, LG::St("L_queding"), title);
}

}  // namespace game
