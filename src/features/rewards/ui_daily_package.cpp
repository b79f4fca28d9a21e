/*
 * Shows the seven gifts for signing in and claims today's. showDays() draws the state held in
 * StoreState into the heads, the title, the red point and, once it exists, the copy over the
 * lobby; it runs at the start, on opening and when signInDays change in the account. The start
 * also decides whether a routine prepares that copy and opens it when the lobby is ready. GetItem
 * only asks and shows the gift, and redraws no heads itself.
 */
#include "features/rewards/ui_daily_package.h"

#include "backend/ask.h"
#include "backend/calls/days.h"
#include "backend/client/account_changed.h"
#include "content/bundle_manager.h"
#include "data/state/levels_state.h"
#include "data/state/store_state.h"
#include "data/tables.h"
#include "engine/base/finally.h"
#include "engine/base/log.h"
#include "engine/content/description.h"
#include "features/rewards/ui_out_7_day.h"
#include "lobby/lobby_manager.h"
#include "lobby/ui_dialogue_guide.h"
#include "ui/gained_items.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

/// What the last victory brought: also at the next start, when the game was closed before.
bool isBeingTold() {
  // The guide may not exist, so its pointer is tested before it is asked.
  return LobbyManager::me->userLvUpAniDoing || (UI_DialogueGuide::me && UI_DialogueGuide::me->isTelling());
}

}  // namespace

BEHAVIOUR(UI_DailyPackageHead) {
  FIELD(tx_title);
  FIELD(tx_des);
  FIELD(im_icon);
  FIELD(im_qualityBG);
  FIELD(btn_buy);
  FIELD(maskGetOver);
  FIELD(obj_songdadoing);
}

// The status picks which one of button, mask and "later" mark is visible; each is set on every
// call, so a head can go from one status to another.
void UI_DailyPackageHead::Show(int day, const ItemDataClass& pack, GiftDay status) {
  tx_title->text = LG::St("L_Seven_0" + std::to_string(day));
  tx_des->text = LG::St(pack.des);
  im_icon->sprite = UI_DailyPackage::pictureOf(pack);
  im_qualityBG->sprite = Lookups::GetQualityBg(pack.quality);
  btn_buy->object().setActive(status == GiftDay::Waiting);
  maskGetOver->setActive(status == GiftDay::Taken);
  obj_songdadoing->setActive(status == GiftDay::Later);
}

BEHAVIOUR(UI_DailyPackage) {
  FIELD(lines);
  FIELD(tx_title);
  FIELD(heads);
  FIELD(redPoint).optional();
  ACTION(BtnOpenSet);
  ACTION(BtnCloseSet);
  ACTION(GetItem);
}

SpriteRef UI_DailyPackage::pictureOf(const ItemDataClass& pack) {
  return BundleManager::me->LoadHeadSpriteAB_PackingOver("lobby/once_pack", pack.idTips);
}

void UI_DailyPackage::created() {
  OnlyOne::created();
  accountChanged.add(*this, [this](const AccountParts& parts) {
    if (parts.contains("signInDays")) showDays();
  });
}

void UI_DailyPackage::started() {
  log::info("签到领取过 " + std::to_string(StoreState::me->signInDays.claimed));
  // The lobby is shown on both ways: at once without the copy, otherwise by the routine. Its
  // handle is kept because isComing() asks it.
  if (B_CanShowOut7())
    coming_ = start(CreatOut7DailyMp());
  else
    LobbyManager::me->InLobbyShow();
  showDays();
}

void UI_DailyPackage::showDays() {
  const SignInDays& days = StoreState::me->signInDays;
  const DailyPackageDataClass& line = (*lines)[days.line];
  tx_title->text = LG::St(line.name);
  // Days count from 1, but packs and heads from 0: day 3 takes packs[2] and the head at 2.
  for (int day = 1; day <= kGiftsOfLine; ++day) {
    const ItemDataClass& pack = (*Tables::me->dataPackM)[line.packs[std::size_t(day - 1)]];
    const GiftDay status = GetStaus(day, days.claimed, days.canGet);
    heads.at(std::size_t(day - 1))->Show(day, pack, status);
    // Null until the routine has made the copy.
    if (uI_Out7Day) uI_Out7Day->SetDayHead(day, pack, status);
  }
  if (redPoint) redPoint->setActive(days.canGet);
}

/// Only after a sign-in, not between two battles.
bool UI_DailyPackage::B_CanShowOut7() const {
  return StoreState::me->signInDays.canGet && LobbyManager::me->B_CanShowDay7() &&
         LevelsState::me->_lastGetLevelID.empty();
}

Routine UI_DailyPackage::CreatOut7DailyMp() {
  // Runs at whatever point the routine ends, so the lobby doesn't stay unshown if it stops early.
  // The manager may be gone by then, hence the test.
  const Finally shown(*this, [] {
    if (LobbyManager::me) LobbyManager::me->InLobbyShow();
  });
  const Ref<Object> pattern = BundleManager::me->LoadPrefabAB("lobby/once_pack", "mp_7day", 0.5f);
  uI_Out7Day = world().copy(pattern, UIManager::uiManager->falseCanvas->object())->get<UI_Out7Day>();
  // The copy is new and still undrawn; it has to be filled before it opens below.
  showDays();
  co_await until([] { return UIManager::uiManager->b_canSaveDic; });  // the lobby is in order
  if (isBeingTold()) {
    // The lobby isn't held back while the victory is told. InLobbyShow runs once more when the
    // routine ends, so it has to bear a second call.
    LobbyManager::me->InLobbyShow();
    co_await until([] { return !isBeingTold(); });
  }
  // The waits above may take long, and the copy can be gone after them.
  if (uI_Out7Day) UIManager::uiManager->SetOpenPannel_LastSibling(uI_Out7Day->object());
}

void UI_DailyPackage::BtnOpenSet() {
  showDays();
  UIManager::uiManager->SetOpenPannel_LastSibling(object());
}

void UI_DailyPackage::BtnCloseSet() {
  UIManager::uiManager->SetClosePannel(object());
}

void UI_DailyPackage::GetItem() {
  // exchange sets the flag and returns its old value, so a second press does nothing until the
  // answer or a refusal clears it.
  if (std::exchange(isClaiming_, true)) return;
  // Serves both outcomes: an empty reason means success, and only another one is shown.
  const auto over = [this](const std::string& reason) {
    isClaiming_ = false;
    if (!reason.empty()) showRefusal(reason);
  };
  ask(calls::GetDailyPackage{}, *this,
      [over](const Rewards& gift) {
        over("");
        showGained(gift);
      },
      {.refused = over});
}

}  // namespace game
