/*
 * Shows the class steps of the selected hero and lets the player buy the next one or begin anew.
 * ResetMe takes the selection from the team screen and fills both paths point by point; each point
 * works out its own state and price. A purchase runs from the point's button through CheckToUp,
 * the price box and ToServerAwake to the service. Whatever the service changes is read back from
 * the roster state, and ResetShow then brings this panel, the item bar, the hero's head and his
 * attributes up to date. Prices depend on selectChKey, so it has to be set before they are asked
 * for.
 */
#include "features/roster/ui_tansfer.h"

#include <algorithm>

#include "backend/ask.h"
#include "backend/calls/heroes.h"
#include "backend/client/account_changed.h"
#include "data/state/items_state.h"
#include "data/state/roster_state.h"
#include "data/tables.h"
#include "engine/base/log.h"
#include "engine/base/palette.h"
#include "engine/base/value_in.h"
#include "engine/content/description.h"
#include "features/roster/ui_left.h"
#include "features/roster/ui_team_edit.h"
#include "features/tavern/ui_hero_store.h"
#include "lobby/lobby_manager.h"
#include "lobby/ways_to_grow.h"
#include "rules/class_changes.h"
#include "ui/audio_control.h"
#include "ui/box_parts.h"
#include "ui/gained_items.h"
#include "ui/item_cell.h"
#include "ui/lg.h"
#include "ui/skill_cards.h"
#include "ui/sounds.h"
#include "ui/ui_description.h"
#include "ui/ui_effect_manager.h"
#include "ui/ui_get_way.h"
#include "ui/ui_gold_exp_pannel.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_com.h"
#include "ui/ui_pop_com_need_item.h"

