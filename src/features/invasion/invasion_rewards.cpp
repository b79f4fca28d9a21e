// What has happened in the invasion, and what it brings.
#include <algorithm>

#include "backend/ask.h"
#include "backend/play_fab_manager.h"
#include "data/state/levels_state.h"
#include "data/state/time_state.h"
#include "features/invasion/ui_jin_ji_mo_wu.h"
#include "features/rankings/ui_rank_user_content.h"
#include "lobby/new_marks.h"
#include "rules/invasion.h"
#include "rules/rankings.h"
#include "rules/times.h"
#include "ui/box_parts.h"
#include "ui/filled_list.h"
#include "ui/gained_items.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_show_item.h"

namespace game {

namespace {

// Indexed by NewsKind, so both must keep the same order and length.
constexpr const char* kSentences[] = {"L_jinji_zujif1mw", "L_jinji_canyujisf1", "L_jinji_jishadaxmw",
                                      "L_jinji_mowuruqinf12", "L_jinji_dgmowuruqinf12"};
// The order matters: from kBreakthrough on, a line names no player but a fixed text in another
// colour.
enum NewsKind { kHit, kDeath, kGreatDeath, kBreakthrough, kGreatBreakthrough };

std::string MakeRizhiDes(const calls::InvasionNews& news) {
  const int kind = news._typeID;
  const std::string who = kind >= kBreakthrough
                              ? "<color=#FF7D62>" + LG::St("L_thishi")
                              : "<color=#69FFB1>" + UI_RankUserContent::ShownName(news.username);
  // A great death tells the slayer's fixed diamonds; the other kinds tell the number in the news.
  const std::string amount = std::to_string(kind == kGreatDeath ? kSlayerDiamonds : news._hit);
  const std::string sentence = KeyStrings::ReplaceF1(KeyStrings::ReplaceF2(LG::St(kSentences[kind]), amount),
                                                     std::to_string(news._pointID));
  // Only a hit and a plain death get an ending; a hit repeats its amount there as lost health.
  const std::string tail = kind == kHit     ? LG::St("L_mowushengmz") + "-" + amount
                           : kind == kDeath ? LG::St("L_mowusiwang")
                                            : "";
  return TimeState::JSTimeFixToCsharpTime(news.date) + "UTC [" + who + "</color>]" + sentence + " " + tail;
}

}  // namespace

/// The latest first, and one for each moment.
void UI_JinJiMoWu::RereshRiZhi() {
  std::vector<calls::InvasionNews> news;
  // Kinds outside the table are dropped here, because MakeRizhiDes uses the kind as an index
  // without a check.
  std::ranges::copy_if(document_.rizhi, std::back_inserter(news), [](const calls::InvasionNews& each) {
    return each._typeID >= 0 && each._typeID < int(std::size(kSentences));
  });
  // Equal moments must be neighbours for unique to find them. As the sort is stable, the one that
  // came first in the document stays: moments 3, 5a, 5b, 1 become 5a, 3, 1.
  std::ranges::stable_sort(news, std::greater(), &calls::InvasionNews::date);
  const auto sameTime = std::ranges::unique(news, {}, &calls::InvasionNews::date);
  // unique only moves the kept news to the front; the rest has to be cut off.
  news.erase(sameTime.begin(), sameTime.end());
  rizhiGrid->setAnchoredPosition({0, 0});
  fillList(rizhiGrid, rizhiGrid->child(0), news.size(), [&](const Object& row, std::size_t i) {
    row.find("text")->get<Label>()->text = MakeRizhiDes(news[i]);
  });
}

void UI_JinJiMoWu::EndSet() {
  const Invasion& own = LevelsState::me->hasInvasionData;
  // A reward waits only for a player who has hit an invader and hasn't collected yet. This also
  // runs when the account changes, with b_isWin still from the last document.
  const bool waits = b_isWin && !own.isRewarded && !own.hits.empty();
  btn_overRewardBox->object().setActive(b_isFailure || b_isWin);
  // After a failure the button is ready too, as it still leads to the player's places, but the red
  // point stays away.
  showReady(btn_overRewardBox, b_isFailure || waits, "card quality 4");
  btn_overRewardBox->object().find("redPoint")->setActive(waits);
  btn_overRewardBox->object().find("box")->setActive(!b_isFailure);
  btn_overRewardBox->object().find("medal")->setActive(b_isFailure);
  tx_rewardBoxTip->text = LG::St(b_isFailure      ? "L_invasion_end"
                                 : own.isRewarded ? "L_yilingqu"
                                                  : "L_jiangli");
}

bool UI_JinJiMoWu::isClaimed() const {
  return b_isWin && LevelsState::me->hasInvasionData.isRewarded;
}

bool UI_JinJiMoWu::goesOnToTheNext() {
  // False while nothing has been fetched or the next invasion hasn't begun; the caller then goes
  // on with the present one.
  if (document_.home.empty() || timeOf(document_.home[0].nextStartDate) > gameClock().utcNow()) return false;
  // Tells a player who took part and hasn't collected that the battle has given way to the next.
  const bool hasWon = !isClaimed() && !LevelsState::me->hasInvasionData.hits.empty();
  if (hasWon) UIManager::uiManager->CallPrompt(LG::St("L_invasion_next"), kLongToast);
  // Without this, ForceRefresh would do nothing while the old document still counts as fresh.
  lastGetDataTime.clear();
  ForceRefresh();
  return true;
}

void UI_JinJiMoWu::Server_GetEndItem() {
  // Checked first, since the document on the screen may belong to an invasion that is already
  // over.
  if (goesOnToTheNext()) return;
  if (isClaimed()) return UIManager::uiManager->CallPrompt(LG::St("L_yilingqu"), kPlainToast);
  ask(calls::GetJinJiEndReward{}, *this,
      [this](const calls::InvasionEnd& end) { Server_GetEndItemOverSet(end); });
}

void UI_JinJiMoWu::Server_GetEndItemOverSet(const calls::InvasionEnd& end) {
  tx_showEndRank1->text = GetRankPosName(end.rank1_position);
  tx_showEndRank2->text = GetRankPosName(end.rank2_position);
  tx_showEndRank3->text = GetRankPosName(end.rank3_position);
  UIManager::uiManager->ActiveTrue(showEndRank);
  // Without items, a toast explains it only after a win; after a failure the places alone are
  // shown.
  if (!end.given.items.empty()) return showGained(end.given);
  if (b_isWin) UIManager::uiManager->CallPrompt(LG::St("L_invasion_noplace"), kLongToast);
}

void UI_JinJiMoWu::CloseEndRank() {
  showEndRank->setActive(false);
}

std::string UI_JinJiMoWu::GetRankPosName(int position) {
  // Positions count from 0, so 0 is shown as 1. A negative one, or one from kPlacesCounted on,
  // becomes that number with a plus.
  if (position < 0 || position >= kPlacesCounted) return std::to_string(kPlacesCounted) + '+';
  return std::to_string(position + 1);
}

void UI_JinJiMoWu::CheckShowMonsterHeadBox() {
  const Invasion& player = LevelsState::me->hasInvasionData;
  // The quotes make the whole ID match: without them AB1 would also be found in AB12.
  const std::string own = '"' + PlayFabManager::playfabID + '"';  // a key of the JSON text
  const bool hasBox = std::ranges::any_of(document_.mowu, [&](const calls::InvaderRecord& invader) {
    // A box needs a fallen invader, the player among those who hit it, and a place not yet in
    // claimedBoxes. Boxes in `left` show the button even when no invader in this document has one.
    return invader._remainHp < 1 && invader.rank.find(own) != std::string::npos &&
           std::ranges::count(player.claimedBoxes, invader._point) == 0;
  });
  btn_oneMonsterDeadBoxReward->object().setActive(hasBox || !player.left.empty());
  showRedPoint();
}

void UI_JinJiMoWu::showRedPoint() {
  // The field is optional, so the lobby's tile may have no red point.
  if (redPoint_Out) {
    redPoint_Out->setActive(isMarkedAsNew("L_lobby_invasion") ||
                            hasInvasionReward(LevelsState::me->hasInvasionData, gameClock().utcNow()));
  }
}

void UI_JinJiMoWu::Server_GetMonsterDeadBoxReward() {
  const auto OpenBox_OverSet = [](const Rewards& found) {
    UI_PopShowItem::me->CallItemShowCom(rewardsIn(found), LG::St("L_jishajiangjin"), LG::St("L_queding"));
  };
  ask(calls::JinJiGetMonsterDeadBoxReward{}, *this, OpenBox_OverSet, {.doing = LG::L_kaisuodoing});
}

}  // namespace game
