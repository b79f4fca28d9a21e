/*
 * Turns a floor and a seed into the text that names one battle of the season, and leaves its
 * rules, gains and strengths in LevelsState and RosterState. A single generator serves all the
 * draws, so their order and number decide what a seed brings. The team has to be in RosterState
 * before, because helpsTeam() judges the strengths by it.
 */
#include "deep.h"

#include <algorithm>

#include "data/state/levels_state.h"
#include "data/state/roster_state.h"
#include "data/tables.h"
#include "rules/group_target.h"
#include "rules/season.h"
#include "service/tables.h"
#include "ui/key_strings.h"

namespace game::weeks {

namespace {

bool helpsTeam(int strength) {
  const GroTarget target = (*Tables::me->dataSeasonAtt_Role)[strength].groTarget;
  return std::ranges::any_of(RosterState::me->inTeamList, [target](const std::string& key) {
    const TankDataClass& hero = (*Tables::me->dataTankM)[KeyStrings::GetTankLine(key)];
    return GroTargetFactor(target, hero.camp, hero.job);
  });
}

}  // namespace

std::string prepareTry(int floor, int seed) {
  constexpr std::size_t kChosen = 2;
  eng::Random luck;
  luck.setSeed(std::uint64_t(seed));
  LevelsState& levels = *LevelsState::me;
  const auto rules =
      seasonRules(*serviceTable<GroupSkillDataClass>("DataSeasonTitle"), levels.hasSeasonData.number);
  RosterState::me->list_DownPopRoles = costsByRules(rules);
  const int monsters = GetEnemyLine(floor, -1, luck);
  levels.seasonEnemyAttIDs = drawMonsterGains(floor, *Tables::me->dataSeasonAtt_Enemy, luck);
  addGainsByRules(rules, levels.seasonEnemyAttIDs);
  levels._seasonRoleAttID = drawStrengths(*Tables::me->dataSeasonAtt_Role, helpsTeam, luck);
  // At most two are kept; min() stops resize() from filling a shorter list up with empty entries.
  levels._seasonRoleAttID.resize(std::min(kChosen, levels._seasonRoleAttID.size()));
  const auto maps = serviceTable<AutoIncomeDataClass>("DataSeasonAtt_Map(Cloud)");
  return "Season " + std::to_string(floor) + " " + (*Tables::me->dataLevelSeasonM)[monsters].waveData +
         " LvID" + (*maps)[luck.whole(0, maps->Count())].item;
}

}  // namespace game::weeks
