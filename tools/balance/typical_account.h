// What a player owns by a level of the story.
#pragma once

#include <vector>

#include "data/account/account.h"

namespace game {

struct Growth {
  int heroLevel = 1;
  int heroes = 3;         ///< on the team
  int weaponQuality = 0;  ///< 0 common to 4 legendary
  int weaponLevel = 1;
  int cores = 0;      ///< talent cores of each hero, as fine as the weapons
  int coreLevel = 1;  ///< in the library
  int heroQuality = 1;
  int classSteps = 0;  ///< of the first path
};
/// Who wins a level on normal goes on at once; hard comes after the same chapter, nightmare after the next.
Growth typicalGrowth(int difficulty, int level);

/// The first who join, by their rows.
std::vector<int> usualTeam(int heroes);

Account typicalAccount(const Growth& growth, int difficulty, int level, const std::vector<int>& team);

}  // namespace game
