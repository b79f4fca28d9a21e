/*
 * Shows each box of talent cores as payable, free, counting down or shut for the day, and opens it
 * through the service. The status isn't stored: it is worked out from saved times and the clock
 * whenever it is needed, and the row of boxes draws it again each second. Opening starts the show
 * first and asks the service afterwards; the reply then hands the cores to the show.
 */
#include "features/store/talent_boxes.h"

#include <algorithm>

#include "backend/ask.h"
#include "backend/calls/talent_boxes.h"
#include "backend/play_fab_manager.h"
#include "data/state/items_state.h"
#include "data/state/store_state.h"
#include "engine/base/palette.h"
#include "engine/base/value_in.h"
#include "engine/content/description.h"
#include "features/store/ui_show_get_talent.h"
#include "features/store/ui_store.h"
#include "rules/item_rows.h"
#include "rules/talent_boxes.h"
#include "rules/times.h"
#include "ui/box_parts.h"
#include "ui/lg.h"
#include "ui/ui_get_way.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

/// Added to the pause of free boxes, so that the service's clock is never behind.
constexpr int kMargin = 65;  // seconds

std::string saved(const char* key) {
  return valueIn(StoreState::me->dic_saveTime_data, key);
}
// No saved count means that no free box was opened yet.
int freeCount() {
  const std::string count = saved("freeCount");
  return count.empty() ? 0 : std::stoi(count);
}

}  // namespace

BEHAVIOUR(UI_TalentBox) {
  FIELD(myTypeID);
  FIELD(tx_detail);
  FIELD(tx_btn);
  FIELD(btn_buy);
  FIELD(im_chest);
  FIELD(im_key);
  ACTION(BuyBox);
}

BEHAVIOUR(UI_TalentBoxes) {
  FIELD(boxes);
  ACTION(BtnOpenSet);
}

void UI_TalentBox::started() {
  SetStatus();
}

const TalentBoxKind& UI_TalentBox::kind() const {
  return *talentBoxKind(myTypeID);
}

int UI_TalentBox::secondsLeft() const {
  TalentBoxKind longer = kind();
  // Works on a copy, so the table keeps its own pause: with 600 seconds there, the player waits
  // 665.
  longer.pause += kMargin;
  // Boxes with a daily limit and those without keep separate times, so opening one kind doesn't
  // delay the other.
  const std::string opened =
      saved(longer.mostADay > 0 ? "normalTalentBox_LastTime" : "goodTalentBox_LastTime");
  return talentBoxWait(longer, opened, gameClock().utcNow());
}

UI_TalentBox::Status UI_TalentBox::status() const {
  // A box without a pause is for keys and needs no look at the saved times.
  if (kind().pause == 0) return Status::Normal;
  const bool isToday = saved("freeDay") == dayOf(gameClock().utcNow());
  const bool isLimited = kind().mostADay > 0;
  // The count matters just on the day it was saved for. With a limit of 5 and a count of 5 the box
  // is locked today; tomorrow the same count no longer holds it back.
  if (isLimited && isToday && freeCount() >= kind().mostADay) return Status::Lock;
  return secondsLeft() > 0 ? Status::CountTime : Status::Free;
}

void UI_TalentBox::SetStatus() {
  const Status now = status();
  const bool isShut = now == Status::CountTime || now == Status::Lock;
  btn_buy->clickable = !isShut;
  // Too few keys change the look but not clickable, because a press then leads to where keys can
  // be had.
  const bool isPayable = now != Status::Normal || owned(kCoreKeys) >= kind().cores;
  showReady(btn_buy, isPayable, now == Status::Free ? "button primary" : "button secondary");
  tx_btn->color = isPayable ? Color() : Color::hex(palette::kWarning);
  Lookups::SetImageGray(*im_chest, isShut);
  im_key->setActive(now == Status::Normal);
  tx_btn->text =
      now == Status::Normal ? std::to_string(kind().cores) : LG::St(isShut ? "L_box_later" : "L_box_open");
  tx_detail->text = now == Status::Normal      ? LG::St("L_box_fillsbar")
                    : now == Status::Free      ? "<color=confirm><b>" + LG::St("L_free") + "</b></color>"
                    : now == Status::CountTime ? KeyStrings::GetRealTime(float(secondsLeft()))
                                               : LG::St("L_todayismax");
}

void UI_TalentBox::BuyBox() {
  // Worked out anew, since what the button shows can be up to a second old.
  const Status now = status();
  if (now == Status::CountTime || now == Status::Lock) return;
  if (now == Status::Normal && ItemsState::me->dic_HaveItems[kCoreKeys] < kind().cores) {
    UI_GetWay::me->CallSetMe(kCoreKeys);
    return UIManager::uiManager->CallPrompt(LG::St("L_needitemno"), kPlainToast);
  }
  // Must be false before the show opens: its cards wait for this flag and would otherwise turn
  // with nothing in them.
  PlayFabManager::me->talentBoxIsGetOver = false;
  UI_ShowGetTalent::me->CallShowMe(kind().cores, myTypeID);
  Cloud_BuyTalentBox();
}

void UI_TalentBox::Cloud_BuyTalentBox() {
  ask(calls::BuyTalentBox{myTypeID, std::to_string(kind().cores)}, *this,
      [this](const std::vector<std::string>& cores) { Cloud_BuyTalentBox_OverSet(cores); },
      {.refused = [this](const std::string& term) {
        // The flag stays false after a refusal, so the show has to be closed to stop the cards
        // that wait for it.
        UI_ShowGetTalent::me->BtnCloseSet();
        SetStatus();
        showRefusal(term);
      }});
}

void UI_TalentBox::Cloud_BuyTalentBox_OverSet(const std::vector<std::string>& cores) {
  // The flag and the cards' contents are set in the same call, so a card that was waiting finds
  // its core when it goes on.
  PlayFabManager::me->talentBoxIsGetOver = true;
  UI_ShowGetTalent& show = *UI_ShowGetTalent::me;
  if (!show.iAmOpen) show.CallShowMe(int(cores.size()), myTypeID);  // a message had closed it
  show.ShowGetTalentBooksPop(cores);
  UI_TalentBoxes::me->ResetShow();
  UI_Store::me->ResetBaoDiShow();
}

void UI_TalentBoxes::frame() {
  // Real time, so that countdowns don't depend on the speed of the game.
  sinceShown_ += gameClock().realDelta();
  if (sinceShown_ >= 1) ResetShow();
}

void UI_TalentBoxes::BtnOpenSet() {
  UIManager::uiManager->CloseDescription();
  UI_Store::me->OpenAt("cores");
}

void UI_TalentBoxes::ResetShow() {
  sinceShown_ = 0;
  for (const Ref<UI_TalentBox>& box : boxes) box->SetStatus();
  const bool isFree = std::ranges::any_of(
      boxes, [](const Ref<UI_TalentBox>& box) { return box->status() == UI_TalentBox::Status::Free; });
  UI_Store& store = *UI_Store::me;
  // Leaves when the mark is already right, which spares the store a check of all its marks every
  // second.
  if (store.redPoin_Talent->activeSelf() == isFree) return;
  store.redPoin_Talent->setActive(isFree);
  store.CheckRedPoint();
}

}  // namespace game
