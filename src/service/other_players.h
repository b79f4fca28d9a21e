// The other players. Nobody else plays along: they are invented, and the same at every start.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "backend/calls/clash.h"
#include "data/account/account.h"
#include "engine/base/random.h"
#include "rules/rankings.h"

namespace game {

inline constexpr int kOtherPlayers = 1500;
inline constexpr char kOtherId[] = "other|";  ///< ids are this and the number
inline constexpr char kOwnId[] = "me";

/// What others know the player by. Tells nothing about how many players there are.
std::string publicID(std::int64_t player);

/// How far somebody has come.
struct TeamStrength {
  int heroes = 10;
  int level = 1;
  int quality = 0;  ///< of heroes, weapons and cores
  int weaponLevel = 1;
  int deviceSlots = 0;   ///< filled, of each weapon
  bool isGrown = false;  ///< has found weapons and cores, and changed classes
};

// Of players whose heroes have this level
int usualWeaponLevel(int level);
TeamStrength usualStrength(int level);

/// Known by their numbers, 0 to 1499, the strongest first. Each account meets its own.
class OtherPlayers {
 public:
  explicit OtherPlayers(std::int64_t player);

  std::string name(int number) const;  ///< see kOtherName
  int avatar(int number) const;
  TeamStrength strength(int number) const;
  /// The heroes are always the same ones.
  calls::PlayerTeam team(int number, const TeamStrength& strength) const;
  /// A hero alone, as one of them has it.
  calls::PlayerTeam hero(int number, int row) const;

  struct Result {
    int number, value;
  };
  /// What they have reached on a board after so many days (rules/rankings.h), the best first.
  std::vector<Result> results(const RankBoard& board, int own, int days) const;
  /// The player's place among them, from 0. Who reached the same was there first.
  int placeOf(const RankBoard& board, int own, int days) const;

 private:
  calls::PlayerTeam field(int number, const std::vector<int>& rows, const TeamStrength& strength,
                          Random& luck) const;
  std::uint64_t seed(int number, int purpose) const;

  std::uint64_t account_;
};

/// The first team of a player's account, as others see it.
calls::PlayerTeam teamOf(const Account& account);
/// The heroes that an account has put on these cells, "cell=hero". Those that it has no more are left out.
calls::PlayerTeam placedTeamOf(const Account& account, const std::vector<std::string>& places);

}  // namespace game
