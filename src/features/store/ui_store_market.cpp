// The market: goods that change by themselves, or for a bell.
#include <algorithm>
#include <utility>

#include "backend/ask.h"
#include "backend/calls/store.h"
#include "data/state/items_state.h"
#include "data/state/store_state.h"
#include "engine/base/finally.h"
#include "engine/base/value_in.h"
#include "engine/ui/ui.h"
#include "features/store/ui_store.h"
#include "rules/item_rows.h"
#include "rules/times.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

/// What was bought stays on its place, covered, until other goods come.
void UI_Store::RefreshRandom() {
  const RandomShop& market = StoreState::me->shopping.randomShop;
  const auto isShown = [this](int row) { return std::ranges::count(goods_.rows, row) > 0; };
  // Who rings fast gets others within a second
  if (market.since == goods_.since && std::ranges::all_of(market.rows, isShown)) return;
  goods_ = market;
  _coutTime = kLookAtClocks;
  for (const Ref<UI_StoreHead>& head : heads_) {
    if (head && head->typeName == kMarket) head->object().destroy();
  }
  std::erase_if(heads_, [](const Ref<UI_StoreHead>& head) { return !head || head->typeName == kMarket; });
  for (const int row : market.rows) {
    if (GetStoreData(kMarket)[row].type == StoreItemType::item) put(CreatHead(row, kMarket), gridOther);
  }
}

/// Much comes back at midnight; cards and doubled diamonds end at any minute.
void UI_Store::ShowTimeCountUpdate() {
  _coutTime += gameClock().realDelta();
  if (_coutTime < kLookAtClocks || !StoreState::me) return;
  _coutTime = 0;
  const std::int64_t minute = gameClock().utcNow().ticks / (60 * DateTime::kSecond);
  if (minute != std::exchange(minute_, minute)) ResetShow();
  const std::string& since = StoreState::me->shopping.randomShop.since;
  if (!Opening || since.empty()) return;
  const std::int64_t passed = secondsSince(timeOf(since), gameClock().utcNow());
  tx_makingTime->text = KeyStrings::GetRealTime(float(std::max<std::int64_t>(0, kMarketSeconds - passed)));
  if (passed >= kMarketSeconds && !lockRefesh) RefreshToServer("false");
}

void UI_Store::RefreshToServer(const std::string& isBuy) {
  const bool isPaid = isBuy == "true";
  UIManager& ui = *UIManager::uiManager;
  if (isPaid && valueIn(ItemsState::me->dic_HaveItems, kMarketBell) < 1)
    return ui.CallPrompt(LG::St("L_needitemno"), kPlainToast);
  if (lockRefesh) return ui.CallPrompt(LG::St("L_tip_errcaozuopf"), kPlainToast);
  if (isPaid)
    return ask(calls::RefreshStore{isBuy}, *this, [this] {  // a double click rings once
      world().ui().showsAnother(btn_refresh->object());
    });
  start(LockReferesh());
  tell(calls::RefreshStore{isBuy}, *this);  // should its clock say no, the next try is after the lock
}

/// New goods that came by themselves stay for a moment.
Routine UI_Store::LockReferesh() {
  constexpr float kLocked = 30;
  lockRefesh = true;
  const Finally unlock(*this, [this] { lockRefesh = false; });
  co_await seconds(kLocked);
}

}  // namespace game
