/*
 * Fills one panel about bonds for two scenes, the lobby and the battle. Opening it greys the icons
 * and picks the one whose rows contain the wanted row; a press on another icon leads to the same
 * SetDesAndLight. An icon's inLine gives the rows of its steps, and from these come the texts, the
 * needed numbers and, through awakeInt(), the step to highlight. The presence of a GameManager
 * decides whether members are counted on the field or in the team.
 */
#include "battle/hud/ui_job_met_des.h"

#include <algorithm>

#include "battle/field/game_manager.h"
#include "battle/field/standstill.h"
#include "data/tables.h"
#include "features/roster/team_bonds.h"
#include "lobby/lobby_manager.h"
#include "ui/audio_control.h"
#include "ui/lg.h"
#include "ui/sounds.h"
#include "ui/ui_description.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(UI_JobMetDesIcon) {
  FIELD(iAmJob);
  FIELD(inLine);
}

BEHAVIOUR(UI_JobMetDes) {
  FIELD(icons);
  FIELD(selecLight);
  FIELD(icon);
  FIELD(tx_name);
  FIELD(tx_members);
  FIELD(count);
  FIELD(tx_lv1);
  FIELD(tx_lv2);
  FIELD(lv1Des);
  FIELD(lv2Des);
  ACTION(BtnSelectFirst);
  ACTION(BtnClose);
}

namespace {

const Color colorGray = Color::hex(0x859AAA), colorWhite = Color::hex(0x60FDCF);  ///< of a step that holds

const JobDataClassObject& groupsOf(const UI_JobMetDesIcon& icon) {
  const Tables& save = *Tables::me;
  return icon.iAmJob ? *save.dataJobGroupM : *save.dataMettleGroupM;
}

/// On the field, or else in the team.
int membersOf(const UI_JobMetDesIcon& icon, int member) {
  if (const Ref<GameManager>& battle = GameManager::gameManager) {
    return int(std::ranges::count(icon.iAmJob ? battle->idJobList : battle->idMettleList, member));
  }
  return TeamBonds::membersInTeam(icon.iAmJob, member);
}

}  // namespace

std::vector<int> UI_JobMetDesIcon::inLineList() const {
  return KeyLists::StringToIntList(inLine);
}

// Without a battle it counts the steps whose need is met: for steps of 2 and 4 heroes, 3 members
// give 1. This equals the highest step reached as long as the needs rise along the list. In a
// battle the running index of the group decides: none gives 0, that of the first row 1, another
// one 2.
int UI_JobMetDesIcon::awakeInt() const {
  const Ref<GameManager>& battle = GameManager::gameManager;
  const JobDataClassObject& groups = groupsOf(*this);
  const std::vector<int> steps = inLineList();
  if (!battle) {
    const int members = membersOf(*this, groups[steps.at(0)].jobs[0]);
    return int(std::ranges::count_if(
        steps, [&](int step) { return members >= int(KeyStrings::GetSelectedJobId(groups, step).size()); }));
  }
  // The type of a row is read as two numbers: the group, by which the battle's map is searched,
  // and the index of the step within it.
  const std::vector<int> first = KeyLists::StringToIntList(groups[steps.at(0)].type);
  const int* const running = (iAmJob ? battle->idJobIndexDic : battle->idMettleIndexDic).find(first.at(0));
  if (!running) return 0;
  return *running == first.at(1) ? 1 : 2;
}

void UI_JobMetDesIcon::pointerDown(const Pointer&) {
  object().getAbove<UI_JobMetDes>()->SetDesAndLight(*this);
}

void UI_JobMetDes::ExplainBy(UI_Description& icon, bool iAmJob, int selectLine) {
  // Captures the kind and the row by value, and looks the panel up only when the icon is used.
  icon.opensInstead = [=] {
    UIManager::uiManager->jobMettleDesPannel->get<UI_JobMetDes>()->SetPannelIcons(iAmJob, selectLine);
  };
}

void UI_JobMetDes::SetPannelIcons(bool iAmJob, int selectLine) {
  if (LobbyManager::me) {
    UIManager::uiManager->SetOpenPannel_LastSibling(object());
  } else {
    Standstill::clock.hold(object());
    UIManager::uiManager->SetChildOpenPannel(object());
  }
  for (const Ref<UI_JobMetDesIcon>& bond : icons) {
    // Grey only in a battle, for bonds without a step that holds; in the lobby all keep their
    // colours.
    Lookups::SetImageGrayBlue(*bond->object().get<Image>(),
                              GameManager::gameManager && bond->awakeInt() == 0);
    const std::vector<int> rows = bond->inLineList();
    // Any step's row finds its bond, not just the first. If no list has the row, the former choice
    // stays.
    if (bond->iAmJob == iAmJob && std::ranges::find(rows, selectLine) != rows.end()) SetDesAndLight(*bond);
  }
}

void UI_JobMetDes::SetDesAndLight(const UI_JobMetDesIcon& chosen) {
  selecLight->setParent(chosen.object(), Keep::Local);
  selecLight->setAnchoredPosition({0, 0});
  AudioControl::me->GoGUIAudioFormChild(sounds::kHint);

  const JobDataClassObject& groups = groupsOf(chosen);
  const std::vector<int> rows = chosen.inLineList();
  // The list must not be empty, or at() throws. A bond with a single step has first equal to last,
  // which leaves the texts of the second step blank below.
  const int first = rows.at(0), last = rows.back(), holds = chosen.awakeInt();
  icon->sprite = chosen.object().get<Image>()->sprite;
  icon->shape = chosen.object().get<Image>()->shape;
  tx_name->text = LG::St(groups[first].name);
  const auto needed = [&](int row) {
    return std::to_string(KeyStrings::GetSelectedJobId(groups, row).size());
  };
  const auto heroes = [&](int row) {
    return KeyStrings::ReplaceF1(LG::St("L_hud_bonds_needs"), needed(row));
  };
  tx_lv1->text = heroes(first);
  tx_lv2->text = last == first ? "" : heroes(last);
  lv1Des->text = LG::St(groups[first].description);
  // Only the step that holds now is lit: at step 2 the first one is grey again.
  lv1Des->color = holds == 1 ? colorWhite : colorGray;
  lv2Des->text = last == first ? "" : LG::St(groups[last].description);
  lv2Des->color = holds == 2 ? colorWhite : colorGray;
  tx_members->text = LG::St(GameManager::gameManager ? "L_hud_bonds_members" : "L_bonds_inteam");
  // Measured against the last step, whatever holds: 3 members of a bond with steps 2 and 4 read
  // "3/4".
  count->text = std::to_string(membersOf(chosen, groups[first].jobs[0])) + "/" + needed(last);
}

void UI_JobMetDes::BtnClose() {
  // The same test as in SetPannelIcons, so that the panel is closed in the way it was opened.
  if (LobbyManager::me) {
    UIManager::uiManager->SetClosePannel(object());
  } else {
    UIManager::uiManager->SetChildClosePannel(object());
  }
}

}  // namespace game
