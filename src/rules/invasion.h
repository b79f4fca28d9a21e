// The invasion: monsters on their way to the base, and everybody who holds them up.
//
// A campaign lasts two weeks. It follows from its number, the strength that the player's team had at the
// player's first look at it, and the player's own hits: so it goes on while the game is closed. Others take
// most of the invaders' health, but most invaders get through unless the player hits them too. Until that
// first look the base can't fall.
#pragma once

#include <optional>
#include <vector>

#include "data/account/days.h"
#include "engine/scene/clock.h"

namespace game {

inline constexpr int kInvasionPoints = 56;     ///< places of the map, by which invaders are known
inline constexpr int kOwnHit = -1;             ///< in the place of another player's number
inline constexpr int kSlayerDiamonds = 20;     ///< for whoever slays a great invader
inline constexpr int kHuntTicketsAtOnce = 10;  ///< that are bought
inline constexpr int kInvaderLevels[] = {5, 10, 15, 20, 30, 40, 50, 60, 75, 90};  ///< by row of the levels

struct InvaderStrike {
  eng::DateTime time;
  int by = kOwnHit;  ///< number of another player
  int damage = 0;
};

struct Invader {
  int point = 0;
  int row = 0;  ///< of the invasion's levels
  int health = 0;
  int damage = 0;  ///< what the base loses when it arrives
  eng::DateTime arrival;
  std::vector<InvaderStrike> others;  ///< what other players have planned, the first one first

  int level() const { return kInvaderLevels[row]; }
};

struct Campaign {
  int baseHealth = 0;
  eng::DateTime watchedFrom;      ///< the player's first look
  std::vector<Invader> invaders;  ///< in the order of their arrival
};

/// Campaigns begin every other Monday at midnight UTC.
int campaignAt(eng::DateTime utc);
eng::DateTime campaignBegin(int number);
/// `strength`: the level of enemies that are as strong as the player's team.
Campaign makeCampaign(int number, int strength);

/// Whether a great invader has this point.
bool B_isBigMonster(int point);
/// What a victory over its companions takes from an invader with so much health when it came.
int hitOn(int point, int health);

/// An invader at some moment.
struct InvaderFate {
  int health = 0;
  int minutesLeft = 0;                 ///< until it arrives; 0: it has, unless it is dead
  std::vector<InvaderStrike> strikes;  ///< that were dealt

  bool isDead() const { return health < 1; }
  bool isOnItsWay() const { return !isDead() && minutesLeft > 0; }
};
struct CampaignState {
  eng::DateTime now;  ///< not after the end: the fall of the base, or that of the last invader
  int baseHealth = 0;
  std::vector<InvaderFate> invaders;  ///< in the order of the campaign's

  /// The base has fallen, or nobody is on the way any more.
  bool isOver() const;
};
CampaignState campaignState(const Campaign& campaign, const std::vector<InvaderHit>& own, eng::DateTime now);

/// The campaign of a player's record, now or at its end.
struct RunningCampaign {
  Campaign plan;
  CampaignState state;

  /// Of the invader at a point; 0 when there is none.
  int healthAt(int point) const;
};
RunningCampaign campaignOf(const Invasion& own, eng::DateTime now);
/// Points of the dead invaders that the player has hit, and whose spoils weren't taken.
std::vector<int> waitingSpoils(const Invasion& own, const RunningCampaign& running);
/// Whether there is anything for the player to take.
bool hasInvasionReward(const Invasion& own, eng::DateTime now);

/// Times on this day.
int huntTicketsBought(const Invasion& own, eng::DateTime now);
/// In diamonds, after so many purchases on the same day.
int huntTicketPrice(int bought);

}  // namespace game
