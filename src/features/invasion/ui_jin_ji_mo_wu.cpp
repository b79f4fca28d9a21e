/*
 * Runs the invasion's panel: opens and closes it, fetches the state of the battle and sells
 * tickets. ForceRefresh asks either the address in `server` or the game service; both answers pass
 * through take, which stores the document and redraws map and news, and end in endRefresh, which
 * repeats a press that was waiting. isFetching_ keeps a second fetch from starting, and
 * lastGetDataTime tells whether the data is still fresh. Changes of the account redraw tickets and
 * rewards from the document at hand.
 */
#include "features/invasion/ui_jin_ji_mo_wu.h"

#include <nlohmann/json.hpp>

#include "backend/ask.h"
#include "backend/client/account_changed.h"
#include "data/state/items_state.h"
#include "data/state/levels_state.h"
#include "data/state/time_state.h"
#include "engine/base/finally.h"
#include "engine/base/log.h"
#include "engine/base/value_in.h"
#include "features/invasion/ui_jin_ji_scene_type.h"
#include "lobby/lobby_manager.h"
#include "rules/invasion.h"
#include "rules/item_rows.h"
#include "ui/gained_items.h"
#include "ui/item_cell.h"
#include "ui/lg.h"
#include "ui/ui_get_way.h"
#include "ui/ui_gold_exp_pannel.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_com.h"

