// The list of heroes from which the player fills a position.
#include <algorithm>

#include "backend/play_fab_manager.h"
#include "data/state/levels_state.h"
#include "data/state/roster_state.h"
#include "features/roster/ui_ch_bag.h"
#include "features/roster/ui_ch_head_point.h"
#include "features/roster/ui_team_edit.h"
#include "lobby/lobby_manager.h"
#include "lobby/ui_level.h"
#include "rules/positions.h"
#include "ui/item_cell.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"
#include "ui/ui_page.h"

namespace game {

namespace {

/// Before those who are shown already. Hidden heads go behind them.
void showFirst(UI_ChHead& head, bool shown) {
  head.object().setActive(shown);
  if (shown)
    head.object().setFirstSibling();
  else
    head.object().setLastSibling();
}

bool isShown(const UI_ChHead& head) {
  return head.object().activeSelf();
}

}  // namespace

// The slot already says which position to fill. Clearing the selection keeps the list from
// announcing a replacement, and passing true skips selectPosition, which could choose another
// position.
void UI_TeamEdit::AddHead(const Ref<UI_ChHeadPoint>& slot) {
  LobbyManager::me->selectHead = nullptr;
  _selectChPoint = slot->_myPointID;
  PlayFabManager::me->teamIsEditChge = true;
  BtnOpenChoiceCH(true);
}

/// Who is selected makes room. Else the next free position is filled; on a full team whoever stands on the
/// lowest one makes room.
void UI_TeamEdit::selectPosition() {
  if (LobbyManager::me->selectHead) return;
  // Free means opened and without a hero; positions still to be bought don't count.
  const auto isFree = [](const Ref<UI_ChHeadPoint>& slot) { return slot->openMe && slot->chKey.empty(); };
  const auto slot = std::ranges::find_if(uI_chHeadPoints, isFree);
  if (slot != uI_chHeadPoints.end()) {
    _selectChPoint = (*slot)->_myPointID;
    return;
  }
  const std::vector<Ref<UI_ChHead>> heads = team->allBelow<UI_ChHead>();
  const auto levelOf = [](const Ref<UI_ChHead>& head) { return head->_level; };
  // On a tie the first head wins: levels 12, 8, 8 give the second one. Without any heads the
  // position stays as it was.
  const auto lowest = std::ranges::min_element(heads, {}, levelOf);
  if (lowest == heads.end()) return;
  _selectChPoint = (*lowest)->_pointID;
  (*lowest)->SetSelectLight(false);
}

// A price of 0 marks a position that is already open, so the first one with a price decides the
// text. If its story level 7 were needed, the key looked up would be "1|7": present means it can
// be bought, absent means that level comes first. With no priced position left, the plain text
// remains.
std::string UI_TeamEdit::WhyFull() {
  for (const auto& [position, price] : RosterState::me->dic_ChPoint_Price) {
    if (price == 0) continue;
    const int level = positionOffer(position).storyLevel;
    const bool isForSale = LevelsState::me->dic_levelOpen.contains("1|" + std::to_string(level));
    return isForSale ? KeyStrings::ReplaceF1(LG::St("L_team_fullbuy"), groupedDigits(price))
                     : KeyStrings::ReplaceF1(LG::St("L_team_fullnext"), levelName(level));
  }
  return LG::St("L_team_full");
}

void UI_TeamEdit::BtnOpenChoiceCH(bool frmAdd) {
  if (!frmAdd) {
    // Has to pass before selectPosition changes the target position or the list opens.
    if (!mayRemove()) return;
    selectPosition();
  }
  b_ChChoiceIsOpen = true;
  ResetAllCostShow();
  UIManager::uiManager->SetChildOpenPannel(choicePannel);
  RestChoicePannel();
  // Checked after RestChoicePannel has refilled chHeads. With an empty list the plain text appears
  // even while a head is selected.
  const Ref<Object> leaves = chHeads.empty() ? nullptr : LobbyManager::me->selectHead;
  tx_choice->text =
      leaves ? KeyStrings::ReplaceF1(LG::St("L_team_inplace"), leaves->get<UI_ChHead>()->tx_name->text)
             : LG::St("L_team_choose");
}

void UI_TeamEdit::BtnCloseChoiceCH() {
  b_ChChoiceIsOpen = false;
  UIManager::uiManager->SetChildClosePannel(left);
  UIManager::uiManager->SetChildClosePannel(choicePannel);
  if (const Ref<Object> selected = LobbyManager::me->selectHead)
    selected->get<UI_ChHead>()->SetSelectLight(false);  // which was in the list
}

void UI_TeamEdit::RestChoicePannel() {
  // SelectChoicePannelPage works on chHeads, so the heads are gathered before a page is set.
  chHeads = choicePannel->allBelow<UI_ChHead>();
  choiceAll->SetMe();
}

void UI_TeamEdit::SelectChoicePannelPage(int jobID) {
  std::erase_if(chHeads, [](const Ref<UI_ChHead>& head) { return !head; });  // who was dismissed meanwhile
  // Each shown head is moved to the very front, so the last one handled ends up first. Sorting
  // upwards therefore shows the highest level first, and the reversal before it keeps ties in
  // order: A5, B9, C5 becomes C5, A5, B9 and is shown as B9, A5, C5. The list is taken by value,
  // so the caller's order stays.
  const auto showByLevel = [jobID](std::vector<Ref<UI_ChHead>> heads) {
    std::ranges::reverse(heads);  // those of the same level stay as they are
    std::ranges::stable_sort(heads, {}, [](const Ref<UI_ChHead>& head) { return head->_level; });
    for (const Ref<UI_ChHead>& head : heads) showFirst(*head, jobID == 0 || head->_idJob == jobID);
  };
  showByLevel(chHeads);
  if (UI_ChBag::me && UI_ChBag::me->iAmOpen) showByLevel(UI_ChBag::me->headComs_inTeam);  // before the others
  choiceGrid->setAnchoredPosition({0, 0});
  // Hidden heads were sent to the back, so if the first one is hidden, nobody is shown.
  const Ref<UI_ChHead> first = choiceGrid->getBelow<UI_ChHead>();
  const bool isAnybodyShown = first && isShown(*first);
  tx_noRoleTip->object().setActive(!isAnybodyShown);
  tx_noRoleTip->text = jobID == 0 ? "L_team_nohero" : "L_team_noclass";
  // While the list is closed, filtering leaves the selection and the detail panel alone.
  if (b_ChChoiceIsOpen) choose(isAnybodyShown ? first : nullptr);
}

/// The button never means anybody whom the list doesn't show.
void UI_TeamEdit::choose(const Ref<UI_ChHead>& head) {
  // The handlers for the former head go first; with an empty list the button is left without any
  // and can't be pressed.
  btn_selectRoleToTeam->onClick.clear();
  btn_selectRoleToTeam->clickable = bool(head);
  if (head)
    head->DownPointer();
  else
    UIManager::uiManager->SetChildClosePannel(left);
}

}  // namespace game
