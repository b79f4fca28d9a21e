/*
 * Makes up the account of a player who has come to a given level. typicalGrowth() turns difficulty
 * and level into a few numbers by way of the chapters, usualTeam() names the heroes, and
 * typicalAccount() writes both out as the keyed heroes, weapons, talents and stars that the
 * service keeps.
 */
#include "typical_account.h"

#include <algorithm>
#include <string>
#include <vector>

#include "data/records/units.h"
#include "rules/geniuses.h"
#include "rules/key_lists.h"
#include "rules/story_growth.h"
#include "rules/weapon_levels.h"
#include "service/belongings.h"
#include "service/tables.h"

namespace game {

namespace {

struct Chapter {
  int last;                  ///< level
  int quality, weaponLevel;  ///< of their weapons
  int cores;                 ///< of each hero
};
// Sorted by last level, which the search in chapterOf() relies on.
constexpr Chapter kChapters[] = {{4, 0, 1, 0}, {9, 1, 5, 1}, {16, 2, 9, 2}, {26, 3, 12, 2}, {39, 4, 16, 2}};
constexpr int kLast = int(std::size(kChapters)) - 1;

/// The tree of leadership, in the order in which it is learnt.
constexpr int kGeniuses[] = {0, 2, 3, 5, 8, 10, 12, 15, 17};

/// In the order in which they join: rows of the unit table.
constexpr int kTeam[] = {16, 26, 0, 13, 25, 9, 10, 12, 14, 6};

// Level 12 is past 4 and 9 but not 16, so it gives 2. The last entry ends the search, so the level
// may be 39 at most.
int chapterOf(int level) {
  int chapter = 0;
  while (kChapters[chapter].last < level) ++chapter;
  return chapter;
}

// Never above 10, the length of kTeam, from which usualTeam() copies.
int teamSize(int level) {
  if (level == 0) return 3;
  return level < 5 ? 5 : level < 7 ? 7 : level < 9 ? 8 : 10;
}

}  // namespace

Growth typicalGrowth(int difficulty, int level) {
  // Only difficulty 3 looks a chapter ahead, and the last chapter stays the last.
  const int chapter = chapterOf(level), later = std::max(difficulty - 2, 0);
  const Chapter& now = kChapters[std::min(chapter + later, kLast)];
  // On the harder ones the team is as large as at the end of the chapter: level 2 gives 5 heroes
  // on normal and on difficulty 2, but 10 on difficulty 3.
  Growth growth{usualHeroLevel(difficulty, level), teamSize(difficulty == 1 ? level : now.last), now.quality,
                now.weaponLevel, now.cores};
  if (difficulty == 1) return growth;
  // Who comes here has played for weeks
  growth.heroLevel = std::max(growth.heroLevel, std::min(14 + 6 * difficulty + 3 * level / 4, 48));
  growth.weaponLevel += 4;
  // Chapter 1 on difficulty 2 gives 3; chapter 3 would give 5 and is held at 4, the finest.
  growth.weaponQuality = std::min(chapter + difficulty, 4);
  growth.cores = 4;
  growth.coreLevel = 3 * (difficulty - 1) + 3 * chapter;
  growth.heroQuality = std::min(chapter + difficulty - 1, 4);
  // 0 in the first chapter of difficulty 2, which leaves the class unchanged.
  growth.classSteps = std::min(chapter + difficulty - 2, 3);
  return growth;
}

std::vector<int> usualTeam(int heroes) {
  return {kTeam, kTeam + heroes};
}

Account typicalAccount(const Growth& growth, int difficulty, int level, const std::vector<int>& team) {
  Account account;
  account.items = {{1, 10'000}, {2, 10'000}, {18, 5}, {19, 5}, {47, 200}};
  account.profile = {.name = "Wren", .skills = {0, 1}};
  for (int i = 0; i < kPositions; ++i) account.positions[i] = {.isOpen = true, .level = growth.heroLevel};
  const auto table = serviceTable(&Tables::dataTankM);
  const auto join = [&](int row, int position) {
    // The position in the key keeps equal weapons apart. Row 16 of quality 1 in the first position
    // becomes the hero "16|1|1".
    const std::string end = "|" + std::to_string(growth.weaponQuality) + "|" + std::to_string(position + 1);
    const std::string hero =
        std::to_string(row) + '|' + std::to_string(growth.heroQuality) + '|' + std::to_string(position + 1);
    const std::string weapon = std::to_string((*table)[row].weaponLine) + end;
    // Has to come before the lines that look up the same two keys to raise what was added.
    addHero(account, hero, weapon);
    LevelUpAndToAttData(account.weapons[weapon].attributes, growth.weaponLevel);
    const std::vector<int> cores = KeyLists::StringToIntList((*table)[row].recomLines);
    // A hero may have fewer recommended cores than the growth allows.
    for (int i = 0; i < std::min(growth.cores, int(cores.size())); ++i) {
      const int core = cores[std::size_t(i)];
      account.heroes[hero].talents[std::to_string(core)] = growth.weaponQuality;
      account.talents[core].level = growth.coreLevel;
    }
    if (growth.classSteps > 0) account.heroes[hero].classChange = "At" + std::to_string(growth.classSteps);
    placeHero(account, hero, position, 1);
  };
  for (int i = 0; i < int(team.size()); ++i) join(team[std::size_t(i)], i);
  // On normal, level 7 means that 0 to 6 are won. The harder ones require the whole story.
  for (int won = 0; won < (difficulty == 1 ? level : 40); ++won)
    account.levelStars["1|" + std::to_string(won)] = 3;
  // The points are counted from the stars, so those must be complete.
  const int points = geniusPoints(account.levelStars);
  for (int i = 0; i < std::min(points, int(std::size(kGeniuses))); ++i)
    account.geniuses.push_back(kGeniuses[i]);
  return account;
}

}  // namespace game