namespace game {

BEHAVIOUR(UI_JinJiMoWu) {
  FIELD(server);
  FIELD(obj_scence).optional();
  FIELD(map);
  FIELD(pointParent);
  FIELD(lineParent);
  FIELD(homePoint);
  FIELD(LevelPointCach);
  FIELD(lineCach);
  FIELD(stepCach);
  FIELD(sctype_shenlin);
  FIELD(sctype_shenlinNght);
  FIELD(slider_hp);
  FIELD(tx_remainHomeHP);
  FIELD(tx_enemyRemain);
  FIELD(tx_topGetPer);
  FIELD(tx_topTile);
  FIELD(tx_topTip);
  FIELD(tx_haveTicket);
  FIELD(tx_haveDiamond);
  FIELD(rizhiGrid);
  FIELD(redPoint_Out).optional();
  FIELD(btn_overRewardBox);
  FIELD(btn_oneMonsterDeadBoxReward);
  FIELD(tx_rewardBoxTip);
  FIELD(showEndRank);
  FIELD(tx_showEndRank1);
  FIELD(tx_showEndRank2);
  FIELD(tx_showEndRank3);
  ACTION(CallMe);
  ACTION(BtnCloseSet);
  ACTION(BtnSet);
  ACTION(BtnCallAddCount);
  ACTION(CloseEndRank);
  ACTION(Server_GetEndItem);
  ACTION(Server_GetMonsterDeadBoxReward);
}

BEHAVIOUR(UI_JinJi_SceneType) {
  FIELD(_myType);
  FIELD(_dataLines);
}

void UI_JinJiMoWu::created() {
  OnlyOne::created();
  // The order of the children is the numbering: an invader's _point is an index into places_.
  for (int i = 0; i < pointParent->childCount(); ++i) places_.push_back(pointParent->child(i));
  accountChanged.add(*this, [this](const AccountParts& parts) {
    if (parts.contains("items")) ResetTicket();
    if (!parts.contains("invasion")) return;
    CheckShowMonsterHeadBox();
    EndSet();
  });
  dayBegan.add(*this, [this] {
    // The red point depends on the time, so it is worked out again even while the panel is closed;
    // a new invasion is fetched only when it is open.
    showRedPoint();
    if (iAmOpen) goesOnToTheNext();
  });
  showRedPoint();
}

void UI_JinJiMoWu::CallMe() {
  // When the panel is already open, a call only renews the tickets and the data.
  if (!iAmOpen) {
    iAmOpen = true;
    obj_scence->setActive(true);
    LobbyManager::me->HideHomeCamera();
    LobbyManager::me->goldExpCom->object().setActive(false);
    UIManager::uiManager->HideMainPannel();
    UIManager::uiManager->SetOpenPannel_LastSibling(object());
  }
  ResetTicket();
  ForceRefresh();
}

void UI_JinJiMoWu::BtnCloseSet() {
  iAmOpen = false;
  // Forgets a press that still waits for data, so that an answer after closing, or after opening
  // again, doesn't bring up its battle.
  saveDopoint = -1;
  CloseEndRank();
  obj_scence->setActive(false);
  LobbyManager::me->ShowHomeCamera();
  LobbyManager::me->goldExpCom->object().setActive(true);
  UIManager::uiManager->SetClosePannel(LobbyManager::me->lv_jinjiMoWuPannel);
  UIManager::uiManager->SetClosePannel(object());
  UIManager::uiManager->SetChildOpenPannel(UIManager::uiManager->main);
}

bool UI_JinJiMoWu::CanReGet() const {
  constexpr int kFresh = 1;  // whole minutes
  // Empty means nothing was fetched yet, or goesOnToTheNext wants a new document. With whole
  // minutes, a difference of 1 is still fresh and 2 is not.
  return lastGetDataTime.empty() ||
         TimeState::TwoDifferTimeMinutes(lastGetDataTime, TimeState::me->GetLocalNowTime()) > kFresh;
}

void UI_JinJiMoWu::ForceRefresh() {
  if (!CanReGet() || isFetching_) return;
  // Set before either way begins; endRefresh clears it after success and failure alike, or no
  // later refresh could start.
  isFetching_ = true;
  if (!server.empty()) {
    start(GetServerDataIE());
    return;
  }
  ask(calls::GetJinJiData{}, *this,
      [this](const calls::InvasionDocument& document) { endRefresh(take(document)); },
      {.refused = [this](const std::string&) { endRefresh(false); }});
}

Routine UI_JinJiMoWu::GetServerDataIE() {
  constexpr int kRetries = 5;
  ++UIManager::waitsUnderWay;
  // Runs at every co_return, so the count of waits goes down once for each time it went up.
  const Finally over(*this, [this] {
    --UIManager::waitsUnderWay;
    isFetching_ = false;
  });
  // Counting from 0 there are at most six requests, the first and five more, with half a second
  // before each repeat.
  for (;; ++_regetCount) {
    const std::shared_ptr<WebReply> reply = world().web().send({.address = server + calls::kInvasionPath});
    const auto isDone = [&reply] { return reply->done(); };
    co_await until(isDone);
    if (GetJinjiData(*reply)) {
      _regetCount = 0;
      co_return endRefresh(true);
    }
    if (_regetCount >= kRetries) co_return endRefresh(false);
    co_await realSeconds(0.5f);
    log::info("自动重新获取" + std::to_string(_regetCount));
  }
}

bool UI_JinJiMoWu::GetJinjiData(const WebReply& reply) {
  if (!reply.succeeded()) {
    log::info("失败");
    return false;
  }
  // Text that isn't JSON and fields that don't fit both throw; either becomes false, so the caller
  // tries again as after a failed request.
  try {
    StrictReader reader;
    return take(recordFrom<calls::InvasionDocument>(Json::parse(reply.body()), reader));
  } catch (const std::exception& error) {
    log::warning(std::string("the invasion's document: ") + error.what());
    return false;
  }
}

bool UI_JinJiMoWu::take(const calls::InvasionDocument& document) {
  DateTime next;
  // The checks run in this order because home[0] may be read only when there is one. Later code
  // relies on them: TopTipsSet divides by _allHp, and goesOnToTheNext reads the date.
  const bool isWhole = !document.home.empty() && document.home[0]._allHp > 0 &&
                       DateTime::parse(document.home[0].nextStartDate, next);
  // The former document and its time stay in place when the new one is refused.
  if (!isWhole) return false;
  document_ = document;
  lastGetDataTime = TimeState::me->GetLocalNowTime();
  RefreshLevelPoints();
  RereshRiZhi();
  return true;
}

void UI_JinJiMoWu::endRefresh(bool isFresh) {
  isFetching_ = false;
  // Taken out before DoPointer runs, so a press is repeated once at most; after a failed refresh
  // it is dropped.
  const int pressed = std::exchange(saveDopoint, -1);
  if (!isFresh) return showRefusal("L_tip_poserror");
  if (pressed >= 0 && iAmOpen) DoPointer(pressed);
}

void UI_JinJiMoWu::ResetTicket() {
  const auto count = [](int item) {
    return groupedDigits(std::to_string(valueIn(ItemsState::me->dic_HaveItems, item)));
  };
  tx_haveTicket->text = count(kHuntTickets);
  tx_haveDiamond->text = count(kDiamonds);
}

void UI_JinJiMoWu::BtnCallAddCount() {
  // The price follows from the tickets already bought as of now, so it is worked out anew at each
  // press.
  const int price =
      huntTicketPrice(huntTicketsBought(LevelsState::me->hasInvasionData, gameClock().utcNow()));
  const int* const diamonds = ItemsState::me->dic_HaveItems.find(kDiamonds);
  // No entry for diamonds counts as too few. The player is then shown how to get tickets, and
  // nothing is asked of the service.
  if (!diamonds || *diamonds < price) {
    UI_GetWay::me->CallSetMe(kHuntTickets);
    return UIManager::uiManager->CallPrompt(LG::St("L_needitemno"), kPlainToast);
  }
  UI_PopCom::me->Ask(
      KeyStrings::ReplaceF1(LG::St("L_lv_jinjibuycount"), std::to_string(price)), LG::St("L_goumai"), *this,
      [this] { ask(calls::BuyJinJiCount{}, *this, [](const Rewards& bought) { showGained(bought); }); });
}

}  // namespace game
