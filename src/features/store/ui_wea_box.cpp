/*
 * Runs two boxes that are bought in place. UI_WeaBox compares price and diamonds, asks the player
 * and then sends OpenBox. UI_TimeBox tells from the number opened and the time passed whether a
 * box is free, and sends BuyADBox only for a completed view. Both requests hand their answer to
 * UI_Bag to show. UI_TimeBox follows the account and its button only after Init.
 */
#include "features/store/ui_wea_box.h"

#include "backend/ask.h"
#include "backend/calls/items.h"
#include "backend/calls/store.h"
#include "backend/client/account_changed.h"
#include "data/state/items_state.h"
#include "data/state/store_state.h"
#include "engine/base/log.h"
#include "engine/content/description.h"
#include "features/bag/ui_bag.h"
#include "rules/store.h"
#include "rules/times.h"
#include "ui/lg.h"
#include "ui/ui_get_way.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_com.h"

namespace game {

BEHAVIOUR(UI_WeaBox) {
  FIELD(_typeLine);
  ACTION(BuyWeaBox);
}
BEHAVIOUR(UI_TimeBox) {
  FIELD(myTypeID);
  FIELD(tx_detail);
  FIELD(tx_remainCount);
  FIELD(btn_buy);
}

void UI_WeaBox::started() {
  object().setActive(false);
}

void UI_WeaBox::BuyWeaBox() {
  const WeaponChest* const chest = weaponChest(_typeLine);
  const int* const diamonds = ItemsState::me->dic_HaveItems.find(kDiamonds);
  // Both pointers must be tested before the price is compared, which reads through them. Having no
  // entry for diamonds counts as having too few.
  if (!chest || !diamonds || *diamonds < chest->price) {
    UI_GetWay::me->CallSetMe(kDiamonds);
    return UIManager::uiManager->CallPrompt(LG::St("L_needitemno"), kPlainToast);
  }
  CallCheck();
}

void UI_WeaBox::CallCheck() {
  const char* const question = _typeLine == 999 ? "L_xiyouweabox_des" : "L_huangjiaweabox_des";
  // The request is sent from the callback, so leaving this method has bought nothing yet.
  UI_PopCom::me->Ask(LG::St(question), LG::St("L_goumai"), *this, [this] {
    ask(calls::OpenBox{std::to_string(_typeLine)}, *this, UI_Bag::CreatLocalAndShowMoreTypeItems,
        {.doing = LG::St("L_guanjiabuying")});
  });
}

void UI_TimeBox::started() {
  object().setActive(false);
}

void UI_TimeBox::Init() {
  accountChanged.add(*this, [this](const AccountParts&) { GetTimeAndRestShow(); });
  btn_buy->onClick.set(*this, [this] { CompleteMethod(false); });
  GetTimeAndRestShow();
}

void UI_TimeBox::GetTimeAndRestShow() {
  constexpr int kPause = 60 * kGiftBoxPause;
  const GiftBoxes& boxes = StoreState::me->shopping.giftBoxes;
  // No time on record counts as a pause that is already over.
  const std::int64_t passed =
      boxes.since.empty() ? kPause : secondsSince(timeOf(boxes.since), gameClock().utcNow());
  const bool waits = boxes.opened >= kGiftBoxes && passed < kPause;
  // After the pause the full number shows again although `opened` still holds the old count. With
  // five boxes and 3600 seconds, two opened give "3/5"; five opened 600 seconds ago give "0/5" and
  // 3000 seconds to wait.
  const int left = waits ? 0 : boxes.opened >= kGiftBoxes ? kGiftBoxes : kGiftBoxes - boxes.opened;
  tx_remainCount->text = std::to_string(left) + "/" + std::to_string(kGiftBoxes);
  tx_detail->text = waits ? KeyStrings::GetRealTime(float(kPause - passed)) : LG::St("L_free");
  btn_buy->clickable = !waits;
}

void UI_TimeBox::CompleteMethod(bool completed) {
  if (!completed) return log::info("AD NOT Completed");
  ask(calls::BuyADBox{myTypeID}, *this, UI_Bag::CreatLocalAndShowMoreTypeItems);
}

}  // namespace game
