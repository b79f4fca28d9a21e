// The battles of a player's evenings. They are really fought, several at once in processes of their own.
#pragma once

#include <array>
#include <map>
#include <utility>
#include <vector>

#include "../balance/battle.h"
#include "app/script/script_player.h"
#include "options.h"
#include "player.h"

namespace game::weeks {

inline constexpr int kStoryLevels = 40;

/// Shares of the enemies' health that are beaten, each with other luck; 0 when nobody sought them.
using Limits = std::array<float, 3>;

/// Shared by the processes, so it holds no pointers.
struct Fight {
  LevelMode mode = LevelMode::Normal;
  int number = 0;  ///< of the level, as its mode counts them
  int point = -1;  ///< where an invader stands
  balance::Battle battle{};
  int rounds = 0;        ///< of the loop, all that were ever survived
  bool isKnown = false;  ///< it ends as the last one of its mode did
  bool seeksLimits = false;
  Limits limits{};
};

class Evenings {
 public:
  /// `hands` wait in the lobby.
  Evenings(Player& player, ScriptPlayer& hands, Manner manner, const Options& options);

  void play(int day);

  /// How a level of the story ended when it was tried for the first time.
  struct FirstTry {
    int day = 0;  ///< 0 when it never was
    bool isLost = false;
    Limits limits{};
  };
  using FirstTries = std::array<std::array<FirstTry, kStoryLevels>, 3>;  ///< by difficulty from 0, and level
  const FirstTries& firstTries() const { return firstTries_; }

  struct Tries {
    int fought = 0, lost = 0;
  };
  using DeepTries = std::array<Tries, 10>;  ///< by tens of floors; the last has all deeper ones
  const DeepTries& deepTries() const { return deepTries_; }
  /// Battles that broke off, by a fault of the game or of this tool. They count as lost.
  int broken() const { return broken_; }

 private:
  /// The lobby tells which battle opens it.
  bool isOpen(const std::string& mode) const;
  /// What the player wants to fight, the best first.
  std::vector<Fight> wanted(int day);
  void wantInvader(std::vector<Fight>& fights) const;
  /// Fights them all with what the player has now.
  void fightAll(std::vector<Fight>& fights);
  /// Enters the battle at the service and tells how it ended. False when it wasn't let in.
  bool tell(const Fight& fight);
  void tellVictory(const Fight& fight, int battle);
  /// Spends the rest of the tickets, and of the evening, on what is won for certain.
  void repeatWonLevels(double seconds);

  Player& player_;
  ScriptPlayer& hands_;
  const Manner manner_;
  const Options& options_;
  std::map<std::string, int> opens_;  ///< modes, by their terms, to the level of the story that opens them

  using Track = std::pair<LevelMode, int>;  ///< the mode, and the difficulty
  std::map<Track, Tries> today_;
  std::map<LevelMode, Fight> last_;
  std::map<std::pair<int, int>, int> defeats_;  ///< by difficulty and level of the story
  FirstTries firstTries_{};
  DeepTries deepTries_{};
  int broken_ = 0;
  int strongestInvader_ = 9;  ///< row of those that the player dares to hunt
};

}  // namespace game::weeks
