// How heroes come to positions of the team and leave them.
#include <algorithm>

#include "backend/play_fab_manager.h"
#include "data/state/levels_state.h"
#include "data/state/roster_state.h"
#include "engine/base/finally.h"
#include "engine/base/log.h"
#include "engine/io/stores.h"
#include "features/roster/ui_ch_head_point.h"
#include "features/roster/ui_team_edit.h"
#include "lobby/lobby_manager.h"
#include "rules/positions.h"
#include "ui/audio_control.h"
#include "ui/lg.h"
#include "ui/sounds.h"
#include "ui/ui_effect_manager.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

constexpr int kTakenOffEffect = 20;

}  // namespace

// On refusal this also shows the toast, so call it just for something the player wants to do.
// takeOff doesn't ask by itself, which lets ChangeTeamID clear the places without this rule.
bool UI_TeamEdit::mayRemove() {
  if (LevelsState::me->dic_levelOpen.contains(kClearedToRemove)) return true;
  UIManager::uiManager->CallPrompt(KeyStrings::ReplaceF1(LG::St("L_team_tongguanf1"), "2-2"), kPlainToast);
  return false;
}

// Moves the head and sets its status and position, but leaves the roster lists and the layout
// alone. So the hero bag can use it to put back heads whose heroes are still on the team.
void UI_TeamEdit::PutOnPosition(const Ref<UI_ChHead>& head, int position) {
  head->object().setParent(teamPoints.at(std::size_t(position)), Keep::Local);
  head->object().setAnchoredPosition({0, 0});
  head->object().setActive(true);  // the list may have shown another class
  head->ShowFoot(true);
  head->status = HeadPlace::inTeam;
  head->_pointID = position;
  if (toggle_edit->isOn()) head->ShowDownBtn();
}

void UI_TeamEdit::PutIntoChoice(const Ref<UI_ChHead>& head) {
  head->object().setParent(choiceGrid, Keep::Local);
  head->status = HeadPlace::inBag;
  head->_pointID = -1;
  head->tx_level->text.clear();
  head->MarkInTeam(false);
  head->HideDownBtn();
}

// Fills the place in _selectChPoint, which the caller sets first. The head is the selected one
// afterwards, so a caller that doesn't want the next choice to replace it has to call unselect.
void UI_TeamEdit::UpHead(const Ref<UI_ChHead>& head) {
  if (!head) return;
  const std::string& hero = head->chkey;
  PutOnPosition(head, _selectChPoint);
  std::erase(RosterState::me->inBagChList, hero);
  const auto standsBefore = [&](const std::string& other) {
    return chHeadDic.at(other)->_pointID < _selectChPoint;
  };
  // Keeps inTeamList in the order of positions: with heroes on 0, 3 and 7, one for position 4 goes
  // in before the one on 7.
  RosterState::me->inTeamList.insert(std::ranges::find_if_not(RosterState::me->inTeamList, standsBefore),
                                     hero);
  // The hero takes over the level of the position; takeOff sets it back to 1.
  head->_level = RosterState::me->dic_ChKey_Level[hero] = RosterState::me->dic_ChPoint_Level[_selectChPoint];
  enterInLayout(hero);
  head->SetSelectLight(false);
  SetLeftDetail(hero, false);
  AudioControl::me->GoGUIAudioFormChild(sounds::kHeroJoins);
  ResetAllCostShow();
}

void UI_TeamEdit::DownHead() {
  if (mayRemove()) takeOff();
}

void UI_TeamEdit::takeOff() {
  // Clears the selection while reading it, so a second call without a new selection just logs.
  const Ref<Object> selected = std::exchange(LobbyManager::me->selectHead, nullptr);
  if (!selected) return log::error("选中的头像为null");
  const Ref<UI_ChHead> head = selected->get<UI_ChHead>();
  const std::string& hero = head->chkey;
  PutIntoChoice(head);
  std::erase(RosterState::me->inTeamList, hero);
  RosterState::me->inBagChList.push_back(hero);
  head->_level = RosterState::me->dic_ChKey_Level[hero] = 1;
  enterInLayout("");
  UIManager::uiManager->SetChildClosePannel(left);
  ResetAllCostShow();
  const Vec3 place = teamPoints.at(std::size_t(_selectChPoint))->position();
  UIEffectManager::me->CallUIEffectFrmChild(kTakenOffEffect, place, 2);
  AudioControl::me->GoGUIAudioFormChild(sounds::kHeroLeaves);
}

/// While another team is shown, its layout stands already.
void UI_TeamEdit::enterInLayout(const std::string& chKey) {
  // ChangeTeamID has already set _selectTeamID to the new team when it empties the places. Without
  // this return, takeOff would write an empty key over the new team's layout before it is read.
  if (b_changeTeamDoing) return;
  RosterState::me->dic_ChPoint_teamIDOrChKey[_selectChPoint][RosterState::me->_selectTeamID] = chKey;
  PlayFabManager::me->teamIsEditChge = true;
  ResetChPoint(_selectChPoint);
  AwakeJobMettleIcon();
}

void UI_TeamEdit::ReplaceHead(const Ref<UI_ChHead>& head) {
  // Both conditions are checked before anything moves. takeOff leaves _selectChPoint as it was, so
  // the new hero gets the same place.
  if (!LobbyManager::me->selectHead || !mayRemove()) return;
  takeOff();
  UpHead(head);
}

void UI_TeamEdit::EditModeISON() {
  AudioControl::me->GoGUIAudioFormChild(toggle_edit->isOn() ? sounds::kEditing : sounds::kHint);
  if (toggle_edit->isOn())
    OpenEditMode();
  else
    CloseEditMode();
}

void UI_TeamEdit::OpenEditMode() {
  b_editMode = true;
  for (const Ref<UI_ChHead>& head : team->allBelow<UI_ChHead>()) {
    head->CloseSelectTalentIcon();
    head->ShowDownBtn();
  }
}

void UI_TeamEdit::CloseEditMode() {
  b_editMode = false;
  // PutOnPosition looks at this toggle, so heads placed from now on come without the button.
  toggle_edit->setSilently(false);
  for (const Ref<UI_ChHead>& head : team->allBelow<UI_ChHead>()) head->HideDownBtn();
}

void UI_TeamEdit::ChangeTeamID(int teamID) {
  if (teamID == RosterState::me->_selectTeamID) return;
  {
    b_changeTeamDoing = true;
    const Finally done(*this, [this] { b_changeTeamDoing = false; });
    RosterState::me->_selectTeamID = teamID;
    for (const Ref<UI_ChHead>& head : team->allBelow<UI_ChHead>()) {
      // takeOff works on selectHead and _selectChPoint, so both must point to this head before the
      // call.
      LobbyManager::me->selectHead = head->object();
      _selectChPoint = head->_pointID;
      takeOff();
    }
    for (int position = 0; position < kPositions; ++position) {
      const std::string hero = RosterState::me->dic_ChPoint_teamIDOrChKey[position][teamID];
      _selectChPoint = position;
      if (const Ref<UI_ChHead>* const head = chHeadDic.find(hero))
        UpHead(*head);
      else if (!hero.empty())
        log::error("!chHeadDic.ContainsKey(chKey)");
      // enterInLayout returns early during the change, so each place is refreshed here, filled or
      // not. The bonds follow once, after the loop.
      ResetChPoint(position);
    }
  }
  AwakeJobMettleIcon();
  unselect();
  world().stores().saveFile.set(SignInState::ownKey("selectTeamID"), teamID);
  AwkSetTeamIDPage();
}

}  // namespace game
