/*
 * Sorts the player's heroes into team and bag, and answers what a hero can become and how it
 * grows. dic_ChKey_TankLine says which heroes exist, and the two lists follow it. Since
 * DeleteUselessData drops whoever is in neither list, sortHeroes has to run first.
 */
#include "data/state/roster_state.h"

#include "data/state/made_keys.h"
#include "data/tables.h"
#include "engine/base/log.h"
#include "rules/general_rows.h"
#include "rules/growth.h"
#include "rules/key_lists.h"

namespace game {

void RosterState::GetJobList() {
  jobList = {Job::zhanDun, Job::zhanJian, Job::sheJu, Job::sheQiang,
             Job::teBing,  Job::teHuo,    Job::zhiBu, Job::zhiYi};
}

void RosterState::sortHeroes() {
  inTeamList.clear();
  for (const auto& [position, teams] : dic_ChPoint_teamIDOrChKey) {
    const std::string* hero = teams.find(_selectTeamID);
    // A hero at two positions is listed once and takes the level of the first.
    if (!hero || !dic_ChKey_TankLine.contains(*hero) || std::ranges::count(inTeamList, *hero)) continue;
    inTeamList.push_back(*hero);
    // Levels belong to positions, so a hero takes on that of its place.
    dic_ChKey_Level[*hero] = dic_ChPoint_Level[position];
  }
  // The bag is trimmed and not rebuilt, so heroes who stay keep their order and new ones join at
  // the end.
  std::erase_if(inBagChList, [this](const std::string& hero) {
    return !dic_ChKey_TankLine.contains(hero) || std::ranges::count(inTeamList, hero);
  });
  for (const auto& [hero, row] : dic_ChKey_TankLine) {
    // Heroes made for one battle aren't added to the bag.
    if (std::ranges::count(inTeamList, hero) || isMadeForBattle(hero)) continue;
    if (!std::ranges::count(inBagChList, hero)) inBagChList.push_back(hero);
    // Without a position there is no level to take on, so heroes outside the team go back to 1.
    dic_ChKey_Level[hero] = 1;
  }
}

void RosterState::DeleteUselessData() {
  // Keys are gathered first, so that the map isn't changed while the loop walks through it.
  std::vector<std::string> useless;
  for (const auto& [key, line] : dic_ChKey_TankLine) {
    if (!std::ranges::count(inTeamList, key) && !std::ranges::count(inBagChList, key)) useless.push_back(key);
  }
  for (const std::string& key : useless) dic_ChKey_TankLine.erase(key);
}

std::vector<std::string> RosterState::GetTansferList(const std::string& chKey,
                                                     const std::string& path) const {
  const auto found = std::ranges::find(kTransferPaths, path);
  if (found == kTransferPaths.end()) return {};
  const TankDataClass& hero = (*Tables::me->dataTankM)[KeyLists::StringToIntList(chKey).at(0)];
  // The place of the path in kTransferPaths is also the index of its cell, so both must keep the
  // same order.
  const std::string& cell = hero.transferTriggers[std::size_t(found - kTransferPaths.begin())];
  if (cell.empty() || cell == "0") return {};

  const std::vector<std::string> skills = KeyLists::StringToStringList(cell);
  // Three or more skills pass; fewer are logged and give the same empty list as a hero without
  // this path.
  if (skills.size() >= 3) return skills;
  log::error("该角色的dataTank表中转职数据填写错误，必须填写3个，目前少了或多了  chKey：" + chKey +
             "，转职ID：" + path);
  return {};
}

HeroGrowth RosterState::AWGetLevelUpAtt(const TankDataClass& hero, int level) const {
  return heroGrowth(hero, level, (*Tables::me->dataMyM)[kDefencePerLevel]._count);
}

}  // namespace game
