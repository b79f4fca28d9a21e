#include "features/store/talent_boxes.h"

#include <algorithm>

#include "backend/ask.h"
#include "backend/calls/talent_boxes.h"
#include "backend/play_fab_manager.h"
#include "data/state/items_state.h"
#include "data/state/store_state.h"
#include "data/state/time_state.h"
#include "data/tables.h"
#include "engine/content/description.h"
#include "features/store/talent_boxes_choice.h"
#include "features/store/ui_show_get_talent.h"
#include "lobby/lobby_manager.h"
#include "rules/item_rows.h"
#include "rules/talent_boxes.h"
#include "rules/times.h"
#include "ui/audio_control.h"
#include "ui/lg.h"
#include "ui/ui_get_way.h"
#include "ui/ui_gold_exp_pannel.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

constexpr int kOpenSound = 7;
/// Added to the pause of free boxes, so that the service's clock is never behind.
constexpr int kMargin = 65;  // seconds

std::string saved(const char* key) {
  const std::string* const value = StoreState::me->dic_saveTime_data.find(key);
  return value ? *value : "";
}
int savedNumber(const char* key, int otherwise) {
  const std::string value = saved(key);
  return value.empty() ? otherwise : std::stoi(value);
}

}  // namespace

BEHAVIOUR(UI_TalentBox) {
  FIELD(myTypeID);
  FIELD(tx_detail);
  FIELD(tx_btn);
  FIELD(btn_buy);
  FIELD(im_chest);
  FIELD(im_key);
  FIELD(redpoint);
  ACTION(BuyBox);
}

BEHAVIOUR(UI_TalentBoxPage) {
  FIELD(gridTalent);
  FIELD(im_baodiGetItem);
  FIELD(tx_baodiCount);
  FIELD(tx_baodiGetName);
  FIELD(slider_baodi);
  FIELD(redPoin_Parent).optional();
  ACTION(BtnOpenSet);
  ACTION(BtnCloseSet);
  ACTION(BtnSetBaoDi);
}

void UI_TalentBox::started() {
  SetStatus();
}

const TalentBoxKind& UI_TalentBox::kind() const {
  return *talentBoxKind(myTypeID);
}

int UI_TalentBox::secondsLeft() const {
  TalentBoxKind longer = kind();
  longer.pause += kMargin;
  const std::string opened =
      saved(longer.mostADay > 0 ? "normalTalentBox_LastTime" : "goodTalentBox_LastTime");
  return talentBoxWait(longer, opened, timeOf(TimeState::me->GetNowJetTime()));
}

UI_TalentBox::Status UI_TalentBox::status() const {
  if (kind().pause == 0) return Status::Normal;
  const bool isToday = saved("freeDay") == dayOf(timeOf(TimeState::me->GetNowJetTime()));
  const bool isLimited = kind().mostADay > 0;
  if (isLimited && isToday && savedNumber("freeCount", 0) >= kind().mostADay) return Status::Lock;
  return secondsLeft() > 0 ? Status::CountTime : Status::Free;
}

void UI_TalentBox::SetStatus() {
  const Status now = status();
  const bool isShut = now == Status::CountTime || now == Status::Lock;
  btn_buy->clickable = !isShut;
  btn_buy->object().get<Image>()->shape = now == Status::Free ? "button primary" : "button secondary";
  UIManager::SetImageGray(*im_chest, isShut);
  redpoint->setActive(now == Status::Free);
  im_key->setActive(now == Status::Normal);
  tx_btn->text =
      now == Status::Normal ? std::to_string(kind().cores) : LG::St(isShut ? "L_box_later" : "L_box_open");
  tx_detail->text = now == Status::Normal      ? LG::St("L_box_fillsbar")
                    : now == Status::Free      ? "<#B1EA64><b>" + LG::St("L_free") + "</b></color>"
                    : now == Status::CountTime ? UIManager::GetRealTime(float(secondsLeft()))
                                               : LG::St("L_todayismax");
}

