#include "features/roster/ui_left.h"

#include "engine/content/description.h"
#include "engine/ui/arrange.h"
#include "features/roster/ui_ch_bag.h"
#include "features/roster/ui_role_set.h"
#include "features/roster/ui_team_edit.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(UI_Left) {
  FIELD(equipment);
  FIELD(leftTeams);
  FIELD(btn_RoleSet);
  FIELD(skills);
  FIELD(skillsBelow);
  FIELD(skillsOnStage);
}

void UI_Left::CallLeftSet(HeroView view) {
  const UI_RoleSet& details = *UI_RoleSet::me;
  const UI_TeamEdit& team = *UI_TeamEdit::me;
  UIManager::uiManager->SetChildOpenPannel(object());
  equipment->setActive(details.iAmOpen);
  skills->setParent(details.iAmOpen ? skillsOnStage : skillsBelow, Keep::Local);
  skills->get<Flow>()->place = details.iAmOpen ? Flow::Place::Middle : Flow::Place::Start;
  leftTeams->setActive(view == HeroView::Team);
  btn_RoleSet->object().setActive(view != HeroView::Store && !details.iAmOpen);
  if (details.iAmOpen)
    placeOver(details.object());
  else if (view == HeroView::Bag)
    placeOver(UI_ChBag::me->object());
  else
    placeOver(team.b_ChChoiceIsOpen ? team.choicePannel : Ref<Object>(team.object()));
}

void UI_Left::placeOver(const Ref<Object>& panel) {
  object().setParent(panel->parent(), Keep::Local);
  object().setLastSibling();
  object().setSiblingIndex(panel->siblingIndex() + 1);
}

}  // namespace game
