// The player's heroes, where they stand in the teams, and how far each has come.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "data/enums.h"
#include "data/state/players_part.h"
#include "game.h"

namespace game {

struct HeroGrowth;
struct TankDataClass;

/// A hero is known by its key (`chKey`): numbers joined by "|", the first of them the row of the hero table.
struct RosterState {
  inline static constexpr PlayersPart<RosterState> me{};

  OrderedMap<std::string, int> dic_ChKey_TankLine;                          ///< owned heroes and their rows
  std::vector<std::string> inTeamList;                                      ///< heroes of the selected team
  std::vector<std::string> inBagChList;                                     ///< all others
  OrderedMap<int, OrderedMap<int, std::string>> dic_ChPoint_teamIDOrChKey;  ///< position 0 to 9, team 1 to 6
  OrderedMap<int, int> dic_ChPoint_Level;
  OrderedMap<int, int> dic_ChPoint_Price;        ///< 0 once unlocked
  OrderedMap<std::string, int> dic_ChKey_Level;  ///< that of its position in the selected team, else 1
  int _selectTeamID = 1;
  int _teamLevel = 0;  ///< average of the selected team's positions
  OrderedMap<std::string, std::string> dic_ChKey_NickName;
  OrderedMap<std::string, std::string>
      dic_ChKey_tansfer;                              ///< class-transfer step: "At1".."At3", "Bt1".."Bt3"
  OrderedMap<std::string, int> dic_chKey_LockStatus;  ///< 1: locked by the player
  OrderedMap<std::string, std::string> dic_chKey_WeaKey;
  OrderedMap<std::string, int> dic_Ch_RuneID;  ///< hero to rune page

  int _userSkill_ID1 = 0, _userSkill_ID2 = 0;  ///< commander skills in the two slots of the battle
  int _lordHeadID = 0;
  std::vector<int> list_haveLordHeadIDs;
  std::vector<Job> jobList;                ///< class order of the roster filters
  OrderedMap<int, int> list_DownPopRoles;  ///< hero row to what it costs more to deploy in the coming battle

  /// Works out who is in the selected team and who in the bag, and their levels, from the layout. Heroes in
  /// the bag keep their order; new ones come last.
  void sortHeroes();

  void GetJobList();
  /// Drops heroes that are neither in the selected team nor in the bag.
  void DeleteUselessData();
  /// The three values of a class-transfer path, "At1" to "Bt3"; empty when the hero has no such path.
  std::vector<std::string> GetTansferList(const std::string& chKey, const std::string& path) const;
  /// What a hero has gained at a level.
  HeroGrowth AWGetLevelUpAtt(const TankDataClass& hero, int level) const;
};

}  // namespace game
