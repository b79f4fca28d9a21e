// The one way in which all offers are bought: a count, the price, a moment's wait, the service.
#include "backend/ask.h"
#include "backend/calls/store.h"
#include "backend/play_fab_manager.h"
#include "data/state/items_state.h"
#include "features/bag/ui_bag.h"
#include "features/store/ui_store.h"
#include "lobby/lobby_guide_point.h"
#include "ui/gained_items.h"
#include "ui/lg.h"
#include "ui/ui_get_way.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_buy.h"
#include "ui/ui_pop_com.h"

namespace game {

namespace {

/// The call of the shop in which something is bought.
template <class Send>
void inShop(const std::string& shop, const calls::Purchase& purchase, const Send& send) {
  if (shop == kMarket) return send(calls::BuyRandomStoreItem{purchase});
  if (shop == kSupplies) return send(calls::BuyDiamondStoreItem{purchase});
  if (shop == kSeasonStore) return send(calls::BuySeasonStoreItem{purchase});
  if (shop == kShardStore) return send(calls::BuyTalentChipStoreItem{purchase});
  if (shop == kDiamondPacks) return send(calls::MoneyBuyDiamond{purchase});
  if (shop == kCards) return send(calls::BuyVIPCard{purchase});
  send(calls::MoneyBuyPack{purchase});
}

/// The card's daily items wait in the lobby: its button leads there.
void showCardOpened() {
  UI_PopCom::me->CallForcePopCom(LG::St("L_vipcardopen"), LG::St("L_queding"));
  UI_PopCom::me->buttonOK->onClick.set(*UI_Store::me, [] {
    UI_PopCom::me->BtnCloseSet();
    UI_Store::me->CloseMeSet();
    LobbyGuidePoint::me->ShowGuide(kToDailyItems);
  });
}

}  // namespace

bool UI_Store::lacks(const Price& price, int count) {
  const int* const held = ItemsState::me->dic_HaveItems.find(price.item);
  if (price.count == 0 || (held && std::int64_t(*held) >= std::int64_t(price.count) * count)) return false;
  UI_GetWay::me->CallSetMe(price.item);
  UIManager::uiManager->CallPrompt(LG::St("L_needitemno"), kPlainToast);
  return true;
}

/// From here on the offer goes by its place: its slot is gone when other goods come meanwhile.
void UI_Store::CallWashPop(const Ref<UI_StoreHead>& headCom) {
  const OfferPlace place = headCom->place();
  const Price price = headCom->price();
  if (price.count == 0) return Buy(place, 1);
  StoreItemDataClass offer = headCom->offer();
  if (offer._needItem == kPriceInUnits || place.shop == kGiftPacks) return Buy(place, 1);
  if (lacks(price)) return;
  if (place.shop == kMarket) offer._buyLimit = 1;  // goods are there once
  UI_PopBuy::me->btn_buy->onClick.set(*this, [this, place] { Buy(place, UI_PopBuy::_selectBuyCount); });
  UI_PopBuy::me->CallPopBuy(price.item, price.count, offer, headCom);
}

void UI_Store::Buy(const OfferPlace& place, int count) {
  if (buying_.running()) return;
  const StoreItemDataClass& offer = GetStoreData(place.shop)[place.row];
  if (lacks(priceOf(place.shop, offer, *Tables::me->dataMyM), count)) return;
  UIManager::uiManager->CallWaitBuyPannle(true, LG::St("L_guanjiabuying"));
  buying_ = start(Server_Buy(place, count));
}

Routine UI_Store::Server_Buy(OfferPlace place, int count) {
  constexpr float kWait = 1, kLongWait = 2.5f;
  const bool isHurried = _heapBuyCount >= _heapBuyMax;
  _heapBuyCount = isHurried ? 0 : _heapBuyCount + 1;
  co_await seconds(isHurried ? kLongWait : kWait);
  Call_PlayfabAPI(place, count);
  // Also after a refusal, or when the service can't be reached
  co_await until([] { return !PlayFabManager::me->playerWaits(); });
  UIManager::uiManager->ForceCloseWaitBuy();
}

void UI_Store::Call_PlayfabAPI(const OfferPlace& place, int count) {
  inShop(place.shop, {std::to_string(place.row), std::to_string(count)}, [&](const auto& call) {
    ask(call, *this, [this, shop = place.shop](const Rewards& rewards) { Server_OverSet(shop, rewards); });
  });
}

/// Shows what was bought.
void UI_Store::Server_OverSet(const std::string& shop, const Rewards& rewards) {
  UIManager::uiManager->ForceCloseWaitBuy();
  UI_PopBuy::me->CloseSet();
  if (shop == kGiftPacks) return UI_Bag::CreatLocalAndShowMoreTypeItems(rewards);
  if (shop == kDiamondPacks || shop == kCards) CheckFirstPayPackShow(false);
  if (shop == kCards) showCardOpened();
  showGained(rewards);
}

/// Who closes the store for a while isn't in a hurry.
void UI_Store::forgetBuying() {
  if (_heapBuyCount == 0 || Opening) return;
  _heapTime += gameClock().delta();
  if (_heapTime < _heapMaxTime) return;
  _heapTime = 0;
  _heapBuyCount = 0;
}

}  // namespace game
