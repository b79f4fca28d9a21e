// The invasion. Invaders are known by the points of the map where they stand.
#pragma once

#include <string>
#include <vector>

#include "data/account/rewards.h"
#include "game.h"

namespace game::calls {

// The document that tells how the invasion stands. A service of its own can publish it too, at this path.
inline constexpr char kInvasionPath[] = "/release/JJ-GetData-166";

struct InvadedHome {
  int _remainHp = 0, _allHp = 0;
  std::string nextStartDate;  ///< of the next invasion, UTC
};
struct InvaderHunter {
  int allDamage = 0;
  std::string username;
};
struct InvaderRecord {
  int _point = 0;
  int _remainHp = 0, _allHp = 0;  ///< below 1: it is dead
  int _level = 1;
  int _headID = 0;         ///< row of the enemy that it looks like
  int _dataLine = 0;       ///< row of the invasion's levels
  int _remainMinutes = 0;  ///< until it arrives; below 1: it has
  int _damage = 0;         ///< what the base loses then
  std::string rank;        ///< JSON: player's id to InvaderHunter; empty or "0" for none
  std::string deadbox;     ///< JSON: what everybody gets who has hit it, item row to count; the same
};
struct InvasionNews {
  int _typeID = 0;  ///< 0 a hit, 1 a death, 2 that of a great one, 3 and 4 the same who got through; -1: none
  std::string username;
  int _pointID = 0;
  int _hit = 0;
  std::string date;  ///< UTC
};
struct InvasionDocument {
  std::vector<InvadedHome> home;  ///< one
  std::vector<InvaderRecord> mowu;
  std::vector<InvasionNews> rizhi;
};
struct GetJinJiData {
  using Answer = InvasionDocument;
};

/// Ten tickets for diamonds.
struct BuyJinJiCount {
  using Answer = Rewards;
  std::string rc_buy = "buy";
};
/// Once, when the invasion is over.
struct InvasionEnd {
  int rank1_position = -1, rank2_position = -1, rank3_position = -1;  ///< counted from 0; -1: none
  Rewards given;
};
struct GetJinJiEndReward {
  using Answer = InvasionEnd;
  std::string rc_get = "get";
};
/// The boxes of all dead invaders that the player has hit.
struct JinJiGetMonsterDeadBoxReward {
  using Answer = Rewards;
  std::string rc_get = "get";
};

}  // namespace game::calls
