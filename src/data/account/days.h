// What days, weeks and seasons bring. Times are UTC.
#pragma once

#include <string>
#include <vector>

#include "game.h"

namespace game {

/// The line of gifts for signing in, one a day.
struct SignInDays {
  int line = 0;
  int claimed = 0;  ///< days of the line
  std::string day;  ///< of the last claim
  bool operator==(const SignInDays&) const = default;
};

/// The climb of four weeks.
struct Season {
  int number = 0;
  std::string day;          ///< for which the attempts count
  int attempts = 0;         ///< left
  bool isPrepared = false;  ///< an attempt was taken and waits for its battle
  // How the last one ended
  int place = -1;                    ///< -1: nothing waits for the player
  std::vector<std::string> devices;  ///< keys
  int diamonds = 0;
  bool operator==(const Season&) const = default;
};

struct Invasion {
  int campaign = 0;
  OrderedMap<int, int> hits;      ///< monster to what the player did to it
  std::vector<int> claimedBoxes;  ///< monsters
  int boughtTickets = 0;          ///< times
  bool isRewarded = false;
  bool operator==(const Invasion&) const = default;
};

}  // namespace game
