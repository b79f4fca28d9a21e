// What days, weeks and seasons bring. Times are UTC.
#pragma once

#include <string>
#include <vector>

#include "game.h"

namespace game {

/// The line of gifts for signing in, one a day.
struct SignInDays {
  int line = 0;         ///< row
  int claimed = 0;      ///< days of the line
  bool canGet = false;  ///< that of today is still to be taken
  bool operator==(const SignInDays&) const = default;
};

/// In the player's mailbox.
struct Letter {
  int row = 0;       ///< of the letters
  std::string date;  ///< when it came
  int status = 1;    ///< 1: new, 0: read, or what was enclosed is taken, -1: removed
  bool operator==(const Letter&) const = default;
};

/// How a season ended, until the player takes what it gives.
struct SeasonEnd {
  int floors = 0;      ///< won; 0: nothing waits for the player
  int place = -1;      ///< from 0; -1: beyond those that are counted
  int diamonds = 0;    ///< for the place
  int newDevices = 0;  ///< legendary ones, for the floors
  int ownDevices = 0;  ///< legendary ones that the player had then
  bool operator==(const SeasonEnd&) const = default;
};

/// The climb of four weeks.
struct Season {
  int number = 0;           ///< see rules/season.h; 0 for a new account
  std::string day;          ///< for which the attempts count
  int attempts = 0;         ///< left
  bool isPrepared = false;  ///< an attempt was taken and waits for its battle
  SeasonEnd last;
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
