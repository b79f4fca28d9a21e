// The first gift, which is a hero, and the funds.
#include <algorithm>

#include "backend/ask.h"
#include "backend/calls/store.h"
#include "data/state/items_state.h"
#include "engine/base/palette.h"
#include "engine/base/value_in.h"
#include "features/bag/ui_bag.h"
#include "features/store/pack_items.h"
#include "features/store/ui_store.h"
#include "lobby/guides/lobby_guides.h"
#include "ui/box_parts.h"
#include "ui/gained_items.h"
#include "ui/item_cell.h"
#include "ui/lg.h"
#include "ui/ui_get_way.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_com.h"

namespace game {

namespace {

int GetSaveUseCount(const char* kind) {
  return valueIn(ItemsState::me->dic_SaveUse_Count, kind);
}

/// Empty when it is open.
std::string whyDeepIsClosed() {
  const std::string opens = UI_GetWay::me->whatOpens(kToTheDeep);
  return opens.empty() ? "" : LG::St("L_store_deep_closed") + opens;
}

/// Its row among the packs.
int firstPack() {
  // Found by type, so rows of the table may move. The table must have such a pack: without one the
  // result is the number of rows, which is no row at all, and callers use it as an index and send
  // it to the service.
  const auto& packs = UI_Store::GetStoreData(kGiftPacks).Table.Rows;
  const auto first = std::ranges::find(packs, GfitPackType::firstPayPack, &StoreItemDataClass::giftPackType);
  return int(first - packs.begin());
}

}  // namespace

/// Locked until something that is priced in units was taken; free diamonds are enough.
void UI_Store::CheckFirstPayPackShow(bool b_buyOver) {
  // Of three states one holds: taken, locked, or ready to take. With both counts at 0 it is locked
  // and the lock shows; once "useMoney" is 1 the lock gives way to the button and its red point;
  // once "firstPay" is 1 only the mark that it was taken is left.
  const bool isTaken = GetSaveUseCount("firstPay") > 0, isLocked = GetSaveUseCount("useMoney") < 1;
  const Ref<Object> lock = btn_frmFirstPayGoToBuyDiamond->object().parent();
  // After diamonds or a card were bought, the caller passes false, and an open store leads on to
  // the gift they unlocked.
  if (Opening && !isTaken && !b_buyOver) ShowPage("first");
  btn_goFirstPayPack->object().setActive(!isTaken);
  redPoint_firstPack->setActive(!isTaken && !isLocked);
  lock->setActive(!isTaken && isLocked);
  btn_firstPackGet->object().setActive(!isTaken && !isLocked);
  // A locked gift can still be had where prices are told in diamonds, since BtnFirstGift first
  // takes the free ones that unlock it. Where a currency is shown, it has to be unlocked first.
  const bool canHave = !isTaken && !(isLocked && showsCurrency(*Tables::me->dataMyM));
  if (btn_firstGift) btn_firstGift->object().setActive(canHave);
  obj_firstPackGetOver->setActive(isTaken);
  // The store's row holds a line in the table of packs, and that entry's id leads to the contents.
  showPack(firstPackItems,
           rewardsIn((*Tables::me->dataPackM)[GetStoreData(kGiftPacks)[firstPack()]._line].id));
}

void UI_Store::TakeFirstPack() {
  ask(calls::MoneyBuyPack{{std::to_string(firstPack()), "1"}}, *this, UI_Bag::CreatLocalAndShowMoreTypeItems);
}

void UI_Store::BtnFirstGift() {
  constexpr char kFewest[] = "0";  // row of the diamonds
  if (GetSaveUseCount("useMoney") > 0) return TakeFirstPack();
  // The gift is asked for only in the answer to the first call: until the diamonds were taken it
  // is still locked.
  ask(calls::MoneyBuyDiamond{{kFewest, "1"}}, *this, [this](const Rewards& diamonds) {
    showGained(diamonds);
    TakeFirstPack();
  });
}

void UI_Store::ShowFundPrice(const Ref<Button>& button, int fund, const char* shape) {
  const int price = fundPrice(fund, *Tables::me->dataMyM).count;
  const bool isPayable = owned(kDiamonds) >= price;
  // The price is written on the first label below the button, so the button needs one.
  const Ref<Label> label = button->object().getBelow<Label>();
  label->text = inDiamonds(price);
  label->color = isPayable ? Color() : Color::hex(palette::kWarning);
  showReady(button, isPayable, shape);
}

void UI_Store::ResetBuyJiJinButton() {
  const auto show = [](int fund, const Ref<Button>& button, const Ref<Object>& over) {
    const bool isOwned = GetSaveUseCount(fundUse(fund)) > 0;
    button->object().setActive(!isOwned);
    over->setActive(isOwned);
    // The price is set for an owned fund too; its button is hidden by then.
    ShowFundPrice(button, fund, "button secondary");
  };
  show(kGrowthFund, btn_buyJiJin, obj_jiJinOver);
  show(kTalentFund, btn_buyTalentUpJiJin, obj_talentUpJiJinOver);
  tx_deepNotOpen->text = whyDeepIsClosed();
}

void UI_Store::BuyJiJin(int type) {
  UIManager& ui = *UIManager::uiManager;
  // Ownership comes before the price, so a player who has the fund is told so even with too few
  // diamonds. Holding exactly the price is enough.
  if (GetSaveUseCount(fundUse(type)) > 0) return ui.CallPrompt(LG::St("L_store_nosamebuy"), kPlainToast);
  if (valueIn(ItemsState::me->dic_HaveItems, kDiamonds) < fundPrice(type, *Tables::me->dataMyM).count)
    return ui.CallPrompt(LG::L_tip_no20, kPlainToast);
  Server_BuyJiJin(type);
}

void UI_Store::Server_BuyJiJin(int type) {
  // The answer only brings a message. The buttons change when the account does, through
  // UI_Store::ResetShow.
  ask(calls::MoneyBuyJiJin{std::to_string(type)}, *this,
      [] { UIManager::uiManager->CallPrompt(LG::St("L_store_buyok"), kLongDoneToast); });
}

}  // namespace game
