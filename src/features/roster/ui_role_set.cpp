#include "features/roster/ui_role_set.h"

#include <algorithm>

#include "data/state/roster_state.h"
#include "data/tables.h"
#include "engine/content/description.h"
#include "features/roster/ui_ch_bag.h"
#include "features/roster/ui_lock_manager.h"
#include "features/roster/ui_team_edit.h"
#include "lobby/lobby_manager.h"
#include "ui/ui_gold_exp_pannel.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

bool isOnTeam(const std::string& hero) {
  return std::ranges::count(RosterState::me->inTeamList, hero) > 0;
}

}  // namespace

BEHAVIOUR(UI_RoleSet) {
  FIELD(Camera3D).optional();
  FIELD(roleBox).optional();
  FIELD(gridRole);
  FIELD(box_LvUpAndReset);
  FIELD(obj_levelIsMax);
  FIELD(myLock);
  ACTION(BtnOpenSet);
  ACTION(BtnCloseSet);
}

void UI_RoleSet::BtnOpenSet(bool frmChHead) {
  UI_TeamEdit& team = *UI_TeamEdit::me;
  const std::string hero = team.selectChKey;
  if (!frmChHead) coverOthers();
  iAmOpen = true;
  myLock->ResetLockStatus(hero);
  UI_Left::me->CallLeftSet(frmId);
  ShowHideLevelUpBox(frmId == HeroView::Team);
  Show3DRole(UIManager::GetTankLine(hero));
}

void UI_RoleSet::coverOthers() {
  UI_TeamEdit& team = *UI_TeamEdit::me;
  UIManager& ui = *UIManager::uiManager;
  frmId = team.iAmOpen ? HeroView::Team : HeroView::Bag;
  fromPannel = frmId == HeroView::Team ? Ref<Object>(team.object()) : team.choicePannel;
  if (frmId == HeroView::Team && isOnTeam(team.selectChKey)) {
    for (const Ref<UI_ChHead>& head : team.team->allBelow<UI_ChHead>()) {
      head->object().setParent(gridRole, Keep::Local);
      head->HideDownBtn();
    }
  }
  if (ui.bigBg_teamEidt) ui.bigBg_teamEidt->setActive(false);
  if (ui.bigBg_role) ui.bigBg_role->setActive(true);
  ui.SetChildClosePannel(fromPannel);
  ui.SetChildOpenPannel(object());
  Camera3D->setEnabled(true);
  LobbyManager::me->goldExpCom->Show_Exp_Gold();
}

void UI_RoleSet::BtnCloseSet() {
  if (!iAmOpen) return;
  iAmOpen = false;
  UIManager& ui = *UIManager::uiManager;
  Camera3D->setEnabled(false);
  LobbyManager::me->goldExpCom->Show_Gold_Diamond();
  ui.SetChildClosePannel(object());
  ui.SetChildClosePannel(UI_Left::me->object());
  ui.SetChildOpenPannel(fromPannel);
  if (ui.bigBg_role) ui.bigBg_role->setActive(false);
  if (ui.bigBg_teamEidt) ui.bigBg_teamEidt->setActive(true);
  UI_ChBag::me->HeadRebackToTeam(gridRole->allBelow<UI_ChHead>());
  if (UI_TeamEdit::me->b_ChChoiceIsOpen) UI_Left::me->CallLeftSet(frmId);
}

Ref<Object> UI_RoleSet::Show3DRole(int tankLine) {
  if (const auto* const shown = dic_tankLine_GameObj.find(_selectTankLine)) (*shown)->setActive(false);
  _selectTankLine = tankLine;
  if (!dic_tankLine_GameObj.contains(tankLine)) {
    const Ref<Object> unit = UIManager::GetRolePrefab((*Tables::me->dataTankM)[tankLine].prefabCath);
    if (!unit) return {};
    const Ref<Object> made = dic_tankLine_GameObj[tankLine] = world().copy(unit->child("model"), roleBox);
    made->get<Model>()->castsShadow = false;  // not on the hero's own face
  }
  const Ref<Object> model = dic_tankLine_GameObj.at(tankLine);
  model->setActive(true);
  return model;
}

void UI_RoleSet::ShowHideLevelUpBox(bool show) {
  const std::string& hero = UI_TeamEdit::me->selectChKey;
  const bool hasPosition = show && isOnTeam(hero);
  const bool isHighest = hasPosition && RosterState::me->dic_ChKey_Level.at(hero) >= 50;
  obj_levelIsMax->setActive(isHighest);
  box_LvUpAndReset->setActive(hasPosition && !isHighest);
}

}  // namespace game
