/*
 * Arranges the sheet of the selected hero for the place he is looked at from. CallLeftSet() sets
 * position, height and visible parts from the view and from whether UI_RoleSet is open, then lets
 * ShowPage() pick the page and puts the sheet directly above the panel concerned. The selected
 * hero's key is read from UI_TeamEdit, so it has to be set before these calls.
 */
#include "features/roster/ui_left.h"

#include "engine/content/description.h"
#include "engine/ui/arrange.h"
#include "features/roster/ui_ch_bag.h"
#include "features/roster/ui_recomend_talent.h"
#include "features/roster/ui_role_set.h"
#include "features/roster/ui_tansfer.h"
#include "features/roster/ui_team_edit.h"
#include "features/talents/ui_talent_wash.h"
#include "features/tavern/ui_hero_store.h"
#include "lobby/ways_to_grow.h"
#include "ui/ui_manager.h"
#include "ui/ui_toggles.h"

namespace game {

BEHAVIOUR(UI_Left) {
  FIELD(left_base);
  FIELD(moreValues);
  FIELD(leftStores);
  FIELD(btn_nickname);
  FIELD(skills);
  FIELD(skillsBelow);
  FIELD(skillsOnStage);
  FIELD(btn_RoleSet);
  FIELD(left_toggle);
  FIELD(page_base);
  FIELD(page_talent);
  FIELD(page_tansfer);
  FIELD(red_talent);
  FIELD(red_tansfer);
  FIELD(equipment);
  FIELD(leftTeams);
  FIELD(left_talent);
  FIELD(left_tansfer);
  FIELD(left_short);
  FIELD(slots);
  FIELD(slotsBeside);
  FIELD(slotsOnPage);
  ACTION(ShowPage);
}

void UI_Left::started() {
  for (const Ref<Object>& hidden : {left_talent, left_tansfer, left_short, leftStores})
    hidden->setActive(false);
}

void UI_Left::CallLeftSet(HeroView view) {
  constexpr float kTop = -108, kBelowTabs = -186, kHeight = 750, kHeightInStore = 948;
  const UI_TeamEdit& team = *UI_TeamEdit::me;
  // The detail view wins over the store: a hero opened from there gets the normal sheet with tabs,
  // not the offer.
  const bool isInDetail = UI_RoleSet::me->iAmOpen, isOffer = view == HeroView::Store && !isInDetail;
  UIManager::uiManager->SetChildOpenPannel(object());
  left_toggle->object().setActive(isInDetail);
  left_base->setAnchoredPosition({left_base->anchoredPosition().x, isInDetail ? kBelowTabs : kTop});
  left_base->setRectSize({left_base->rectSize().x, isOffer ? kHeightInStore : kHeight});
  moreValues->setActive(!isOffer);
  // Has to be set before ShowPage(), which reads it to keep the skills hidden on an offer.
  leftStores->setActive(isOffer);
  btn_nickname->setActive(team.chHeadDic.contains(team.selectChKey));
  skills->setParent(isInDetail ? skillsOnStage : skillsBelow, Keep::Local);
  skills->get<Flow>()->place = isInDetail ? Flow::Place::Middle : Flow::Place::Start;
  leftTeams->setActive(view == HeroView::Team);
  btn_RoleSet->object().setActive(!isOffer && !isInDetail);
  // Outside the detail view the page falls back to Attributes, as the wide pages belong to the
  // detail view.
  ShowPage(isInDetail ? page : Attributes);
  ShowRedPoints();

  if (isInDetail)
    placeOver(UI_RoleSet::me->object());
  else if (isOffer)
    placeOver(UI_HeroStore::me->object());
  else if (view == HeroView::Bag)
    placeOver(UI_ChBag::me->object());
  else
    placeOver(team.b_ChChoiceIsOpen ? team.choicePannel : Ref<Object>(team.object()));
}

void UI_Left::ShowPage(int newPage) {
  page = newPage;
  const bool isWide = page != Attributes;
  left_base->setActive(!isWide);
  equipment->setActive(UI_RoleSet::me->iAmOpen && !isWide);
  left_short->setActive(isWide);
  skills->setActive(!isWide && !leftStores->activeSelf());
  left_talent->setActive(page == Talents);
  left_tansfer->setActive(page == Class);
  slots->setParent(page == Talents ? slotsOnPage : slotsBeside, Keep::Local);
  // What follows concerns the tabs, the camera and the pages' own state. UI_RoleSet::BtnCloseSet()
  // therefore calls this while it still counts as open, or these would stay as the last page left
  // them.
  if (!UI_RoleSet::me->iAmOpen) return;

  left_toggle->BtnSwitchChange(page == Talents ? page_talent : page == Class ? page_tansfer : page_base);
  UI_RoleSet::me->MakeRoom(isWide);
  if (page == Talents) {
    UI_RecomendTalent::me->BtnCallMe(UI_TeamEdit::me->selectChKey);
    UI_TalentWash::me->OpenSetHead();
  } else {
    // Runs for both other pages, also when Talents was not the page before.
    UI_TalentWash::me->BtnReadyTalentBackBag();
  }
  UI_Tansfer::me->IAmOpenBoolSet(page == Class);
}

void UI_Left::ShowRedPoints() {
  red_talent->setActive(UI_RoleSet::me->iAmOpen && canGetATalent(UI_TeamEdit::me->selectChKey));
  red_tansfer->setActive(UI_RoleSet::me->iAmOpen && UI_Tansfer::me->CanChange());
}

void UI_Left::placeOver(const Ref<Object>& panel) {
  object().setParent(panel->parent(), Keep::Local);
  // Going last first takes this object out from below the panel's index. With the sheet at 1 and
  // the panel at 3, the panel moves down to 2 and the sheet goes to 3, right above it; computed
  // beforehand, the index would be 4, one sibling too far.
  object().setLastSibling();
  object().setSiblingIndex(panel->siblingIndex() + 1);
}

}  // namespace game
