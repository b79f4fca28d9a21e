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
  /// Floors of ended seasons, by their numbers, until `last` is taken: a clock that was wrong gives them
  /// back.
  OrderedMap<int, int> climbs;
  bool operator==(const Season&) const = default;
};

/// What a victory of the player took from an invader.
struct InvaderHit {
  int point = 0;  ///< by which the invader is known
  int damage = 0;
  std::string time;
  bool operator==(const InvaderHit&) const = default;
};

/// The player's part in the present invasion, see rules/invasion.h.
struct Invasion {
  int campaign = -1;
  int strength = 0;   ///< level of enemies that were as strong as the team when it began
  std::string since;  ///< when the player first saw it; empty: from its begin
  std::vector<InvaderHit> hits;
  std::vector<int> claimedBoxes;  ///< points
  bool isRewarded = false;
  OrderedMap<int, int> left;  ///< items that earlier invasions brought and the player didn't take
  std::string day;            ///< for which the next one counts
  int boughtTickets = 0;      ///< times
  bool operator==(const Invasion&) const = default;
};

}  // namespace game
