/*
 * Opens and closes a list of the player's heroes by borrowing the heads and the list of the team
 * screen. Opening swaps the lists, moves the heads of the choice list and of the team into the bag
 * and remembers which came from the team. Closing swaps back and returns those to their positions
 * and the rest to the choice list. Opening leaves _pointID alone, which is how a head finds its
 * way back.
 */
#include "features/roster/ui_ch_bag.h"

#include "engine/content/description.h"
#include "features/roster/ui_team_edit.h"
#include "ui/ui_button_feed_back.h"
#include "ui/ui_manager.h"
#include "ui/ui_page.h"

namespace game {

BEHAVIOUR(UI_ChBag) {
  FIELD(choiceGrid_InMy);
  FIELD(choicePannel_InMy);
  FIELD(choiceAllBtn_InMy);
  FIELD(tx_noRoleTip);
  FIELD(closeDisHide).optional();
  ACTION(BtnSetInMy);
  ACTION(BtnSetColse);
}

/// The team screen works with this list and then again with its own.
void UI_ChBag::swapLists() {
  // Swapping twice restores both sides, so an opening has to be matched by one closing. In
  // between, choiceGrid_InMy holds the screen's own grid.
  UI_TeamEdit& screen = *UI_TeamEdit::me;
  std::swap(screen.choiceGrid, choiceGrid_InMy);
  std::swap(screen.choicePannel, choicePannel_InMy);
  std::swap(screen.choiceAll, choiceAllBtn_InMy);
  std::swap(screen.tx_noRoleTip, tx_noRoleTip);
}

void UI_ChBag::BtnSetInMy() {
  UI_TeamEdit& screen = *UI_TeamEdit::me;
  if (iAmOpen || screen.iAmOpen) return;  // both work with the same heads
  iAmOpen = true;
  UIManager& ui = *UIManager::uiManager;
  if (closeDisHide) closeDisHide->HidePannel();
  if (ui.bigBg_teamEidt) ui.bigBg_teamEidt->setActive(true);
  ui.SetChildClosePannel(screen.left);
  // Collected before the swap, because afterwards screen.choiceGrid is the grid of the bag.
  const std::vector<Ref<UI_ChHead>> others = screen.choiceGrid->allBelow<UI_ChHead>();
  swapLists();
  ui.SetChildOpenPannel(screen.choicePannel);
  screen._selectChPoint = -1;

  const auto take = [&](const Ref<UI_ChHead>& head, bool isInTeam) {
    head->status = HeadPlace::inCHBag;
    head->MarkInTeam(isInTeam);
    head->HideDownBtn();
    head->CostReback();
    head->object().setParent(screen.choiceGrid, Keep::Local);
  };
  for (const Ref<UI_ChHead>& head : others) take(head, false);
  headComs_inTeam = screen.team->allBelow<UI_ChHead>();
  for (const Ref<UI_ChHead>& head : headComs_inTeam) take(head, true);
  screen.RestChoicePannel();
  screen.MarkWhoCanGrow();
  if (screen.frmTalentHomeTalentLine < 0) return;
  for (const Ref<UI_ChHead>& head : screen.choiceGrid->allBelow<UI_ChHead>()) {
    // Each marked head goes to the front, so the last one found ends up first.
    if (head->ShowSelectTalentIcon()) head->object().setFirstSibling();
  }
}

void UI_ChBag::BtnSetColse() {
  if (!iAmOpen) return;
  iAmOpen = false;
  UI_TeamEdit& screen = *UI_TeamEdit::me;
  UIManager& ui = *UIManager::uiManager;
  ui.SetChildClosePannel(screen.left);
  ui.SetChildClosePannel(screen.choicePannel);
  // Held here because screen.choiceGrid means the screen's own grid again after the swap.
  const Ref<Object> myGrid = screen.choiceGrid;
  swapLists();
  // The team's heads have to leave the bag's grid first. The loop below sends what is left there
  // to the choice list and sets its position to -1.
  HeadRebackToTeam(headComs_inTeam);
  headComs_inTeam.clear();
  for (const Ref<UI_ChHead>& head : myGrid->allBelow<UI_ChHead>()) {
    head->object().setActive(true);
    screen.PutIntoChoice(head);
  }
  screen.ResetAniAndPannle();
  screen.RestChoicePannel();
  screen.CloseSelectTalent();
  if (ui.bigBg_teamEidt) ui.bigBg_teamEidt->setActive(false);
  if (closeDisHide) closeDisHide->DisPlayPannel();
  UI_TeamEdit::SendChanges();
}

void UI_ChBag::HeadRebackToTeam(const std::vector<Ref<UI_ChHead>>& heads) {
  UI_TeamEdit& screen = *UI_TeamEdit::me;
  for (const Ref<UI_ChHead>& head : heads) {
    head->MarkInTeam(false);
    head->CloseSelectTalentIcon();
    screen.PutOnPosition(head, head->_pointID);
  }
}

void UI_ChBag::SetLeft(const std::string& chKey) {
  UI_TeamEdit::me->SetLeftDetail(chKey, false);
}

}  // namespace game
