/*
 * Fills one row of a reward track and claims its reward. SetStatusAndItems draws the texts and
 * items but only reads statusID, so the status has to be set before it is called. A press goes
 * through BtnComplet, which checks the row, the track and the panel's claim limit before it sends
 * the request. When the claim succeeds, OverSet marks the row as claimed and redraws it.
 */
#include "features/rewards/ui_list_reward_child.h"

#include "backend/calls/days.h"
#include "engine/base/palette.h"
#include "engine/content/description.h"
#include "features/rewards/reward_claim.h"
#include "features/rewards/ui_list_reward.h"
#include "ui/box_parts.h"
#include "ui/item_cell.h"
#include "ui/lg.h"
#include "ui/reward_cells.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(UI_ListRewardChild) {
  FIELD(tx_inDes);
  FIELD(im_star);
  FIELD(im_ring);
  FIELD(iconGrid);
  FIELD(btn_complet);
  FIELD(tx_over);
  FIELD(tx_notComplet);
  FIELD(child_yuanLight);
  FIELD(mainBranchAni);
  ACTION(BtnComplet);
}

void UI_ListRewardChild::SetStatusAndItems(int track, int line, const LevelStageRewardDataClass& reward,
                                           int count) {
  typeID = track;
  myDataLine = line;
  tx_inDes->text = groupedDigits(reward._needStar);
  im_star->setActive(rewardTrack(track).counts == RewardTrack::Stars);
  // With 30 needed and 12 reached this names 18. From the goal on the difference is zero or
  // negative, but SetStatusShow shows this text only for kNotYet.
  tx_notComplet->getBelow<Label>()->text =
      KeyStrings::ReplaceF1(LG::St("L_track_togo"), groupedDigits(reward._needStar - count));
  showRewards(iconGrid, rewardsIn(reward.items));
  SetStatusShow();
}

void UI_ListRewardChild::SetStatusShow() {
  const bool isOpen = UI_ListReward::counts().isOpen(rewardTrack(typeID));
  // The button also appears on a track that isn't open yet, so that a press can explain what is
  // missing.
  btn_complet->object().setActive(statusID == kReached);
  showReady(btn_complet, isOpen);
  child_yuanLight->setActive(statusID == kReached && isOpen);
  tx_notComplet->setActive(statusID == kNotYet);
  tx_over->setActive(statusID == kClaimed);
  im_ring->shape = statusID == kNotYet ? "ring empty" : "ring chosen";
  im_ring->tint = Color::hex(statusID == kNotYet    ? 0xFFFFFF
                             : statusID == kClaimed ? 0x8FC858
                                                    : palette::kGold);
}

void UI_ListRewardChild::BtnComplet() {
  if (compeletActing || statusID != kReached) return;
  if (!UI_ListReward::counts().isOpen(rewardTrack(typeID))) {
    return UIManager::uiManager->CallPrompt(LG::St("L_tip_needjihuo"), kPlainToast);
  }
  // Asked after the other checks, so presses that couldn't claim anyway never reach the limit.
  if (!UI_ListReward::me->mayClaim()) return;
  // Set before the request goes out, so a second press returns at the top until OverSet clears it.
  compeletActing = true;
  const auto over = [row = Ref<UI_ListRewardChild>(*this)](const Rewards&) {
    if (row) row->OverSet();  // else another track is shown by now
  };
  RewardClaim(*UI_ListReward::me, btn_complet, mainBranchAni, over)
      .send(calls::GetLevelStarReward{std::to_string(myDataLine), std::to_string(typeID)},
            "失败:奖励异常,作弊嫌疑,踢回登入");
}

/// The reward was claimed.
void UI_ListRewardChild::OverSet() {
  compeletActing = false;
  statusID = kClaimed;
  SetStatusShow();
  // Claimed rows move behind their siblings.
  object().setLastSibling();
}

}  // namespace game
