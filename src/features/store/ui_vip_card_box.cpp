/*
 * Shows the state of the chest and asks for what it holds. ResetMyStatus derives the whole picture
 * from StoreState and the clock; it runs at the start, on account changes and from frame, since a
 * card can end without any change to the account. GetVIPCardItems reads box_on back, so it goes by
 * what was last shown.
 */
#include "features/store/ui_vip_card_box.h"

#include <algorithm>

#include "backend/ask.h"
#include "backend/calls/store.h"
#include "backend/client/account_changed.h"
#include "data/state/store_state.h"
#include "engine/content/description.h"
#include "features/store/ui_store.h"
#include "ui/get_canvas_static_local_pos.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_show_item.h"

namespace game {

BEHAVIOUR(UI_VipCardBox) {
  FIELD(box_on);
  FIELD(box_off);
  FIELD(box_markQ1);
  FIELD(box_markQ2);
  FIELD(btn_canGetVipCardItems);
  ACTION(GetVIPCardItems);
}

void UI_VipCardBox::started() {
  accountChanged.add(*this, [this](const AccountParts&) { ResetMyStatus(); });
  // Without the store's panel there are no heads to collect; the listener above and frame still
  // keep the chest up to date.
  if (!UI_Store::me) return;
  cardHeads = UI_Store::me->gridCardPack->allBelow<UI_StoreHead>();
  ResetMyStatus();
}

/// Cards end, and pay again, while the player looks at the islands.
void UI_VipCardBox::frame() {
  constexpr float kPause = 30;
  untilNextLook_ -= gameClock().realDelta();
  if (untilNextLook_ > 0) return;
  untilNextLook_ = kPause;
  if (StoreState::me) ResetMyStatus();
}

void UI_VipCardBox::ResetMyStatus() {
  const Shopping& shopping = StoreState::me->shopping;
  const DateTime now = gameClock().utcNow();
  const bool pays = std::ranges::any_of(
      shopping.cards, [&](const auto& card) { return B_VipItemCanGet(card.first, shopping, now); });
  // Entries count here whether or not their card still runs, so a listed card that pays nothing
  // now shows box_off. With no entries both boxes and the button are hidden.
  const bool isThere = !shopping.cards.empty();
  box_on->setActive(pays);
  box_off->setActive(isThere && !pays);
  ShowVipMark();
  btn_canGetVipCardItems->object().setActive(isThere);
  if (isThere) ShowCardGetBtn(pays);
}

void UI_VipCardBox::ShowVipMark() {
  const Shopping& shopping = StoreState::me->shopping;
  // Rows count from 0; the card in row 0 has no mark.
  box_markQ1->setActive(cardRuns(1, shopping, gameClock().utcNow()));
  box_markQ2->setActive(cardRuns(2, shopping, gameClock().utcNow()));
}

void UI_VipCardBox::ShowCardGetBtn(bool pays) {
  Object& button = btn_canGetVipCardItems->object();
  button.find("redPoint")->setActive(pays);
  // The button's place is worked out from box_on each time, even while box_off is the one shown.
  if (GetCanvasStaticLocalPos::me)
    button.setLocalPosition(GetCanvasStaticLocalPos::me->CanvasStaticLocalPos(box_on));
}

void UI_VipCardBox::GetVIPCardItems() {
  if (!box_on->activeSelf()) return UIManager::CallOverPop(LG::St("L_jinriyilingq"), LG::St("L_queding"));
  ask(calls::GetVIPCardItems{}, *this, [](const Rewards& items) {
    UI_PopShowItem::me->CallItemShowCom(rewardsIn(items), LG::St("L_huodeviptitle"), LG::St("L_queding"));
  });
}

}  // namespace game
