/*
 * Shows the reward tracks, a tab for each and the rows of the chosen one. Progress comes from
 * counts() and claims from ItemsState; together they give the next row, its goal and whether a red
 * point is due. ResetSetButton refreshes the tabs and the two buttons on the chapter map, while
 * showTrack builds the rows anew. Account changes that matter lead to the first, but to the second
 * only while the panel is open and a fund was bought or attempts changed. frame() and mayClaim()
 * share the counters that slow down rapid claims.
 */
#include "features/rewards/ui_list_reward.h"

#include <algorithm>
#include <utility>

#include "backend/client/account_changed.h"
#include "data/state/items_state.h"
#include "data/state/levels_state.h"
#include "data/state/time_state.h"
#include "data/tables.h"
#include "engine/content/description.h"
#include "features/rewards/ui_list_reward_child.h"
#include "features/store/ui_store.h"
#include "lobby/lobby_manager.h"
#include "lobby/ui_level.h"
#include "ui/filled_list.h"
#include "ui/item_cell.h"
#include "ui/lg.h"
#include "ui/ui_gold_exp_pannel.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

// Indexed by track, so the order has to follow that of the tracks. An entry too few would compile
// and leave a null pointer at the end.
constexpr const char* kTitles[kRewardTracks] = {"",
                                                "L_zhou1reset",
                                                "L_lisre_jihuodc",
                                                "L_lisre_needbdcount",
                                                "L_lisre_needhj",
                                                "L_lisre_needmoney",
                                                "L_lisre_needseasonc",
                                                "L_lisre_needopbox",
                                                "L_lisre_needhhkt",
                                                "L_lisre_needdimd"};

constexpr int kForStars = 0, kForClashes = 1;         ///< tracks with a button on the chapter map
constexpr int kMostClaims = 4;                        ///< within a while; one more, and then there is a pause
constexpr float kClaimsCount = 12, kClaimsPause = 6;  ///< seconds

// Whatever isn't the growth fund counts as the talent fund, even a track without any, which is why
// showTrack tests for a fund before it calls this.
int fundOf(const RewardTrack& track) {
  return std::string(track.fund) == fundUse(kGrowthFund) ? kGrowthFund : kTalentFund;
}

bool wasClaimed(int track, int row) {
  return std::ranges::count(ItemsState::me->overRewardList(track), row) > 0;
}

}  // namespace

BEHAVIOUR(UI_ListReward) {
  FIELD(tables);
  FIELD(dataTrackEnd);
  FIELD(trackButtons);
  FIELD(im_track);
  FIELD(tx_des);
  FIELD(tx_count);
  FIELD(slider);
  FIELD(btn_buyJiJin);
  FIELD(grid);
  FIELD(ui_childCach);
  ACTION(CallMe);
  ACTION(BtnCloseSet);
  ACTION(BtnBuyFund);
}

void UI_ListReward::created() {
  OnlyOne::created();
  accountChanged.add(*this, [this](const AccountParts& parts) {
    const bool concernsMe = parts.contains("uses") || parts.contains("claimed") ||
                            parts.contains("levelStars") || parts.contains("attempts");
    // Has to be read before ResetSetButton, which may hide the button. Visible before and hidden
    // after means that the chosen track has just been opened.
    const bool lackedFund = btn_buyJiJin->object().activeSelf();
    if (concernsMe) ResetSetButton();
    const bool isBought = lackedFund && !btn_buyJiJin->object().activeSelf();
    // A week of clashes may have ended
    if (iAmOpen_ && (isBought || parts.contains("attempts"))) showTrack();
  });
}

void UI_ListReward::started() {
  // This row is only the template; showTrack activates its copies.
  ui_childCach->object().setActive(false);
  ResetSetButton();
}

