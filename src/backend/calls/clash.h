// The clash: whom the player can fight, and how often.
#pragma once

#include <string>
#include <vector>

#include "backend/calls/cloud_list.h"
#include "data/account/belongings.h"
#include "data/account/rewards.h"
#include "game.h"

namespace game::calls {

/// Clashes bought today, by what they were paid with.
struct BoughtClashes {
  int useDiamondCount = 0, useGoldCount = 0;
};

struct ClashOpponent {
  std::string userName;
  std::vector<int> heroes;  ///< rows, the strongest first
  int teamLine = 0;         ///< in the table of teams that stand in when this one doesn't arrive
  int difficulty = 0;
};
struct ClashRound {
  OrderedMap<std::string, ClashOpponent> playerTeamDate;  ///< by their ids; the harder one last
  BoughtClashes bought;
  Rewards rankItemArr;  ///< for the place on last week's leaderboard, once
  int lastPlace = -1;   ///< from 0
};
/// The same opponents until a clash was fought.
struct GetEnemyUserData {
  using Answer = ClashRound;
  std::string rc_rankName;
};

struct FieldedHero {
  std::string weaponKey;
  int level = 1;
  std::string tansferID;            ///< of its class change; empty for none
  std::vector<std::string> talent;  ///< "row|quality|level"
};
/// What the captain brings into battles.
struct LordData {
  std::vector<int> genius;  ///< learnt in the tree of leadership, rows
};
/// Heroes, weapons and devices by their keys.
struct PlayerTeam {
  OrderedMap<std::string, FieldedHero> teamData;
  OrderedMap<std::string, OwnedWeapon> weaData;
  OrderedMap<std::string, OwnedDevice> devData;
  LordData lordData;
  std::vector<std::string> chongtu_place;  ///< "cell=hero"
  int lordHead = 0;                        ///< the captain's avatar
};
struct GetPlayerTeamData {
  using Answer = PlayerTeam;
  std::string rc_playerid;
  std::string rc_getType;  ///< "rank" to look at it, "chongtu" to fight it
};

/// The line-up of the clash that just begins, for other players to meet.
struct SaveSpecialModeTeam {
  using Answer = void;
  CloudList rc_teamArray;  ///< "cell=hero"
  std::string rc_type;     ///< "chongtu"
};

struct BuyChongTuCount {
  using Answer = BoughtClashes;
  std::string rc_buy = "buy";
  std::string rc_useDimaond;  ///< "true"; "false" for gold
};

}  // namespace game::calls
