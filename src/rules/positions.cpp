/*
 * Prices the positions of a team and adds up the experience for raising several of them together.
 * experienceToRaise plays the raises through one level at a time on its own copy of the levels, so
 * the caller's stay unchanged.
 */
#include "rules/positions.h"

#include <algorithm>

namespace game {

namespace {

constexpr PositionOffer kOffers[kPositions] = {{}, {},        {},        {},        {},
                                               {}, {4, 1000}, {6, 2000}, {8, 3500}, {9, 5000}};

/// Levels that cost `base`, and `step` more for each after `start`.
struct ExperienceBand {
  int last, start, base, step;
};
// Sorted by last level, because bandOf takes the first band that reaches the level; the huge end
// of the last one makes sure that one is found. Level 12 costs 100 + 20 * (12 - 11) = 120.
constexpr ExperienceBand kExperience[] = {
    {10, 1, 25, 5},      {15, 11, 100, 20},    {20, 16, 215, 35},
    {25, 21, 500, 50},   {30, 26, 800, 100},   {35, 31, 2000, 200},
    {40, 36, 3150, 350}, {45, 41, 6500, 1300}, {1 << 30, 46, 13700, 2000},
};

const ExperienceBand& bandOf(int level) {
  return *std::ranges::find_if(kExperience,
                               [level](const ExperienceBand& band) { return level <= band.last; });
}

}  // namespace

PositionOffer positionOffer(int position) {
  return kOffers[position];
}

int GetBaseExp(int targetLevel) {
  return bandOf(targetLevel).base;
}

int GetOneUpExp(int targetLevel) {
  const ExperienceBand& band = bandOf(targetLevel);
  return band.step * (targetLevel - band.start);
}

// The mean over ten positions plus 1, rounded down: ten levels of 3 give (10 + 30) / 10 = 4.
int teamLevel(const PositionLevels& levels) {
  int sum = 10;
  for (const auto& [position, level] : levels) sum += level;
  return sum / 10;
}

std::optional<int> experienceToRaise(PositionLevels from, const PositionLevels& to, int highest) {
  const auto mayBecome = [&](const auto& target) {
    return from.contains(target.first) && target.second >= from.at(target.first) && target.second <= highest;
  };
  // Must come before the loop, where from.at() relies on known positions.
  if (!std::ranges::all_of(to, mayBecome)) return {};

  int experience = 0;
  while (true) {
    int* lowest = nullptr;  // raising it first leaves the most room for the others
    for (const auto& [position, level] : to) {
      int& current = from.at(position);
      if (current < level && (!lowest || current < *lowest)) lowest = &current;
    }
    if (!lowest) return experience;
    const int next = *lowest + 1;
    // When even the lowest is too high, so are the others that still have to rise.
    if (next > teamLevel(from) + kAboveTeamLevel) return {};
    experience += GetBaseExp(next) + GetOneUpExp(next);
    *lowest = next;
  }
}

}  // namespace game
