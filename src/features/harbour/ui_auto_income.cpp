/*
 * Runs the harbour, where a ship gathers items over time until the player unloads them.
 * GetCheckAutoIncome opens it and either shows the cargo it remembers or asks the service; answers
 * pass through OverSet, which stores the cargo and lets ShowStaus draw it. GetAllItems collects,
 * after a question if a store would run full, and OverSet_GetAllAutoItem takes the unloaded items
 * off the remembered cargo. That cargo, shipIsIn_ and the two saved times outlast closing, so a
 * quick return needs no new request. The way to the weekly challenge is refreshed alongside.
 */
#include "features/harbour/ui_auto_income.h"

#include "backend/ask.h"
#include "backend/calls/challenge.h"
#include "backend/calls/items.h"
#include "backend/client/account_changed.h"
#include "data/state/items_state.h"
#include "data/state/levels_state.h"
#include "data/state/time_state.h"
#include "data/tables.h"
#include "engine/base/log.h"
#include "engine/base/value_in.h"
#include "engine/content/description.h"
#include "lobby/lobby_guide_point.h"
#include "lobby/lobby_manager.h"
#include "rules/harbour.h"
#include "rules/item_rows.h"
#include "ui/audio_control.h"
#include "ui/gained_items.h"
#include "ui/info_image_tip.h"
#include "ui/item_cell.h"
#include "ui/lg.h"
#include "ui/sounds.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_com.h"

