// The clash: whom the player can fight, and how often.
#pragma once

#include <string>
#include <vector>

#include "game.h"

namespace game::calls {

/// Clashes bought today, by what they were paid with.
struct BoughtClashes {
  int useDiamondCount = 0, useGoldCount = 0;
};

struct ClashOpponent {
  int teamLine = 0;  ///< its row in the table of teams
  int difficulty = 0;
};
struct ClashRound {
  OrderedMap<std::string, ClashOpponent> playerTeamDate;  ///< by their ids; the harder one last
  BoughtClashes bought;
};
/// The same opponents until a clash was fought.
struct GetEnemyUserData {
  using Answer = ClashRound;
  std::string rc_rankName;
};

struct FieldedHero {
  std::string weaponKey;
  int level = 1;
};
/// As TYMode_DataManager takes it.
struct PlayerTeam {
  OrderedMap<std::string, FieldedHero> teamData;
  OrderedMap<std::string, OrderedMap<std::string, std::string>> weaData;  ///< attributes and device slots
  std::vector<std::string> chongtu_place;                                 ///< "cell=hero"
};
struct GetPlayerTeamData {
  using Answer = PlayerTeam;
  std::string rc_playfabID;
};

struct BuyChongTuCount {
  using Answer = BoughtClashes;
  std::string rc_buy = "buy";
  std::string rc_useDimaond;  ///< "true"; "false" for gold
};

}  // namespace game::calls
