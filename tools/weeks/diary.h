// How far players are by the end of each day, and the tables that tell it.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "evenings.h"

namespace game::weeks {

/// Shared by the processes, so it holds no pointers.
struct Day {
  std::array<int, 3> won{};  ///< levels of the story, by difficulty
  int tower = 0, deep = 0, heroLevel = 0, weaponLevel = 0;
  int gold = 0, diamonds = 0, royalLetters = 0, iron = 0, emblems = 0;
  int task = 0;  ///< the main task that the player is at: rewards of later ones wait for it

  // Up to now
  Evenings::FirstTries firstTries{};
  Evenings::DeepTries deepTries{};
  int broken = 0;
};
Day dayOf(const Player& player, const Evenings& evenings);

struct Diary {
  std::string player;
  std::vector<Day> days;
};
/// All days; then which battles were lost at the first try, and what held the player for long.
void print(const Diary& diary);
/// Some days of all players, for a document.
std::string tableOf(const std::vector<Diary>& diaries);

}  // namespace game::weeks