// Runs one of two clocks. In a pause, heapTime counts to 6 seconds and then everything starts
// afresh. Otherwise heapTimePar counts from the first claim, not the latest, and after 12 seconds
// the claims are forgotten.
void UI_ListReward::frame() {
  const float passed = gameClock().delta();
  if (fixLimiting) {
    heapTime += passed;
    if (heapTime <= kClaimsPause) return;
    heapTime = heapTimePar = 0;
    heapBuyCount = 0;
    fixLimiting = false;
  } else if (heapBuyCount > 0) {
    heapTimePar += passed;
    if (heapTimePar <= kClaimsCount) return;
    heapTimePar = 0;
    heapBuyCount = 0;
  }
}

bool UI_ListReward::mayClaim() {
  if (fixLimiting) {
    UIManager::uiManager->CallPrompt(LG::St("L_tip_errcaozuopf"), kPlainToast);
    return false;
  }
  // The fifth claim within the time is still allowed but starts the pause: the count goes to 5,
  // which is above 4, and true is returned. The sixth gets the prompt.
  fixLimiting = ++heapBuyCount > kMostClaims;
  return true;
}

TrackCounts UI_ListReward::counts() {
  const LevelsState& levels = *LevelsState::me;
  return {levels.GetAllStar(), levels.hasChongTuData.weekCount, ItemsState::me->dic_SaveUse_Count};
}

// Keeps the result a valid row: in a table of 8, a next row of 8 becomes 7. When all are claimed
// this is a claimed row, so callers have to check that. The table needs at least one row.
int UI_ListReward::nextRow(int track) const {
  const int rows = tables.at(std::size_t(track))->Count();
  return std::min(nextReward(ItemsState::me->overRewardList(track), rows), rows - 1);
}

// Looks only at the next row. The test for a claim is needed because nextRow stays on the last row
// of a finished track.
bool UI_ListReward::CheckStarRewardRedPoint(int track) const {
  const RewardTrack& what = rewardTrack(track);
  const int row = nextRow(track);
  return isShown(track) && counts().isOpen(what) && !wasClaimed(track, row) &&
         counts().of(what) >= (*tables[std::size_t(track)])[row]._needStar;
}

bool UI_ListReward::isShown(int track) const {
  return !isTrackOver((*dataTrackEnd)[track].string0, gameClock().utcNow());
}

// Serves the tabs and the buttons on the chapter map alike; each has to contain "tx_now" and
// "redPoint".
void UI_ListReward::ResetStarRewardBtn(int track, const Ref<Button>& button) {
  const int needed = (*tables[std::size_t(track)])[nextRow(track)]._needStar;
  const RewardTrack& what = rewardTrack(track);
  const Object& shown = button->object();
  shown.find("tx_now")->get<Label>()->text = groupedDigits(counts().of(what)) + "/" + groupedDigits(needed);
  shown.find("redPoint")->setActive(CheckStarRewardRedPoint(track));
}

void UI_ListReward::ResetSetButton() {
  for (int track = 0; track < kRewardTracks; ++track) {
    const Ref<Button> button = trackButtons.at(std::size_t(track));
    button->object().setActive(isShown(track));
    ResetStarRewardBtn(track, button);
    button->object().find("locked")->setActive(!counts().isOpen(rewardTrack(track)));
    const std::string& end = (*dataTrackEnd)[track].string0;
    const Ref<Label> time = button->object().find("timeBox")->get<Label>();
    time->text =
        end.empty() ? "" : TimeState::GetDifferTimeStringNotMinutes(TimeState::me->GetNowJetTime(), end);
  }
  // The buy button belongs to the chosen track alone, and created() reads its visibility as the
  // sign that a fund is lacking.
  btn_buyJiJin->object().setActive(!counts().isOpen(rewardTrack(track_)));
  // UI_Level and UI_Store have to exist by now, also on the first call from started().
  ResetStarRewardBtn(kForStars, UI_Level::me->btn_starReward);
  ResetStarRewardBtn(kForClashes, UI_Level::me->btn_chongCountReward);
  UI_Store::me->CheckRedPoint();
}

