/*
 * Opens and closes the store, fills its pages once after the scene starts, and keeps what they
 * show in step with the account. The filling is a routine that pauses between pages, so the store
 * can be opened while some are still empty. Opening the store, and changes of the account, both go
 * through ResetShow, which has the slots count and price their offers anew and sets the red points
 * last. Turning a page only opens and parks objects. Opening is shared by all of this: it guards
 * closing, and decides whether slots are visible.
 */
#include "features/store/ui_store.h"

#include <algorithm>

#include "backend/client/account_changed.h"
#include "content/bundle_manager.h"
#include "data/state/items_state.h"
#include "engine/base/log.h"
#include "engine/content/description.h"
#include "features/rewards/ui_list_reward.h"
#include "features/store/ui_time_text_show.h"
#include "features/store/ui_wea_box.h"
#include "lobby/lobby_manager.h"
#include "ui/box_parts.h"
#include "ui/ui_gold_exp_pannel.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

/// What the resource bar shows over a page.
void showResources(const std::string& page) {
  UI_GoldExpPannel& bar = *LobbyManager::me->goldExpCom;
  if (page == "market") return bar.Show_StoreNeed();
  if (page == "cores") return bar.Show_TalentBoxKeys();
  if (page == "season") return bar.Show_CSeasonStore();
  bar.Show_Gold_Diamond();
}

/// Opens one of the pages, and marks the button that leads to it. The others are parked: their timers go on.
void turnTo(const Ref<Object>& pages, const Ref<Object>& buttons, const std::string& name) {
  for (int i = 0; i < pages->childCount(); ++i) {
    const Ref<Object> page = pages->child(i);
    const bool isOpen = page->name() == name;
    if (isOpen) {
      UIManager::uiManager->SetChildOpenPannel(page);
    } else {
      UIManager::uiManager->SetChildClosePannel(page);
    }
    // Tabs go with pages by position, while the page itself is found by name. A page past the last
    // tab can still be opened, and a name that no page has parks them all.
    if (i < buttons->childCount()) buttons->child(i)->get<Image>()->shape = isOpen ? "tab on" : "tab";
  }
}

}  // namespace

bool UI_Store::Opening = false;

BEHAVIOUR(UI_Store) {
  FIELD(pages);
  FIELD(pageButtons);
  FIELD(btn_pageInput);
  FIELD(btn_buyDiamond);
  FIELD(redPoin_Parent).optional();
  FIELD(storeHeadCach);
  FIELD(storeMallHeadCach);
  FIELD(storeBigMallHeadCach);
  FIELD(gridDiamond);
  FIELD(gridSeason);
  FIELD(gridMoney);
  FIELD(gridCardPack);
  FIELD(redPoin_Money);
  FIELD(redPoin_HuoDongPage);
  FIELD(gridOther);
  FIELD(tx_makingTime);
  FIELD(btn_refresh);
  FIELD(gridTchip);
  FIELD(slider_baodi);
  FIELD(tx_baodiCount);
  FIELD(tx_baodiGetName);
  FIELD(im_baodiGetItem);
  FIELD(redPoin_Talent);
  FIELD(packPages);
  FIELD(packButtons);
  FIELD(gridDayPack);
  FIELD(gridWeekPack);
  FIELD(gridOffer136Pack);
  FIELD(gridForeverPack);
  FIELD(gridDiamondPack);
  FIELD(redPoin_DayFreeOut);
  FIELD(btn_goFirstPayPack);
  FIELD(redPoint_firstPack);
  FIELD(btn_frmFirstPayGoToBuyDiamond);
  FIELD(btn_firstPackGet);
  FIELD(btn_firstGift).optional();
  FIELD(obj_firstPackGetOver);
  FIELD(firstPackItems);
  FIELD(btn_buyJiJin);
  FIELD(btn_buyTalentUpJiJin);
  FIELD(obj_jiJinOver);
  FIELD(obj_talentUpJiJinOver);
  FIELD(tx_deepNotOpen);
  ACTION(CallMeSet);
  ACTION(CloseMeSet);
  ACTION(OpenAt);
  ACTION(ShowPage);
  ACTION(ShowPacks);
  ACTION(BtnClickBuyDiamond);
  ACTION(RefreshToServer);
  ACTION(BuyJiJin);
  ACTION(TakeFirstPack);
  ACTION(BtnFirstGift);
  ACTION(BtnSetBaoDi);
}

void UI_Store::created() {
  OnlyOne::created();
  // The flag is static and outlives the object. Left true by an earlier scene, it would keep
  // CallMeSet from remembering the resource bar.
  Opening = false;
}

void UI_Store::started() {
  // Without tables nothing is filled and no account change is listened to.
  if (!Tables::me || !Tables::me->dataStoreM) return log::info("没有store数据！");
  accountChanged.add(*this, [this](const AccountParts& parts) {
    if (parts.contains("shopping") || parts.contains("uses") || parts.contains("items")) ResetShow();
  });
  start(AwakeLocalShowIE());
}

