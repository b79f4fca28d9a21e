/*
 * Shows the camps of the heroes who wear a rune page, and the selected camp's bond in detail.
 * UI_Rune_MettleHead::Show picks one wearer of its camp and works out the status from the team and
 * the owned heroes. A press hands the head to UI_Rune, and UI_Rune_MettleDes::Show copies its hero
 * and status, so the head must have been filled before. The status then decides what the button
 * does.
 */
#include "features/runes/ui_rune_mettle.h"

#include <algorithm>

#include "backend/client/questions.h"
#include "data/state/roster_state.h"
#include "data/tables.h"
#include "engine/content/description.h"
#include "features/roster/team_bonds.h"
#include "features/roster/ui_team_edit.h"
#include "features/runes/ui_rune.h"
#include "lobby/lobby_manager.h"
#include "rules/key_lists.h"
#include "ui/box_parts.h"
#include "ui/filled_list.h"
#include "ui/lg.h"
#include "ui/lookups.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

const Color kHolds = Color::hex(0xA5FFA0), kHoldsNot = Color::hex(0x8FA3BC);

bool isOf(int camp, const std::string& hero) {
  return TeamBonds::GetMettleID(KeyStrings::GetTankLine(hero)) == camp;
}

/// The steps of the bond of a hero's camp, as rows of its table.
std::vector<int> stepsOf(const std::string& hero) {
  return KeyLists::StringToIntList((*Tables::me->dataTankM)[KeyStrings::GetTankLine(hero)].inMettleLine);
}

/// How many heroes a step takes.
int neededBy(int step) {
  // The row lists one entry for each hero needed, so the length of the list is the number.
  return int(KeyStrings::GetSelectedJobId(*Tables::me->dataMettleGroupM, step).size());
}

}  // namespace

BEHAVIOUR(UI_Rune_MettleHead) {
  FIELD(icon);
  FIELD(tx_name);
  FIELD(tx_status);
  FIELD(lightImage);
  FIELD(_mettleID);
}

BEHAVIOUR(UI_Rune_MettleDes) {
  FIELD(mettleIcon);
  FIELD(tx_mettleName);
  FIELD(tx_members);
  FIELD(stepGrid);
  FIELD(tx_shapeDes);
  FIELD(tx_status);
  FIELD(btn_Awake);
  ACTION(GoToTeam);
}

void UI_Rune_MettleHead::started() {
  object().get<Button>()->onClick.add(*this, [this] { DownPointer(); });
}

void UI_Rune_MettleHead::Show(const std::vector<std::string>& wearers) {
  // Rather the hero from whom the player came here
  auto wearer = std::ranges::find(wearers, UI_TeamEdit::me->selectChKey);
  // The selected hero counts only if he wears the page and is of this camp; otherwise the first
  // wearer of the camp is taken.
  if (wearer == wearers.end() || !isOf(_mettleID, *wearer))
    wearer = std::ranges::find_if(wearers, [this](const std::string& hero) { return isOf(_mettleID, hero); });
  object().setActive(wearer != wearers.end());
  // Nobody of the camp wears the page: the head is hidden and keeps its old chkey and status.
  if (wearer == wearers.end()) return;
  chkey = *wearer;
  // The first step decides whether the bond is awake at all. A hero without steps makes at throw.
  const int first = stepsOf(chkey).at(0), needed = neededBy(first);
  icon->sprite = Lookups::GetCampSprite(_mettleID);
  tx_name->text = LG::St((*Tables::me->dataMettleGroupM)[first].name);
  const auto owned = std::ranges::count_if(RosterState::me->dic_ChKey_TankLine, [this](const auto& hero) {
    return TeamBonds::GetMettleID(hero.second) == _mettleID;
  });
  const bool isAwake = TeamBonds::membersInTeam(false, _mettleID) >= needed;
  // If the first step takes 2 heroes, 2 in the team give "awake", 1 in the team with 3 owned gives
  // "canAwake", and 1 owned gives "lock".
  SetStatus(isAwake ? "awake" : owned >= needed ? "canAwake" : "lock");
}

void UI_Rune_MettleHead::SetStatus(const std::string& newStatus) {
  status = newStatus;
  tx_status->object().setActive(status == "canAwake");
  lightImage->setActive(status == "awake");
}

void UI_Rune_MettleHead::DownPointer() {
  UI_Rune::me->SelectMettle(*this);
}

void UI_Rune_MettleDes::Show(const UI_Rune_MettleHead& head) {
  chkey = head.chkey;
  status = head.status;
  SetTextAndIcon(head._mettleID);
  SetBtnStatus();
}

void UI_Rune_MettleDes::SetTextAndIcon(int _mettleID) {
  const TankDataClass& hero = (*Tables::me->dataTankM)[KeyStrings::GetTankLine(chkey)];
  const JobDataClassObject& groups = *Tables::me->dataMettleGroupM;
  const std::vector<int> steps = stepsOf(chkey);
  const int members = TeamBonds::membersInTeam(false, _mettleID);
  mettleIcon->sprite = Lookups::GetCampSprite(_mettleID);
  tx_mettleName->text = LG::St(groups[steps.at(0)].name);
  tx_members->text = KeyStrings::ReplaceF1(LG::St("L_talent_inteam"), std::to_string(members));
  fillList(stepGrid, stepGrid->child(0), steps.size(), [&](const Object& line, std::size_t i) {
    const int needed = neededBy(steps[i]);
    // Only the highest step reached is coloured, which relies on steps being listed by rising
    // need. With steps of 2 and 4, 3 members colour the first and 4 members only the second; the
    // last step can't be passed.
    const bool isPassed = i + 1 < steps.size() && members >= neededBy(steps[i + 1]);
    const Ref<Label> tx_mettleDes = line.get<Label>();
    tx_mettleDes->text = "<b>" + KeyStrings::ReplaceF1(LG::St("L_hud_bonds_needs"), std::to_string(needed)) +
                         "</b>  " + LG::St(groups[steps[i]].description);
    tx_mettleDes->color = members >= needed && !isPassed ? kHolds : kHoldsNot;
  });
  tx_shapeDes->text = "<b>" + LG::St(hero.name) + "</b>  " + LG::St(hero.description);
}

void UI_Rune_MettleDes::SetBtnStatus() {
  tx_status->object().setActive(status == "lock");
  // Hides the button's parent, so whatever shares it goes too once the bond is awake.
  btn_Awake->object().parent()->setActive(status != "awake");
  showReady(btn_Awake, status == "canAwake");
}

void UI_Rune_MettleDes::GoToTeam() {
  // A press in the "lock" state is answered with the reason instead of leading to the team.
  if (status == "lock") return showRefusal("L_rune_campfew");
  // Panels are closed before the press, or this would also close what the press opens.
  UIManager::uiManager->SetAllPannelClose();
  LobbyManager::me->btn_TeamEdit->press();
}

}  // namespace game