void UI_TalentBox::BuyBox() {
  const Status now = status();
  if (now == Status::CountTime || now == Status::Lock) return;
  if (now == Status::Normal && ItemsState::me->dic_HaveItems[kCoreKeys] < kind().cores) {
    UI_GetWay::me->CallSetMe(kCoreKeys);
    return UIManager::uiManager->CallPrompt(LG::St("L_needitemno"), kPlainToast);
  }
  PlayFabManager::me->talentBoxIsGetOver = false;
  UI_ShowGetTalent::me->CallShowMe(kind().cores, myTypeID);
  const auto opened = [this](const std::vector<std::string>& cores) {
    PlayFabManager::me->talentBoxIsGetOver = true;
    UI_ShowGetTalent::me->ShowGetTalentBooksPop(cores);
    SetStatus();
    UI_TalentBoxPage::me->ResetBaoDiShow();
    UI_TalentBoxPage::me->CheckRedPoint();
  };
  ask(calls::BuyTalentBox{myTypeID, std::to_string(kind().cores)}, *this, opened,
      {.refused = [this](const std::string& term) {
        UI_ShowGetTalent::me->BtnCloseSet();
        SetStatus();
        showRefusal(term);
      }});
}

/// The countdowns, and what they lead to.
void UI_TalentBoxPage::frame() {
  sinceShown_ += gameClock().realDelta();
  if (sinceShown_ < 1) return;
  sinceShown_ = 0;
  for (const Ref<UI_TalentBox>& box : gridTalent) box->SetStatus();
  CheckRedPoint();
}

void UI_TalentBoxPage::BtnOpenSet() {
  UIManager& ui = *UIManager::uiManager;
  ui.CloseDescription();
  for (const Ref<UI_TalentBox>& box : gridTalent) box->SetStatus();
  ResetBaoDiShow();
  ui.SetOpenPannel_LastSibling(object());
  UI_GoldExpPannel& resources = *LobbyManager::me->goldExpCom;
  if (!iAmOpen_) otherResources_ = resources.shownBoxes();
  iAmOpen_ = true;
  resources.object().setLastSibling();
  resources.Show_TalentBoxKeys();
  AudioControl::me->GoGUIAudioFormChild(kOpenSound);
}

void UI_TalentBoxPage::BtnCloseSet() {
  if (!iAmOpen_) return;
  iAmOpen_ = false;
  LobbyManager::me->goldExpCom->showBoxes(otherResources_);
  UIManager::uiManager->SetClosePannel(object());
}

void UI_TalentBoxPage::BtnSetBaoDi() {
  UI_SetBaoDiTalentBag::me->CallBag();
}

void UI_TalentBoxPage::ResetBaoDiShow() {
  const int count = savedNumber("TXTalentBox_BaoDiCount", 0);
  const int talent = savedNumber("TXTalentBox_BaoDiGet", -1);
  slider_baodi->high = kSureCore - 1;
  slider_baodi->set(float(count));
  tx_baodiCount->text = UIManager::ReplaceF1(
      LG::St("L_kaiqixbictalent"), "<color=#ffffff>" + std::to_string(kSureCore - count) + "</color>");
  im_baodiGetItem->object().parent()->setLocalScale(Vec3(talent < 0 ? 0 : 1));
  im_baodiGetItem->sprite = talent < 0 ? nullptr : (*Tables::me->dataTalent)[talent].icon;
  tx_baodiGetName->text = talent < 0 ? "" : LG::St((*Tables::me->dataTalent)[talent].name);
}

void UI_TalentBoxPage::CheckRedPoint() {
  const bool isFree = std::ranges::any_of(
      gridTalent, [](const Ref<UI_TalentBox>& box) { return box->status() == UI_TalentBox::Status::Free; });
  for (const Ref<Object>& point : redPoin_Parent) point->setActive(isFree);
}

}  // namespace game
