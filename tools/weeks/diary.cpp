/*
 * Boils a player's account down to one Day of plain numbers, and later shows the days as a report
 * on the console or as a Markdown table that compares players. dayOf() takes the snapshot; print()
 * and tableOf() read nothing but stored days. Both go through kColumns, so a column added there
 * appears in each. First tries, tries in the Deep and broken battles are running totals, so
 * print() takes them from the last day alone, while printWalls() walks through all days.
 */
#include "diary.h"

#include <algorithm>
#include <cstdio>
#include <limits>

#include "rules/item_rows.h"

namespace game::weeks {

namespace {

constexpr const char* kDifficulties[] = {"story", "hard", "nightmare"};
constexpr int kIron = 8, kFirstEmblem = 55, kLastEmblem = 62;

// A heading and the way to its number. The lambdas below capture nothing, so they turn into plain
// function pointers and the table can be constexpr.
struct Column {
  const char* name;
  int (*value)(const Day& day);
};
constexpr Column kColumns[] = {{"Story", [](const Day& day) { return day.won[0]; }},
                               {"Hard", [](const Day& day) { return day.won[1]; }},
                               {"Nightmare", [](const Day& day) { return day.won[2]; }},
                               {"Tower", [](const Day& day) { return day.tower; }},
                               {"Deep", [](const Day& day) { return day.deep; }},
                               {"Heroes", [](const Day& day) { return day.heroLevel; }},
                               {"Weapons", [](const Day& day) { return day.weaponLevel; }},
                               {"Gold", [](const Day& day) { return day.gold; }},
                               {"Diamonds", [](const Day& day) { return day.diamonds; }},
                               {"Royal letters", [](const Day& day) { return day.royalLetters; }},
                               {"Iron", [](const Day& day) { return day.iron; }},
                               {"Emblems", [](const Day& day) { return day.emblems; }}};

/// "13,840"
std::string grouped(int number) {
  // Works from the right, so that a comma put in doesn't shift the places still to come: 1234567
  // gets one at 4, then one at 1, and becomes 1,234,567. The number must not be negative, as the
  // sign would count as a digit.
  std::string text = std::to_string(number);
  for (int at = int(text.size()) - 3; at > 0; at -= 3) text.insert(std::size_t(at), ",");
  return text;
}

void printFirstTries(const std::array<Evenings::FirstTry, kStoryLevels>& levels, const char* difficulty) {
  // Day 0 marks a level that was never tried, so it doesn't count among those met.
  const auto isMet = [](const Evenings::FirstTry& level) { return level.day > 0; };
  std::printf("%s: of %d levels lost at the first try", difficulty,
              int(std::ranges::count_if(levels, isMet)));
  for (std::size_t i = 0; i < levels.size(); ++i) {
    if (levels[i].isLost) std::printf(" %d", int(i));
  }
  std::printf("\n");
  for (std::size_t i = 0; i < levels.size(); ++i) {
    const Limits& limits = levels[i].limits;
    if (limits[0] > 0)
      std::printf("  %2d on day %2d: %4.2f %4.2f %4.2f\n", int(i), levels[i].day, limits[0], limits[1],
                  limits[2]);
  }
}

/// Levels or tasks at which the player was for long, by the number that a day has of them.
template <class Number>
void printWalls(const Diary& diary, int end, const Number& numberOf) {
  constexpr int kLong = 3;  // days
  // Days in a row with the same number make one run, which is told when the number changes. With
  // 4, 4, 4, 4, 5 the answer is "4 for 4 days"; three days of 4 would be passed over. Number 0 and
  // numbers from `end` on are left out, so a player who has won everything isn't shown as held.
  int held = 0, number = 0;
  const auto tell = [&] {
    if (held > kLong && number > 0 && number < end) std::printf(" %d for %d days", number, held);
  };
  std::printf("  held by");
  for (const Day& day : diary.days) {
    if (numberOf(day) == number) {
      ++held;
      continue;
    }
    tell();
    held = 0, number = numberOf(day);
  }
  // The last run has no change after it, so it is told here.
  tell();
  std::printf("\n");
}

void printDeep(const Evenings::DeepTries& tries) {
  std::printf("the Deep, lost of all tries on each ten floors:");
  for (const Evenings::Tries& depth : tries) std::printf(" %d/%d", depth.lost, depth.fought);
  std::printf("\n");
}

/// The first one that isn't done.
int taskOf(const Account& account) {
  // Tasks are asked for as "main|0", "main|1" and so on. A task without a record counts as not
  // done, which also ends the search behind the last one.
  int row = 0;
  const auto isDone = [&] {
    const TaskSteps* const steps = account.tasks.find("main|" + std::to_string(row));
    return steps && steps->isDone;
  };
  while (isDone()) ++row;
  return row;
}

}  // namespace

Day dayOf(const Player& player, const Evenings& evenings) {
  Day day{.tower = player.floorsWon(kTower),
          .deep = player.floorsWon(kSeasonClimb),
          .gold = player.has(kGold),
          .diamonds = player.has(kDiamonds),
          .royalLetters = player.has(kRecruitItems[4]),
          .iron = player.has(kIron),
          .task = taskOf(player.account()),
          .firstTries = evenings.firstTries(),
          .deepTries = evenings.deepTries(),
          .broken = evenings.broken()};
  // The game counts difficulties from 1, `won` from 0.
  for (int difficulty = 1; difficulty <= 3; ++difficulty)
    day.won[std::size_t(difficulty - 1)] = player.levelsWon(difficulty);
  const auto team = player.team();
  for (const auto& [id, position] : player.account().positions) {
    if (!position.heroes[0].empty()) day.heroLevel += position.level;
  }
  for (const std::string& hero : team) {
    const std::string& weapon = player.account().heroes.at(hero).weapon;
    if (!weapon.empty()) day.weaponLevel += int(player.account().weapons.at(weapon).attributes.at("level"));
  }
  // Averages over the team, rounded down. A hero without a weapon adds nothing but still counts:
  // weapons of 10, 10 and 5 among four heroes give 6. The team needs at least one hero, or this
  // divides by zero.
  day.heroLevel /= int(team.size());
  day.weaponLevel /= int(team.size());
  for (int item = kFirstEmblem; item <= kLastEmblem; ++item) day.emblems += player.has(item);
  return day;
}

// Needs at least one day, because the totals are read from the last one.
void print(const Diary& diary) {
  std::printf("\n%s\n%4s", diary.player.c_str(), "Day");
  for (const Column& column : kColumns) std::printf(" %13s", column.name);
  for (std::size_t i = 0; i < diary.days.size(); ++i) {
    std::printf("\n%4d", int(i) + 1);
    for (const Column& column : kColumns) std::printf(" %13d", column.value(diary.days[i]));
  }
  std::printf("\n");
  for (std::size_t difficulty = 0; difficulty < 3; ++difficulty) {
    printFirstTries(diary.days.back().firstTries[difficulty], kDifficulties[difficulty]);
    printWalls(diary, kStoryLevels, [difficulty](const Day& day) { return day.won[difficulty]; });
  }
  std::printf("main tasks\n");
  printWalls(diary, std::numeric_limits<int>::max(), [](const Day& day) { return day.task; });
  printDeep(diary.days.back().deepTries);
  if (const int broken = diary.days.back().broken) std::printf("%d battles broke off\n", broken);
}

// Each cell holds the numbers of all players in the order of `diaries`, as in "1,200 / 980". The
// list must not be empty, and the first diary decides how many rows there are, so the others need
// at least as many days.
std::string tableOf(const std::vector<Diary>& diaries) {
  std::string table = "| Day |", line = "\n|---|";
  for (const Column& column : kColumns) {
    table += " " + std::string(column.name) + " |";
    line += "---|";
  }
  table += line + "\n";
  for (const std::size_t day : {1, 3, 7, 14, 21, 30, 45, 60}) {
    // The days ascend, so none of the later ones can be there either.
    if (day > diaries.front().days.size()) break;
    table += "| " + std::to_string(day) + " |";
    for (const Column& column : kColumns) {
      std::string cell;
      for (const Diary& diary : diaries)
        cell += (cell.empty() ? " " : " / ") + grouped(column.value(diary.days[day - 1]));
      table += cell + " |";
    }
    table += "\n";
  }
  return table;
}

}  // namespace game::weeks
