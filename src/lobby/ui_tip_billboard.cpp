#include "lobby/ui_tip_billboard.h"

#include "backend/play_fab_manager.h"
#include "data/state/items_state.h"
#include "engine/content/description.h"
#include "lobby/lobby_guide_point.h"
#include "lobby/lobby_manager.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(UI_TipBillboard) {
  FIELD(middleTip);
  FIELD(upTip);
  FIELD(tx_miContent);
  FIELD(tx_upContent);
}

void UI_TipBillboard::created() {
  OnlyOne::created();
  middleTip->setActive(false);
  upTip->setActive(false);
  PlayFabManager::taskDone.add(*this, [this] { CallTipInUpBillboard(); });
}

void UI_TipBillboard::CallNewSysTemTip() {
  if (!co_newSystemBill.running()) co_newSystemBill = start(newSystemIE());
}

void UI_TipBillboard::CallTipInUpBillboard() {
  if (!co_upBill.running()) co_upBill = start(upIE());
}

void UI_TipBillboard::show(const Ref<Object>& board, const Ref<Label>& label, const std::string& text) {
  UIManager::uiManager->SetOpenPannel_LastSibling(object());
  label->text = text;
  board->setActive(false);  // its movement begins anew
  board->setActive(true);
}

/// Until nothing lies over the lobby that is to be read first.
Routine UI_TipBillboard::untilHome() {
  constexpr float kLook = 0.2f;
  const GuideTarget home("btn_battle");
  while (LobbyManager::me->userLvUpAniDoing || !home.seen()) co_await realSeconds(kLook);
}

Routine UI_TipBillboard::newSystemIE() {
  constexpr float kReading = 4;
  while (true) {
    co_await untilHome();
    auto& waiting = ItemsState::me->dic_tipBillboards_guideID;
    if (waiting.empty()) break;
    const auto [text, guide] = *waiting.begin();
    waiting.erase(text);
    show(middleTip, tx_miContent, text);
    co_await realSeconds(kReading);
    middleTip->setActive(false);
    if (guide == 0) continue;
    co_await untilHome();
    LobbyGuidePoint::me->ShowGuide(guide);
    while (LobbyGuidePoint::guideDoing || LobbyGuidePoint::me->isForcing()) co_await nextFrame();
  }
}

Routine UI_TipBillboard::upIE() {
  constexpr float kReading = 3, kBefore = 1, kAfterLevel = 2;
  co_await realSeconds(LobbyManager::me->userLvUpAniDoing ? kAfterLevel : kBefore);
  while (true) {
    co_await untilHome();
    auto& waiting = ItemsState::me->list_tipInUpBillboards;
    if (waiting.empty()) break;
    const std::string text = waiting.front();
    waiting.erase(waiting.begin());
    show(upTip, tx_upContent, text);
    co_await realSeconds(kReading);
    upTip->setActive(false);
  }
}

}  // namespace game
