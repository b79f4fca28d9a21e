// A battle to fight, and what came of it.
#pragma once

#include <array>
#include <vector>

#include "app/battle_player.h"

namespace game::balance {

struct Player {
  char letter;  ///< on the command line
  Manner manner;
  const char* name;
};
constexpr Player kPlayers[] = {
    {'l', Manner::Lazy, "lazy"}, {'s', Manner::Steady, "steady"}, {'c', Manner::Clever, "clever"}};

struct Deeds {
  int row = -1, damage = 0, healing = 0, kills = 0;
};

/// Shared by the processes, so it holds no pointers.
struct Battle {
  int difficulty = 1, level = 0, seed = 1, hero = -1;  ///< of those that are tried
  Manner manner = Manner::Lazy;
  float pace = 2;       ///< game seconds in a second of the player's
  float enemies = 1;    ///< their health, as a share of the usual
  float strongest = 0;  ///< of those that were beaten

  bool isOver = false;
  float health = 0, wholeHealth = 1, seconds = 0;
  int stars = 0, gold = 0;
  int wave = 0, firstLoss = 0;  ///< of the loop: reached, and in which the first one got through
  std::array<Deeds, 12> heroes;
  std::array<char, 120> trouble{};
};

/// What came of several battles on average.
struct Outcome {
  float health = 0;  ///< of the base, of 10
  float stars = 0, seconds = 0, gold = 0;
  float wave = 0, firstLoss = 0;  ///< of the endless loop
  bool isLost = false;            ///< more often than not
};
Outcome outcomeOf(const std::vector<const Battle*>& battles);

}  // namespace game::balance
