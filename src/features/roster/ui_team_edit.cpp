// The team screen as a whole: how it is set up, opened and closed.
#include "features/roster/ui_team_edit.h"

#include "backend/play_fab_manager.h"
#include "content/bundle_manager.h"
#include "data/state/roster_state.h"
#include "data/state/run_state.h"
#include "data/state/runes_state.h"
#include "engine/base/log.h"
#include "engine/content/description.h"
#include "engine/io/stores.h"
#include "features/roster/ui_ch_bag.h"
#include "features/roster/ui_ch_head_point.h"
#include "features/roster/ui_tansfer.h"
#include "features/talents/ui_talent_home.h"
#include "features/weapons/ui_weapon_head.h"
#include "lobby/lobby_manager.h"
#include "rules/positions.h"
#include "ui/lg.h"
#include "ui/ui_button_feed_back.h"
#include "ui/ui_manager.h"
#include "ui/ui_page.h"
#include "ui/ui_toggles.h"

namespace game {

BEHAVIOUR(UI_TeamEdit) {
  FIELD(b_readyBattleMode);
  FIELD(teamPoints);
  FIELD(uI_chHeadPoints);
  FIELD(team);
  FIELD(teamBgGrid);
  FIELD(teamIDPageBtns);
  FIELD(toggle_edit);
  FIELD(tx_averageLevel);
  FIELD(tx_allPop);
  FIELD(closeDisHide).optional();
  FIELD(btn_close);
  FIELD(choicePannel);
  FIELD(choiceGrid);
  FIELD(choiceAll);
  FIELD(headTemplate);
  FIELD(btn_selectRoleToTeam);
  FIELD(tx_choice);
  FIELD(tx_noRoleTip);
  FIELD(left).optional();
  FIELD(myWeapon).optional();
  FIELD(teamOneCost).optional();
  FIELD(tx_needExp).optional();
  FIELD(needExp).optional();
  FIELD(efLevelUps).optional();
  FIELD(jobIconGrid);
  FIELD(mettleIconGrid);
  FIELD(activationLobby);
  FIELD(rune_DropCom).optional();
  FIELD(btn_addRune).optional();
  FIELD(talentHead);
  ACTION(BtnOpenSet);
  ACTION(BtnCloseSet);
  ACTION(ChangeTeamID);
  ACTION(BtnOpenChoiceCH);
  ACTION(BtnCloseChoiceCH);
  ACTION(EditModeISON);
  ACTION(LevelUp);
}

void UI_TeamEdit::created() {
  OnlyOne::created();
  // Everything below reads the player's state, so without it the screen switches itself off and
  // leads to the login instead.
  if (!RosterState::me) {  // nobody signed in
    setEnabled(false);
    world().loadScene("login");
    return;
  }
  // The flag is cleared as it is read, so the setup of a new account runs only once, even if the
  // lobby is built again.
  if (std::exchange(RunState::itsNewGame, false)) {
    log::info("这是新账号！");
    RunesState::me->NewGameRune0Set();
    PlayFabManager::me->SaveDataNowTimeToCloud();
  }
  for (const std::string& hero : RosterState::me->inBagChList) {
    // Keys that contain a "u" get no head here. A hero who already has a head isn't given a second
    // one.
    if (hero.find('u') == hero.npos && !chHeadDic.contains(hero)) PutIntoChoice(SetHeadDetail(hero, false));
  }
  for (int position = 0; position < kPositions; ++position) {
    const std::string hero =
        RosterState::me->dic_ChPoint_teamIDOrChKey[position][RosterState::me->_selectTeamID];
    // A position may be empty or name a hero the player doesn't own; then no head is made for it.
    if (RosterState::me->dic_ChKey_TankLine.contains(hero))
      PutOnPosition(SetHeadDetail(hero, false), position);
    // Runs for empty positions too, since their level and whether they are free, for sale or
    // locked must show as well.
    ResetChPoint(position);
  }
  BundleManager::me->BreakAB();
  RosterState::me->DeleteUselessData();
}

void UI_TeamEdit::started() {
  UIManager::uiManager->SetChildClosePannel(teamBgGrid);
  // While this is set, BtnCloseSet stops before it sends changes, takes back raised costs or
  // leaves the talent library's search. It is lowered again once the first setup is through.
  newLogin = true;
  ResetAniAndPannle();
  RunState::gamePause = false;
  rune_DropCom->onChange.add(*this, [this](int) { SelectRuneID(); });
  btn_addRune->onClick.add(*this, [this] { AddNewRune(); });
  AwakeDropRune();
  AwakeJobMettleIcon();
  ResetAllCostShow();
  gameClock().setTimeScale(1);
  newLogin = false;
  RefereshAverageLevelShow();
  AwkSetTeamIDPage();
  // Back to the level from which the player came here
  btn_close->onClick.add(*this, [] { LobbyManager::me->TeamEditExitAndGoLevel(); });
}

void UI_TeamEdit::AwkSetTeamIDPage() {
  // Names are read from the save file under the account's own key and replace those in memory.
  dic_teamID_Name =
      world().stores().saveFile.get<OrderedMap<int, std::string>>(SignInState::ownKey("dic_teamIDName"));
  for (std::size_t i = 0; i < teamIDPageBtns.size(); ++i) {
    // Teams count from 1 and buttons from 0: the button at index 2 belongs to team 3. A team
    // without a name of its own shows the standard one with its number.
    const int id = int(i) + 1;
    const std::string* const name = dic_teamID_Name.find(id);
    teamIDPageBtns[i]->object().getBelow<Label>()->text =
        name ? *name : KeyStrings::ReplaceF1(LG::St("L_duiwu"), std::to_string(id));
  }
  // The selected team must lie between 1 and the number of buttons; at() throws otherwise.
  const Ref<Button> page = teamIDPageBtns.at(std::size_t(RosterState::me->_selectTeamID - 1));
  page->object().getAbove<UI_Toggles>()->BtnSwitchChange(page);
}

void UI_TeamEdit::BtnSetTeamName(const std::string& name) {
  dic_teamID_Name[RosterState::me->_selectTeamID] = name;
  // Must come before the pages are named again, because AwkSetTeamIDPage reloads the names from
  // the file and would lose the new one.
  world().stores().saveFile.set(SignInState::ownKey("dic_teamIDName"), dic_teamID_Name);
  AwkSetTeamIDPage();
}

void UI_TeamEdit::BtnOpenSet() {
  if (UI_ChBag::me && UI_ChBag::me->iAmOpen) return;  // which has the heads
  UIManager& ui = *UIManager::uiManager;
  if (ui.bigBg_role) ui.bigBg_role->setActive(false);
  if (ui.bigBg_teamEidt) ui.bigBg_teamEidt->setActive(true);
  if (closeDisHide && !b_readyBattleMode) closeDisHide->HidePannel();
  iAmOpen = true;
  ui.SetChildOpenPannel(object());
  if (b_readyBattleMode) object().setLastSibling();
  // Order matters for the costs: each head first goes back to its own cost, then the totals are
  // worked out, and what the current level adds comes last.
  for (const auto& [hero, head] : chHeadDic) head->CostReback();  // leadership may have made them cheaper
  ResetAllCostShow();
  ChallModeDownCost();
  ShowSelectTalent();
  MarkWhoCanGrow();
}

void UI_TeamEdit::BtnCloseSet() {
  // The list of heroes and the edit mode are closed along with the screen, so that it doesn't come
  // back with either still open.
  if (b_ChChoiceIsOpen) BtnCloseChoiceCH();
  ResetAniAndPannle();
  if (b_editMode) CloseEditMode();
  UIManager& ui = *UIManager::uiManager;
  ui.SetChildClosePannel(object());
  if (ui.bigBg_teamEidt) ui.bigBg_teamEidt->setActive(false);
  if (closeDisHide && !b_readyBattleMode) closeDisHide->DisPlayPannel();
  // During setup there is nothing to send or take back.
  if (newLogin) return;
  SendChanges();
  // Undoes what BtnOpenSet applied for the current level; the changes have been sent by then.
  ChallModeReBackCost();
  CloseSelectTalent();
}

void UI_TeamEdit::ResetAniAndPannle() {
  iAmOpen = false;
  // The class panel may not exist yet. With its flag down it no longer redraws when items change.
  if (UI_Tansfer::me) UI_Tansfer::me->iAmOpen = false;
  unselect();
}

// Closes the hero's values and drops the highlighted head, but leaves selectChKey and
// _selectChPoint as they are. Code that runs later can still find the last hero there.
void UI_TeamEdit::unselect() {
  leftOpen = false;
  LobbyManager& lobby = *LobbyManager::me;
  lobby.selectHead = nullptr;
  if (lobby.selectLight) UIManager::uiManager->SetChildClosePannel(lobby.selectLight);
  UIManager::uiManager->SetChildClosePannel(left);
}

void UI_TeamEdit::SendChanges() {
  PlayFabManager::me->sendUnsaved();
}

void UI_TeamEdit::ShowSelectTalent() {
  // A negative line means that the talent library isn't looking for a hero, so no head is marked.
  if (frmTalentHomeTalentLine < 0) return;
  for (const auto& [hero, head] : chHeadDic) head->ShowSelectTalentIcon();
}

void UI_TeamEdit::CloseSelectTalent() {
  if (frmTalentHomeTalentLine < 0) return;
  for (const auto& [hero, head] : chHeadDic) head->CloseSelectTalentIcon();
  // Reset before the library returns, so the search is over by then and a second close does
  // nothing.
  frmTalentHomeTalentLine = -1;
  if (UI_TalentHome::me) UI_TalentHome::me->ReturnToMe();
}

}  // namespace game