bool UI_ListReward::isWaiting() const {
  // Begins at track 2, since tracks 0 and 1 show their red points on the chapter map.
  for (int track = kForClashes + 1; track < kRewardTracks; ++track) {
    if (CheckStarRewardRedPoint(track)) return true;
  }
  return false;
}

void UI_ListReward::CallMe(int typeID) {
  const Ref<UI_GoldExpPannel> resources = LobbyManager::me->goldExpCom;
  // CallMe also switches tracks while the panel is open. Only the first call may remember the
  // resource boxes; a later one would remember gold and diamonds, and closing couldn't restore the
  // others.
  if (!std::exchange(iAmOpen_, true)) otherResources_ = resources->shownBoxes();
  track_ = typeID;
  UIManager::uiManager->SetOpenPannel_LastSibling(object());
  // After the panel went to the front, the resources have to follow, or it would cover them.
  resources->object().setLastSibling();
  resources->Show_Gold_Diamond();
  ResetSetButton();
  showTrack();
  grid->setAnchoredPosition({0, 0});
}

void UI_ListReward::BtnCloseSet() {
  // Restores the boxes only if the panel was open, so a second close doesn't put back old ones.
  if (std::exchange(iAmOpen_, false)) LobbyManager::me->goldExpCom->showBoxes(otherResources_);
  UIManager::uiManager->SetClosePannel(object());
}

void UI_ListReward::BtnBuyFund() {
  UI_Store::me->BuyJiJin(fundOf(rewardTrack(track_)));
}

void UI_ListReward::showTrack() {
  const RewardTrack& track = rewardTrack(track_);
  const LevelStageRewardDataClassObject& rewards = *tables[std::size_t(track_)];
  const int count = counts().of(track);
  for (int i = 0; i < kRewardTracks; ++i) {
    trackButtons[std::size_t(i)]->object().get<Image>()->shape = i == track_ ? "tab on" : "tab";
  }
  im_track->sprite = trackButtons[std::size_t(track_)]->object().find("icon")->get<Image>()->sprite;
  tx_des->text = LG::St(kTitles[track_]);
  tx_count->text = groupedDigits(count);
  // Divides as floats and stops at 1: 30 of 40 fills three quarters, 50 of 40 the whole bar.
  slider->setSilently(std::min(float(count) / float(rewards[nextRow(track_)]._needStar), 1.f));
  if (*track.fund) UI_Store::ShowFundPrice(btn_buyJiJin, fundOf(track), "button primary");

  emptyList(grid);
  std::vector<Ref<UI_ListRewardChild>> rows;
  for (int line = 0; line < rewards.Count(); ++line) {
    const Ref<UI_ListRewardChild> row = world().copy(ui_childCach->object(), grid)->get<UI_ListRewardChild>();
    row->object().setActive(true);
    // A claimed row has usually reached its count as well, so the claim is tested first.
    row->statusID = wasClaimed(track_, line)           ? UI_ListRewardChild::kClaimed
                    : count >= rewards[line]._needStar ? UI_ListRewardChild::kReached
                                                       : UI_ListRewardChild::kNotYet;
    row->SetStatusAndItems(track_, line, rewards[line], count);
    // Collected in table order, because the moves below change the order in the grid.
    rows.push_back(row);
  }
  // What waits comes first, and what is claimed last, from behind
  for (auto row = rows.rbegin(); row != rows.rend(); ++row) {
    // Going backwards keeps waiting rows ascending, since each goes in front of the one before. If
    // 0 and 1 are claimed, 2 and 3 reached and 4 not yet, the grid ends as 2, 3, 4, 1, 0.
    if ((*row)->statusID == UI_ListRewardChild::kClaimed) (*row)->object().setLastSibling();
    if ((*row)->statusID == UI_ListRewardChild::kReached) (*row)->object().setFirstSibling();
  }
}

}  // namespace game