/// A page in each frame or two, so that the lobby doesn't stand still.
Routine UI_Store::AwakeLocalShowIE() {
  constexpr float kPause = 0.04f;
  RefreshTchip();
  co_await seconds(kPause);
  fillPage(kSupplies, gridDiamond);
  co_await seconds(kPause);
  fillPage(kSeasonStore, gridSeason);
  co_await seconds(kPause);
  AwkGiftPackStore();
  co_await seconds(kPause);
  fillPage(kDiamondPacks, gridMoney);
  AwkVIPCardStore();
  // Only boxes that are active by now are set up here, after the pages that may contain them were
  // filled.
  for (const Ref<UI_TimeBox>& box : object().allBelow<UI_TimeBox>()) {
    if (box->object().activeSelf()) box->Init();
  }
  // The player may have opened the store during the pauses, so the slots follow the flag instead
  // of being hidden outright.
  showHeads(Opening);
  ResetShow();
}

void UI_Store::frame() {
  forgetBuying();
  ShowTimeCountUpdate();
}

void UI_Store::CallMeSet() {
  UIManager::openWait = false;
  UIManager::uiManager->SetOpenPannel_LastSibling(object());
  // A second call while the store is open, as through OpenAt, must not remember the store's own
  // resources and place: CloseMeSet would then give those back to the lobby.
  if (!Opening) {
    otherResources_ = LobbyManager::me->goldExpCom->shownBoxes();
    otherPlace_ = LobbyManager::me->goldExpCom->object().siblingIndex();
  }
  Opening = true;
  // Comes after the panel was opened, which might otherwise cover the bar.
  LobbyManager::me->goldExpCom->object().setLastSibling();
  // As if a whole interval had passed, so that the clocks don't wait another second after opening.
  _coutTime = kLookAtClocks;
  showHeads(true);
  ResetShow();
  btn_pageInput->press();
}

void UI_Store::OpenAt(const std::string& page) {
  // CallMeSet ends by pressing a button of its own, so the wanted page is turned to afterwards and
  // has the last word.
  CallMeSet();
  ShowPage(page);
}

void UI_Store::CloseMeSet() {
  // Closing twice would put the bar back to a place remembered from an earlier visit.
  if (!Opening) return;
  Opening = false;
  UIManager::uiManager->SetClosePannel(object());
  LobbyManager::me->goldExpCom->showBoxes(otherResources_);
  LobbyManager::me->goldExpCom->object().setSiblingIndex(otherPlace_);
  showHeads(false);
  BundleManager::me->BreakAB();
}

void UI_Store::showHeads(bool shown) {
  // Slots that were destroyed leave empty references, which must go before the loop reaches for
  // their objects.
  std::erase_if(heads_, [](const Ref<UI_StoreHead>& head) { return !head; });
  for (const Ref<UI_StoreHead>& head : heads_) head->object().setActive(shown);
  if (shown) LinkagePackAwake();
}

void UI_Store::ShowPage(const std::string& page) {
  turnTo(pages, pageButtons, page);
  showResources(page);
  // The packs have pages of their own; each visit starts with the daily ones, whichever was open
  // last.
  if (page == "gifts") ShowPacks("day");
}

void UI_Store::ShowPacks(const std::string& page) {
  turnTo(packPages, packButtons, page);
}

void UI_Store::BtnClickBuyDiamond() {
  btn_buyDiamond->press();
}

void UI_Store::ResetShow() {
  for (const Ref<UI_StoreHead>& head : heads_) {
    if (head) head->ResetShow();
  }
  for (const Ref<UI_TimeTextShow>& time : object().allBelow<UI_TimeTextShow>()) time->AwakeSet();
  RefreshRandom();
  showReady(btn_refresh, owned(kMarketBell) > 0, "button secondary");
  LinkagePackAwake();
  // True keeps the player on the current page; false would turn to the first gift for as long as
  // it isn't taken.
  CheckFirstPayPackShow(true);
  ResetBuyJiJinButton();
  ResetBaoDiShow();
  // Has to be last: it asks slots whether they are free, which rests on the counts they have just
  // made, and reads the first gift's red point, which CheckFirstPayPackShow has just set.
  CheckRedPoint();
}

void UI_Store::CheckRedPoint() {
  // Goes by the slot's place in the tree and its data, not by visibility, so it also answers while
  // the store is closed and its slots are hidden.
  const auto anyFree = [&](const Ref<Object>& page) {
    return std::ranges::any_of(heads_, [&](const Ref<UI_StoreHead>& head) {
      return head && head->object().isBelow(*page) && head->isFree();
    });
  };
  bool packs = false;
  for (int i = 0; i < packPages->childCount(); ++i) {
    const bool isFree = anyFree(packPages->child(i));
    // Each pack page needs a button at the same position, with a child named redPoint.
    packButtons->child(i)->find("redPoint")->setActive(isFree);
    packs = packs || isFree;
  }
  redPoin_DayFreeOut->setActive(packs);
  const bool diamonds = anyFree(gridMoney);
  redPoin_Money->setActive(diamonds);
  const bool rewards = UI_ListReward::me->isWaiting();
  redPoin_HuoDongPage->setActive(rewards);
  // The points of the cores and the first gift are read as they stand; they are set elsewhere.
  const bool isAny =
      packs || diamonds || rewards || redPoin_Talent->activeSelf() || redPoint_firstPack->activeSelf();
  if (redPoin_Parent) redPoin_Parent->setActive(isAny);
}

}  // namespace game
