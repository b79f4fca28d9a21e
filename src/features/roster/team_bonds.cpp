/*
 * Works out which classes and camps enough heroes of the team share and shows an icon with the
 * head count for each. AwakeJobMettleIcon tallies inTeamList into one map for classes and one for
 * camps, and showIn turns a map into icons, leaving out bonds below their threshold. The tally is
 * keyed by the ids from GetJobID and GetMettleID, and membersInTeam counts by the same ids.
 */
#include "features/roster/team_bonds.h"

#include <algorithm>

#include "battle/hud/ui_job_met_des.h"
#include "data/state/roster_state.h"
#include "data/tables.h"
#include "engine/base/log.h"
#include "rules/key_lists.h"
#include "ui/key_strings.h"
#include "ui/lookups.h"
#include "ui/ui_description.h"

namespace game {

namespace {

struct Bond {
  int heroes = 0;
  int group = 0;  ///< row of the group table
};

/// Shows those bonds that have enough heroes.
void showIn(const Ref<Object>& grid, const Ref<Object>& icon, const OrderedMap<int, Bond>& bonds,
            const std::string& type) {
  const bool ofClasses = type == "job";
  const JobDataClassObject& groups = ofClasses ? *Tables::me->dataJobGroupM : *Tables::me->dataMettleGroupM;
  for (int i = 0; i < grid->childCount(); ++i) grid->child(i)->destroy();
  for (const auto& [id, bond] : bonds) {
    // The length of the group's list is the threshold: with three entries, two heroes show nothing
    // and three show the icon.
    if (bond.heroes < int(KeyStrings::GetSelectedJobId(groups, bond.group).size())) continue;
    const Ref<Object> shown = world().copy(icon, grid);
    shown->getBelow<Image>()->sprite = ofClasses ? Lookups::GetJobSprite(id) : Lookups::GetCampSprite(id);
    shown->getBelow<Label>()->text = std::to_string(bond.heroes);
    UI_JobMetDes::ExplainBy(*shown->get<UI_Description>(), ofClasses, bond.group);
  }
}

}  // namespace

void TeamBonds::AwakeJobMettleIcon() {
  OrderedMap<int, Bond> classes, camps;
  // The first entry of the row's list names the group. The call at(0) throws when the list comes
  // out empty, so a hero's row needs at least one group.
  const auto count = [](Bond& bond, const std::string& groups) {
    ++bond.heroes;
    bond.group = KeyLists::StringToIntList(groups).at(0);
  };
  for (const std::string& hero : RosterState::me->inTeamList) {
    const int line = KeyStrings::GetTankLine(hero);
    const TankDataClass& row = (*Tables::me->dataTankM)[line];
    count(classes[GetJobID(hero)], row.inJobLine);
    count(camps[GetMettleID(line)], row.inMettleLine);
  }
  showIn(jobIconGrid, activationLobby, classes, "job");
  showIn(mettleIconGrid, activationLobby, camps, "mettle");
}

int TeamBonds::GetJobID(const std::string& chKey) {
  if (const int* const line = RosterState::me->dic_ChKey_TankLine.find(chKey)) {
    return (*Tables::me->dataTankM)[*line]._idJob;
  }
  log::error(chKey + "不存在 , 可能残留在position上");
  return 0;
}

int TeamBonds::GetMettleID(int tankLine) {
  return (*Tables::me->dataTankM)[tankLine].camp == Camp::A ? 1 : 2;
}

int TeamBonds::membersInTeam(bool ofClass, int id) {
  // GetJobID gives 0 for a hero who isn't owned, so such a hero doesn't count toward a class with
  // another id.
  return int(std::ranges::count_if(RosterState::me->inTeamList, [=](const std::string& hero) {
    return (ofClass ? GetJobID(hero) : GetMettleID(KeyStrings::GetTankLine(hero))) == id;
  }));
}

}  // namespace game