namespace game {

namespace {

constexpr int kChangedEffect = 5;
const Color kTooFew = Color::hex(palette::kWarning), kReady = Color::hex(palette::kConfirm),
            kText = Color::hex(palette::kText);
const Color kTaken = Color::hex(0xF08060), kAhead = Color::hex(0x3B4C66);

// The last step taken, such as "At2"; empty while the hero has no class yet.
std::string stepOf(const std::string& hero) {
  return valueIn(RosterState::me->dic_ChKey_tansfer, hero);
}
// The first number in the hero's key is his row in the table.
TankDataClass rowOf(const std::string& hero) {
  return (*Tables::me->dataTankM)[KeyLists::StringToIntList(hero).at(0)];
}
// The subscript enters a missing item with a count of 0, so asking for an item also makes it
// known. IAmOpenBoolSet relies on this.
int held(int item) {
  return ItemsState::me->dic_HaveItems[item];
}
/// Nobody changes classes there. A toast says so.
bool isInTavern() {
  const bool isThere = UI_HeroStore::me->Opening;
  if (isThere) UIManager::uiManager->CallPrompt(LG::St("L_tansf_notcaoz"), kPlainToast);
  return isThere;
}
/// "Duellist II"
std::string stepName(const std::string& hero, const std::string& step) {
  const int skill = skillOfStep(rowOf(hero), step);
  return LG::St((*Tables::me->dataSkillTriggerTansfer)[skill].name) + ' ' +
         std::string(std::size_t(tierOf(step)), 'I');
}

}  // namespace

BEHAVIOUR(UI_TansferPoint) {
  FIELD(myType);
  FIELD(im_icon);
  FIELD(im_sign);
  FIELD(tx_name);
  FIELD(tx_des);
  FIELD(canAcMe);
  FIELD(tx_active);
  FIELD(needs);
  FIELD(btn_active);
  FIELD(way).optional();
}
BEHAVIOUR(UI_TansferPath) {
  FIELD(im_icon);
  FIELD(tx_name);
  FIELD(tx_des);
  FIELD(tx_state);
  FIELD(im_lock);
  FIELD(points);
}
BEHAVIOUR(UI_Tansfer) {
  FIELD(dataTanferNeedM);
  FIELD(btn_reset);
  FIELD(paths);
  FIELD(im_nowStep).optional();
  FIELD(tx_nowStep).optional();
  FIELD(tx_nextStep).optional();
  ACTION(TranferRest);
}

void UI_TansferPoint::SetMe(const std::string& hero, const std::string& type) {
  myType = type;
  const int skill = skillOfStep(rowOf(hero), type);
  // A missing step is scaled to nothing rather than switched off. b_showBtn is cleared before the
  // early return, so a hidden step never counts as the next one.
  object().setLocalScale(Vec3(skill > 0 ? 1 : 0));
  b_showBtn = false;
  if (skill <= 0) return;
  const std::string now = stepOf(hero);
  // A step is taken, next, or further ahead. For a hero at "At1", the first point of that path is
  // taken, "At2" is next and "At3" lies ahead.
  const bool isTaken = hasTaken(now, type);
  b_showBtn = isNextStep(now, type);
  const SkillTriggerDataClass& brings = (*Tables::me->dataSkillTriggerTansfer)[skill];
  im_icon->sprite = skillPicture(brings);
  tx_des->text = UIManager::GetFixedSkillDes(
      LG::St(brings.tip), brings, valueIn(RosterState::me->dic_ChKey_Level, hero, 1), nullptr, 0, 0, {}, 0);
  tx_name->text = stepName(hero, type);
  tx_name->color = isTaken || b_showBtn ? Color() : kText;
  im_sign->sprite = Lookups::GetTansferImage(type);
  for (const Ref<Image>& picture : {im_icon, im_sign}) Lookups::SetImageGray(*picture, !isTaken);
  canAcMe->setActive(b_showBtn);
  tx_active->setActive(isTaken);
  // The price also stays visible on steps that can't be taken yet, so the player can save up for
  // them.
  needs->setActive(!isTaken);
  if (way) way->get<Image>()->tint = isTaken ? kTaken : kAhead;
  showNeeds();
  btn_active->object().setActive(b_showBtn);
  // This affects only how the button looks. A press still gets through: CheckToUp refuses while
  // the tavern is open, and ToServerAwake leads to an item that is missing.
  showReady(btn_active, isPayable() && !UI_HeroStore::me->Opening);
  const auto activate = [this] { UI_Tansfer::me->CheckToUp(tx_des->text, *this); };
  btn_active->onClick.set(*this, activate);
  // The description offers the same action as the button, but only for the step that comes next.
  im_icon->object().get<UI_Description>()->SetTansferDes(
      titled(tx_name->text, tx_des->text), b_showBtn ? std::function<void()>(activate) : nullptr);
}

void UI_TansferPoint::showNeeds() {
  // The price goes by the hero in UI_Tansfer, not by the one given to SetMe. ResetMe sets
  // selectChKey before it fills the points, which keeps the two the same.
  const OrderedMap<int, int> cost = UI_Tansfer::me->GetNeedItem(myType);
  for (int i = 0; i < needs->childCount(); ++i) {
    const Ref<Object> cell = needs->child(i);
    cell->setActive(i < int(cost.size()));
    // Cells beyond the price are hidden and skipped, since reading on would run past the end of
    // the cost. With three items, cells 0 to 2 are filled and the other two hidden.
    if (!cell->activeSelf()) continue;
    const auto& [item, count] = cost.begin()[i];
    cell->child("icon")->get<Image>()->sprite = (*Tables::me->dataItemM)[item].icon;
    const Ref<Label> label = cell->child("count")->get<Label>();
    label->text = groupedDigits(std::to_string(count));
    label->color = held(item) >= count ? Color() : kTooFew;
  }
}

bool UI_TansferPoint::isPayable() const {
  // A step without any cost counts as payable, since all_of holds for an empty range.
  return std::ranges::all_of(UI_Tansfer::me->GetNeedItem(myType),
                             [](const auto& need) { return held(need.first) >= need.second; });
}

void UI_Tansfer::created() {
  OnlyOne::created();
  // Counts held decide the colours of prices and the look of the buttons, so a change of items
  // redraws the panel. While it is closed nothing is redrawn.
  ItemsState::itemsChanged.add(*this, [this](const ItemChange&) {
    if (iAmOpen) ResetMe();
  });
  accountChanged.add(*this, [this](const AccountParts& parts) {
    if (iAmOpen && parts.contains("items")) ResetMe();
  });
}

OrderedMap<int, int> UI_Tansfer::GetNeedItem(const std::string& type) const {
  return costOfStep(*dataTanferNeedM, rowOf(selectChKey)._idJob, type);
}

void UI_Tansfer::ResetMe() {
  selectChKey = UI_TeamEdit::me->selectChKey;
  // Without a selected hero, or with one the player doesn't own, the panel keeps showing what it
  // showed before.
  if (selectChKey.empty() || !RosterState::me->dic_ChKey_TankLine.contains(selectChKey)) return;
  const std::string now = stepOf(selectChKey);
  // One iterator runs through the steps of both paths; the inner loop moves it on. At the top of
  // each round it stands on the first step of that path, so paths and their points must be in the
  // order of kTransferPaths.
  auto type = kTransferPaths.begin();
  for (const Ref<UI_TansferPath>& path : paths) {
    const SkillTriggerDataClass& first =
        (*Tables::me->dataSkillTriggerTansfer)[skillOfStep(rowOf(selectChKey), *type)];
    // At "At2" the first path is his and shows "2 / 3", while the other is grey and locked. With
    // no class yet neither flag is set, and both paths stay open.
    const bool isMine = hasTaken(now, *type), isOther = !now.empty() && !isMine;
    for (const Ref<UI_TansferPoint>& point : path->points) point->SetMe(selectChKey, *type++);
    // Has to follow the loop above, which gives the first point its picture.
    path->im_icon->sprite = path->points.at(0)->im_icon->sprite;
    Lookups::SetImageGray(*path->im_icon, isOther);
    path->tx_name->text = LG::St(first.name);
    path->tx_des->text = LG::St(first.name + "_motto");
    path->im_lock->setActive(isOther);
    path->tx_state->text = isOther  ? LG::St("L_class_other")
                           : isMine ? std::to_string(tierOf(now)) + " / 3"
                                    : "";
    path->tx_state->color = isOther ? kText : kReady;
  }
  btn_reset->clickable = !now.empty();
  showWayHere();
}

void UI_Tansfer::showWayHere() {
  const std::string now = stepOf(selectChKey);
  im_nowStep->object().setActive(!now.empty());
  if (!now.empty()) im_nowStep->sprite = Lookups::GetTansferImage(now);
  tx_nowStep->text = now.empty() ? LG::St("L_class_none") : stepName(selectChKey, now);
  const bool isLast = tierOf(now) == 3, isReady = CanChange();
  // Keeps the two letters of the path and raises the tier: "At1" becomes "At2". After the third
  // step the result names no step, but the last-step text is chosen first and it goes unused.
  const std::string next = now.empty() ? "" : now.substr(0, 2) + std::to_string(tierOf(now) + 1);
  tx_nextStep->text = isLast ? LG::St("L_class_last")
                      : now.empty()
                          ? LG::St("L_class_choose")
                          : KeyStrings::ReplaceF1(LG::St(isReady ? "L_class_ready" : "L_class_next"),
                                                  stepName(selectChKey, next));
  tx_nextStep->color = isReady ? kReady : kText;
}

void UI_Tansfer::IAmOpenBoolSet(bool open) {
  // The bar gets its usual display back only if this panel was open, so closing it twice doesn't
  // disturb what the bar shows by then.
  const bool wasOpen = std::exchange(iAmOpen, open);
  UI_GoldExpPannel& bar = *LobbyManager::me->goldExpCom;
  if (!open) {
    if (wasOpen) bar.Show_Exp_Gold();
    return;
  }
  std::vector<int> items;  // of the step that comes next
  const std::string now = stepOf(selectChKey);
  const std::string next =
      now.empty() ? "At1" : now.substr(0, 2) + std::to_string(std::min(tierOf(now) + 1, 3));
  for (const auto& [item, count] : GetNeedItem(next)) {
    held(item);  // known from now on, if there are none
    items.push_back(item);
  }
  // The bar takes exactly three items: missing ones are filled up with 0, and a fourth or later
  // one is dropped.
  items.resize(3);
  bar.Show_SetDIY(items[0], items[1], items[2]);
}

bool UI_Tansfer::CanChange() const {
  return canChangeClass(selectChKey);
}

void UI_Tansfer::CheckToUp(const std::string& description, const Ref<UI_TansferPoint>& point) {
  if (isInTavern()) return;
  std::vector<std::string> needItems;
  for (const auto& [item, count] : GetNeedItem(point->myType)) {
    // The box takes each need as text: item 12 with a count of 30 becomes "12|30". It has five
    // places, and those not needed stay empty.
    needItems.push_back(std::to_string(item) + '|' + std::to_string(count));
  }
  needItems.resize(5);
  UI_PopComNeedItem& box = *UI_PopComNeedItem::me;
  box.CallNeedItemCom(needItems[0], needItems[1], needItems[2], needItems[3], needItems[4], description,
                      LG::St("L_jihuo"), stepName(selectChKey, point->myType));
  // The box is shared, so its button is bound here to the step whose price it shows.
  box.buttonOK->onClick.set(*this, [this, point] { ToServerAwake(point); });
}

void UI_Tansfer::ToServerAwake(const Ref<UI_TansferPoint>& point) {
  // CheckToUp opens the box without looking at what the player holds, so the price is checked
  // here. The first item that falls short ends the purchase before the call; the box stays open,
  // and the player is shown how to get that item.
  for (const auto& [item, count] : GetNeedItem(point->myType)) {
    if (held(item) >= count) continue;
    UIManager::uiManager->CallPrompt(LG::St("L_needitemno"), kPlainToast);
    return UI_GetWay::me->CallSetMe(item);
  }
  UI_PopComNeedItem::me->BtnCloseSet();
  AudioControl::me->GoGUIAudioFormChild(sounds::kWorking);
  ask(calls::Tansfer{selectChKey, point->myType}, *this, [this, point](bool isChanged) {
    // Only a true answer refreshes the screen; a false one is logged and leaves everything as it
    // was.
    if (isChanged) return UpOverSet(point);
    log::info("返回false");
  });
}

void UI_Tansfer::UpOverSet(const Ref<UI_TansferPoint>& point) {
  AudioControl::me->GoGUIAudioFormChild(sounds::kDone);
  UIEffectManager::me->CallUIEffectFrmChild(kChangedEffect, point->im_icon->object(), 2);
  // The new step isn't written here. ResetShow reads it from the roster state, which must hold it
  // by now.
  ResetShow();
}

void UI_Tansfer::TranferRest() {
  // Without a step taken there is nothing to undo, so the question isn't asked.
  if (isInTavern() || stepOf(selectChKey).empty()) return;
  UI_PopCom::me->Ask(
      LG::St("L_tansf_chongzhic"), LG::St("L_queding"), *this, [this] { Server_TansferRest(); },
      LG::St("L_zhuanjingcz"));
}

void UI_Tansfer::Server_TansferRest() {
  const auto isReset = [this](const Rewards& back) {
    ResetShow();
    showGained(back);
  };
  ask(calls::TansferReset{selectChKey}, *this, isReset, {.doing = LG::St("L_jinxing")});
}

void UI_Tansfer::ResetShow() {
  ResetMe();
  // Calling it again while open keeps the panel open and only fills the bar anew, from the step
  // that ResetMe has just read.
  if (iAmOpen) IAmOpenBoolSet(true);  // the next step takes other items
  // The hero may have no head on the team screen; then only the mark is left out.
  if (const Ref<UI_ChHead>* const head = UI_TeamEdit::me->chHeadDic.find(selectChKey)) (*head)->SetMarkBox();
  UI_TeamEdit::me->ResetAtt(selectChKey);
  UI_Left::me->ShowRedPoints();
}

}  // namespace game