namespace game {

namespace {

constexpr int kRatesExplained = 4;                     ///< picture tip of the lobby
constexpr int kAfterCollecting = 6, kAfterAsking = 3;  ///< minutes in which the service isn't asked again

/// Times that are still to come were told by a wrong clock.
bool isWithin(const std::string& time, int minutes) {
  // No saved time means that nothing was asked yet. The limit itself is outside: with 6 minutes, 5
  // passed still count and 6 don't.
  if (time.empty()) return false;
  const int passed = TimeState::me->GetDifferTimeMinutes(time);
  return passed >= 0 && passed < minutes;
}

/// Items of which the harbour couldn't hand over everything.
std::vector<int> overflowing(const OrderedMap<int, int>& cargo) {
  std::vector<int> items;
  for (const int item : {kStamina, kTowerTickets, kHuntTickets}) {
    const int* const count = cargo.find(item);
    // Reaching the limit is enough: 90 owned and 10 waiting are listed at a limit of 100.
    if (count && ItemsState::me->dic_HaveItems[item] + *count >= harbourLimit(item)) items.push_back(item);
  }
  return items;
}

/// Whether the harbour can hand over any of it.
bool findsRoom(const OrderedMap<int, int>& cargo) {
  // One item with room is enough. An empty cargo gives false, which also keeps the collect button
  // off when nothing waits.
  return std::ranges::any_of(cargo, [](const auto& aboard) {
    return harbourRoom(aboard.first, valueIn(ItemsState::me->dic_HaveItems, aboard.first)) > 0;
  });
}

/// How much there is of each, and how much the harbour fills up to.
std::string overflowText(const std::vector<int>& items) {
  std::string text;
  for (const int item : items) {
    // The last name stands for whatever is neither of the first two, so it fits only while
    // overflowing() looks at just these three items.
    const char* const name = item == kStamina        ? "L_tip_nowtili"
                             : item == kTowerTickets ? "L_tip_nowzhanj"
                                                     : "L_tip_nowseals";
    text += (text.empty() ? "" : "<br>") + LG::St(name) + "<color=#99FFBD>[" +
            std::to_string(ItemsState::me->dic_HaveItems[item]) + "/" + std::to_string(harbourLimit(item)) +
            "]</color>";
  }
  return text + LG::St("L_tip_yichu");
}

}  // namespace

BEHAVIOUR(UI_AutoIncome) {
  FIELD(obj_scence).optional();
  FIELD(ani_portShip).optional();
  FIELD(goods_less).optional();
  FIELD(goods_normal).optional();
  FIELD(goods_more).optional();
  FIELD(tx_des);
  FIELD(tx_leaveTime);
  FIELD(im_load);
  FIELD(tip_null);
  FIELD(iconGrid);
  FIELD(btn_GetItem);
  FIELD(btn_callDetail);
  FIELD(tx_allStar);
  FIELD(tx_getPer);
  FIELD(detailPannel);
  FIELD(detail_items);
  FIELD(detail_itemsNoUp);
  ACTION(GetCheckAutoIncome);
  ACTION(BtnCloseSet);
  ACTION(GetAllItems);
  ACTION(OpenDetail);
  ACTION(CloseDetail);
  FIELD(btn_goKaiTuo);
  FIELD(obj_challONMask);
  FIELD(obj_challOFFMask);
  FIELD(tx_remainCount);
  FIELD(allChap);
  FIELD(nowOpenPoint);
  FIELD(nextOpenPoint);
  FIELD(downRoleHeadGrid);
  FIELD(downRoleHeads);
  ACTION(BtnGoKaiTuo);
  ACTION(CloseMap);
}

void UI_AutoIncome::created() {
  OnlyOne::created();
  detailPannel->setActive(false);
  findPoints();
  // A new day can change the harbour and whether it is open, so an open panel asks again. A closed
  // one asks when it is opened.
  dayBegan.add(*this, [this] {
    if (iAmOpen) GetServer_GetPlayModeData();
  });
}

// Three ways lead on from here. Soon after collecting, the remembered rest is drawn with the
// minutes since then; soon after asking, the panel stays as it was; otherwise the service is
// asked. The weekly challenge is asked for in each case.
void UI_AutoIncome::GetCheckAutoIncome() {
  if (iAmOpen) return;
  iAmOpen = true;
  LobbyManager::me->levelInOtherButtons.clear();
  GetServer_GetPlayModeData();
  // Hands over whether the ship was in at this moment; an answer may change shipIsIn_ while the
  // routine still darkens the screen.
  start(OpenSetIE(shipIsIn_));
  // The handle is kept because the watch has no end of its own; BtnCloseSet stops it.
  watching_ = start(keepWatch());
  if (isWithin(saveLocalTime, kAfterCollecting))
    return ShowStaus(TimeState::me->GetDifferTimeMinutes(saveLocalTime));
  if (isWithin(saveLastOpenTime, kAfterAsking)) {
    btn_GetItem->clickable = findsRoom(dic_cangetItem_count);  // the player may have used some meanwhile
    return;
  }

  // Noted when the question is sent, not when the answer comes, so reopening meanwhile doesn't
  // send a second one.
  saveLastOpenTime = TimeState::me->GetLocalNowTime();
  tx_allStar->text = std::to_string(LevelsState::me->GetAllStar());
  tx_getPer->text = "+" + std::to_string(LevelsState::me->GetAllStar() * _oneUpPer) + "%";
  SetLoadAni(true);
  iconGrid->setActive(false);
  tip_null->setActive(false);
  // Both stay off until the answer: ShowStaus decides about collecting, and SetCanGetDetails turns
  // the details on once there are rates to show.
  btn_GetItem->clickable = btn_callDetail->clickable = false;
  tell(calls::GetSetTime{"getdiffer"}, *this, [this](const calls::HarbourCargo& cargo) { OverSet(cargo); },
       {.refused = [this](const std::string&) { showError(); }});
}

// Without an answer the button stays off; SetWeekLineShowIE sets it again from the new data.
void UI_AutoIncome::GetServer_GetPlayModeData() {
  btn_goKaiTuo->clickable = false;  // nobody knows yet which harbour can be fought for, and whether today
  tell(calls::PlayModeWeek{}, *this, [this](const calls::PlayModeWeek::Answer& week) {
    LevelsState::me->weekPlayModeData = week;
    SetWeekLineShowIE();
  });
}

// Changes from the lobby to the harbour while the screen is dark. After each wait it checks
// iAmOpen, since the player can close the harbour in between.
Routine UI_AutoIncome::OpenSetIE(bool shipIsIn) {
  constexpr float kDarkening = 0.28f, kBrightening = 0.3f;
  UIManager::uiManager->ShowCanvasBlackMask();
  co_await seconds(kDarkening);
  // The mask has to go here too, or the lobby would stay dark.
  if (!iAmOpen) {  // closed meanwhile
    UIManager::uiManager->HideCanvasBlackMask();
    co_return;
  }
  obj_scence->setActive(true);
  // Triggers given before the scene was visible are dropped and the fitting one is set: "Idle" for
  // a ship that was in at opening, "In" for one whose cargo arrived during the darkening, none
  // without a ship.
  ani_portShip->resetAllTriggers();
  if (shipIsIn_) ani_portShip->setTrigger(shipIsIn ? "Idle" : "In");
  LobbyManager::me->HideHomeCamera();
  UIManager::uiManager->HideMainPannel();
  UIManager::uiManager->HideCanvasBlackMask();
  co_await seconds(kBrightening);
  // Otherwise a harbour closed during the brightening would open its panel again.
  if (!iAmOpen) co_return;
  UIManager::uiManager->SetOpenPannel_LastSibling(object());
  isShown_ = true;
}

// Waits before it asks, because the opening has already seen to the first state. It also moves
// saveLastOpenTime on, so that the time of the last question stays right.
Routine UI_AutoIncome::keepWatch() {
  while (true) {
    co_await realSeconds(kAfterCollecting * 60);
    saveLastOpenTime = TimeState::me->GetLocalNowTime();
    tell(calls::GetSetTime{"getdiffer"}, *this, [this](const calls::HarbourCargo& cargo) { OverSet(cargo); });
  }
}

// The watch stops first, so no further question goes out. A running OpenSetIE sees iAmOpen and
// gives up at its next check. The remembered cargo is left for the next opening.
void UI_AutoIncome::BtnCloseSet() {
  watching_.stop();
  iAmOpen = isShown_ = false;
  CloseDetail();
  CloseMap();
  obj_scence->setActive(false);
  LobbyManager::me->ShowHomeCamera();
  UIManager::uiManager->SetClosePannel(object());
  UIManager::uiManager->SetChildOpenPannel(UIManager::uiManager->main);
}

// Switching it off leaves the waiting text in place, so whoever does that has to set tx_des
// afterwards, as ShowStaus and showError do.
void UI_AutoIncome::SetLoadAni(bool on) {
  if (on) tx_des->text = LG::St("L_tip_autocoming");
  im_load->setActive(on);
}

void UI_AutoIncome::showTime(int minutes) {
  tx_leaveTime->text = LG::St("L_tip_autojingguo") + LG::St("L_list_colon") +
                       TimeState::MinutesReturnDate(minutes) + LG::St("L_tip_auto8xiaoshi");
}

// Draws dic_cangetItem_count, which must be up to date before the call. An empty cargo shows only
// the time and the hint, and leaves the ship where it is.
void UI_AutoIncome::ShowStaus(int minutes) {
  const bool isEmpty = dic_cangetItem_count.empty();
  showTime(minutes);
  tip_null->setActive(isEmpty);
  iconGrid->setActive(!isEmpty);
  btn_GetItem->clickable = findsRoom(dic_cangetItem_count);
  if (isEmpty) return;
  // exchange() returns the old value while setting the new one, so the ship sails in once and not
  // at every later answer.
  if (!std::exchange(shipIsIn_, true)) ani_portShip->setTrigger("In");
  // The heap on the quay follows the time that has passed, not the number of items.
  const Cargo amount = cargoAfter(minutes);
  ShowGoodsAmount(amount == Cargo::Less ? goods_less : amount == Cargo::Normal ? goods_normal : goods_more);
  tx_des->text = btn_GetItem->clickable ? "L_tip_autocanget" : "L_tip_autofull";
  ShowGetSetItem();
}

void UI_AutoIncome::ShowGetSetItem() {
  // The cells are reused, so all are hidden first; otherwise those of a longer cargo would remain.
  for (int i = 0; i < iconGrid->childCount(); ++i) iconGrid->child(i)->setActive(false);
  int place = 0;
  for (const auto& [item, count] : dic_cangetItem_count) {
    if (place == iconGrid->childCount()) {
      log::error("_childID" + std::to_string(place) + "大于iconGrid中已有个数" + std::to_string(place));
      // Items beyond the last cell aren't drawn but stay in the cargo.
      break;
    }
    const Ref<Object> cell = iconGrid->child(place++);
    cell->setActive(true);
    showItem(*cell, item, count);
  }
}

void UI_AutoIncome::ShowGoodsAmount(const Ref<Object>& pile) {
  // At most the given heap stays visible; a null one hides all three, which is how the quay is
  // cleared after unloading.
  for (const Ref<Object>& goods : {goods_less, goods_normal, goods_more}) goods->setActive(goods == pile);
}

// The cargo is stored before ShowStaus, which reads it for the cells and the button.
void UI_AutoIncome::OverSet(const calls::HarbourCargo& cargo) {
  SetLoadAni(false);
  SetCanGetDetails(cargo.getData);
  dic_cangetItem_count = cargo.canGetItem;
  ShowStaus(cargo._differMinutes);
}

void UI_AutoIncome::SetCanGetDetails(const OrderedMap<int, float>& rates) {
  // Rows of both lists are hidden first, since the new rates may need fewer than the last ones.
  for (const auto* rows : {&detail_items, &detail_itemsNoUp}) {
    for (const Ref<Object>& row : *rows) row->setActive(false);
  }
  std::size_t growing = 0, fixed = 0;
  const int stars = LevelsState::me->GetAllStar();
  for (const auto& [item, rate] : rates) {
    const bool grows = growsWithStars(item);
    const std::vector<Ref<Object>>& rows = grows ? detail_items : detail_itemsNoUp;
    // Each list has its own counter, taken by reference, so raising it below fills the next free
    // row of the right list.
    std::size_t& next = grows ? growing : fixed;
    if (next == rows.size()) {
      log::info("错误！detail_itemsNoUp在外部的数量不足，请在UI上继续增添数组数量");
      break;
    }
    const Object& row = *rows[next++];
    row.find("im_icon")->get<Image>()->sprite = (*Tables::me->dataItemM)[item].icon;
    // The rate goes through shownHourlyIncome together with the stars, so the figure can differ
    // from the bare rate of the service.
    row.find("tx_rate")->get<Label>()->text =
        KeyStrings::ReplaceF1(LG::St("L_timeonexiaos"), groupedDigits(shownHourlyIncome(item, rate, stars)));
    rows[next - 1]->setActive(true);
  }
  btn_callDetail->clickable = true;
}

void UI_AutoIncome::OpenDetail() {
  UIManager::uiManager->ActiveTrue(detailPannel);
  UIManager::uiManager->infoImageTip->BtnFirstGameInfo(kRatesExplained);
}

void UI_AutoIncome::CloseDetail() {
  UIManager::uiManager->ActiveFalse(detailPannel);
}

void UI_AutoIncome::GetAllItems() {
  const std::vector<int> items = overflowing(dic_cangetItem_count);
  // Without a store that would run full there is nothing to ask. A forcing guide skips the
  // question as well.
  if (items.empty() || LobbyGuidePoint::me->isForcing()) return GetAllItemsGo();  // the steward said so
  UI_PopCom::me->Ask(overflowText(items), LG::St("L_lingqu"), *this, [this] { GetAllItemsGo(); });
}

void UI_AutoIncome::GetAllItemsGo() {
  SetLoadAni(true);
  // Off while the request runs, so a second press can't collect twice. A refusal turns it on again
  // for another try; after success ShowStaus sets it by what is left.
  btn_GetItem->clickable = false;
  ask(calls::GetAllAutoItem{}, *this,
      [this](const Rewards& unloaded) { OverSet_GetAllAutoItem(unloaded.items); },
      {.refused = [this](const std::string&) {
        showError();
        btn_GetItem->clickable = true;
      }});
}

// Takes off only what was really unloaded: of 50 waiting with 30 unloaded, 20 stay aboard, and an
// item that comes to 0 is erased. The ship leaves only when nothing is left.
void UI_AutoIncome::OverSet_GetAllAutoItem(const OrderedMap<int, int>& items) {
  SetLoadAni(false);
  showGained({.items = items});
  AudioControl::me->GoGUIAudioFormChild(sounds::kUnloaded);
  // Both times start anew: the first lets a reopened harbour draw the rest from memory, the second
  // holds back the question about the cargo.
  saveLocalTime = saveLastOpenTime = TimeState::me->GetLocalNowTime();
  for (const auto& [item, count] : items) {
    if ((dic_cangetItem_count[item] -= count) <= 0) dic_cangetItem_count.erase(item);
  }
  // The minutes count from this collection, hence 0. It has to come after the subtraction, and the
  // departure below then replaces what it drew for an empty ship.
  ShowStaus(0);
  if (!dic_cangetItem_count.empty()) return;  // what found no room
  ShowGoodsAmount(nullptr);
  tx_des->text = LG::St("L_tip_autogonext");
  ani_portShip->setTrigger("Out");
  shipIsIn_ = false;
}

void UI_AutoIncome::showError() {
  SetLoadAni(false);
  tx_des->text = LG::St("L_tip_autoerror");
}

// Serves a label anywhere outside the panel and touches none of the panel's state. The label
// itself is handed over as the owner of the request.
void UI_AutoIncome::TellWaiting(int itemLine, const Ref<Label>& text) {
  tell(calls::GetSetTime{"getdiffer"}, text, [itemLine, text](const calls::HarbourCargo& cargo) {
    const float* const rate = cargo.getData.find(itemLine);
    if (!rate) {  // until a challenge was won that adds it
      text->text = LG::St("L_chall_title");
      return;
    }
    const int* const waiting = cargo.canGetItem.find(itemLine);
    const int minutes = minutesToFirst(itemLine, *rate, cargo._differMinutes, LevelsState::me->GetAllStar(),
                                       valueIn(cargo.rests, itemLine));
    // Cargo that waits goes before the forecast: 3 waiting show 3, none with 12 minutes to go
    // shows 12. If neither holds, the label keeps its text.
    if (waiting) {
      text->text = KeyStrings::ReplaceF1(LG::St("L_harbour_waiting"), std::to_string(*waiting));
    } else if (minutes > 0) {
      text->text = KeyStrings::ReplaceF1(LG::St("L_harbour_soon"), std::to_string(minutes));
    }
  });
}

}  // namespace game
