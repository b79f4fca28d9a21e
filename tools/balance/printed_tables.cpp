/*
 * Sorts finished battles into maps and prints a table from each. The maps are ordered by their
 * keys, so rows and columns come out by difficulty and level in whatever order the battles arrive.
 * Tables that name heroes or classes load the unit table from the content folder through
 * HeroNames; the other two need only the battles.
 */
#include "printed_tables.h"

#include <algorithm>
#include <array>
#include <cstdio>
#include <map>
#include <string>
#include <tuple>
#include <utility>

#include "data/records/units.h"
#include "engine/scene/world.h"

namespace game::balance {

namespace {

/// In the order of `Job`.
constexpr std::array kJobNames{"shield", "blade", "gunner", "sniper", "cannon", "frost", "medic", "engineer"};

// Looks up units by their row in the content's table. Rows aren't checked here, so callers keep
// -1, which means no hero, away from it.
class HeroNames {
 public:
  explicit HeroNames(const std::string& content) : world_({.dataFolder = "", .bundleFolders = {content}}) {}

  std::size_t jobOf(int row) const { return std::size_t((*table_)[row].job); }
  // A name shorter than five characters makes substr() throw.
  std::string nameOf(int row) const { return (*table_)[row].name.substr(5); }  // without "hero_"

 private:
  // Must stay above table_: members are initialised in this order, and the table is loaded from
  // this world.
  World world_;
  TableRef<TankDataClass> table_ =
      world_.assets().table<TankDataClass>(*world_.assets().openByName("com/data"), "DataTank(RO)(Cloud)");
};

}  // namespace

void printLevels(const std::vector<Battle>& battles, const Options& options) {
  std::printf(
      "Each: base's health left of 10 (x: lost more often than not), stars, seconds, gold left\n\n%-7s",
      "level");
  for (const Player& player : kPlayers) {
    if (options.players.find(player.letter) != std::string::npos) std::printf("| %-23s", player.name);
  }
  std::map<std::tuple<int, int, Manner>, std::vector<const Battle*>> groups;
  for (const Battle& battle : battles)
    groups[{battle.difficulty, battle.level, battle.manner}].push_back(&battle);
  int shown = -1;
  for (const auto& [key, group] : groups) {
    const auto& [difficulty, level, manner] = key;
    // Starts a line only when the place changes, so the manners of one level share it. 1|12 counts
    // as 112; levels have to stay below 100, or 1|100 and 2|0 would both be 200.
    if (std::exchange(shown, difficulty * 100 + level) != difficulty * 100 + level)
      std::printf("\n%d|%-5d", difficulty, level);
    for (const Battle* battle : group) {
      // Troubles and deaths are marked battle by battle, ahead of the figures of the group.
      if (battle->trouble[0]) std::printf(" (%s)", battle->trouble.data());
      if (!battle->isOver) std::printf(" (died)");
    }
    const Outcome mean = outcomeOf(group);
    // Waves are noted in the endless loop, where they say more than health and stars.
    if (mean.wave > 0) {
      std::printf("| first loss in wave %3.0f, fell in %3.0f, %4.0f s, gold %5.0f", mean.firstLoss, mean.wave,
                  mean.seconds, mean.gold);
      continue;
    }
    std::printf("| %s%4.1f  %3.1f  %4.0f  %5.0f", mean.isLost ? "x" : " ", mean.health, mean.stars,
                mean.seconds, mean.gold);
  }
  std::printf("\n");
}

void printLimits(const std::vector<Battle>& battles) {
  std::map<std::pair<int, int>, std::map<Manner, std::vector<const Battle*>>> levels;
  for (const Battle& battle : battles)
    levels[{battle.difficulty, battle.level}][battle.manner].push_back(&battle);
  std::printf("The most health of enemies with which each player wins, as a share of the usual\n");
  for (const auto& [level, players] : levels) {
    std::printf("%d|%-3d", level.first, level.second);
    for (const auto& [manner, group] : players) {
      std::printf(" |");
      // One figure for each battle, not a mean, so the spread between seeds can be seen.
      for (const Battle* battle : group) std::printf(" %4.2f", battle->strongest);
    }
    std::printf("\n");
  }
}

void printHeroes(const std::vector<Battle>& battles, const std::string& content) {
  struct Sum {
    float damage = 0, healing = 0, kills = 0, share = 0, highest = 0;
    int battles = 0, won = 0;
  };
  std::map<int, Sum> sums;
  for (const Battle& battle : battles) {
    // Starts at 1 so that a battle without any damage doesn't divide by zero. The shares hardly
    // change: 300 of 999 becomes 300 / 1000, or 30%.
    float all = 1;
    for (const Deeds& deeds : battle.heroes) all += float(deeds.damage);
    for (const Deeds& deeds : battle.heroes) {
      // Such a battle doesn't count in the hero's means either.
      if (deeds.row < 0 || deeds.damage + deeds.healing + deeds.kills == 0) continue;  // not placed
      Sum& sum = sums[deeds.row];
      const float share = 100 * float(deeds.damage) / all;
      sum.damage += float(deeds.damage);
      sum.healing += float(deeds.healing);
      sum.kills += float(deeds.kills);
      sum.share += share;
      // The best share in a single battle, while `share` is averaged later: 50% and 30% print as
      // 40% and 50%.
      sum.highest = std::max(sum.highest, share);
      sum.won += battle.stars > 0;
      ++sum.battles;
    }
  }
  const HeroNames heroes(content);
  std::printf("\n%-16s %7s %9s %6s %8s %8s %6s %5s\n", "hero", "battles", "damage", "share", "highest",
              "healing", "kills", "won");
  for (const auto& [row, sum] : sums) {
    // Never 0, as an entry is made only together with its first battle.
    const auto count = float(sum.battles);
    std::printf("%2d %-13s %7d %9.0f %5.0f%% %7.0f%% %8.0f %6.1f %4.0f%%\n", row, heroes.nameOf(row).c_str(),
                sum.battles, sum.damage / count, sum.share / count, sum.highest, sum.healing / count,
                sum.kills / count, 100 * float(sum.won) / count);
  }
}

void printClasses(const std::vector<Battle>& battles, const std::string& content) {
  const HeroNames heroes(content);
  std::map<int, std::array<std::pair<float, int>, kJobNames.size()>> levels;  // damage, and heroes
  for (const Battle& battle : battles) {
    // For battles with a lone hero: battle.hero must be a row, and his deeds stand in the first
    // place.
    auto& [damage, count] = levels[battle.level][heroes.jobOf(battle.hero)];
    damage += float(battle.heroes[0].damage);
    ++count;
  }
  for (const auto& [level, classes] : levels) {
    std::printf("%d:", level);
    // A class that nobody played prints 0 instead of dividing by zero.
    for (std::size_t i = 0; i < kJobNames.size(); ++i)
      std::printf(" %s %.0f", kJobNames[i], classes[i].first / float(std::max(classes[i].second, 1)));
    std::printf("\n");
  }
}

void printAdded(const std::vector<Battle>& battles, const std::string& content) {
  struct Sum {
    float strongest = 0;
    int battles = 0;
    void add(float more) { strongest += more, ++battles; }
    float mean() const { return strongest / float(std::max(battles, 1)); }
  };
  const HeroNames heroes(content);
  std::map<std::string, std::map<std::pair<int, int>, Sum>> lines;
  std::map<std::pair<int, int>, Sum> levels;
  for (const Battle& battle : battles) {
    const std::pair level(battle.difficulty, battle.level);
    // Only the keys are used, for the head of the table.
    levels[level].add(battle.strongest);
    if (battle.hero < 0) {
      lines["nobody"][level].add(battle.strongest);
      continue;
    }
    const std::string job = kJobNames[heroes.jobOf(battle.hero)];
    lines[job][level].add(battle.strongest);
    // Each battle counts for the class and for the hero. "blade" sorts before "blade" with a name
    // behind it, so a class stands right above its heroes.
    lines[job + " " + heroes.nameOf(battle.hero)][level].add(battle.strongest);
  }
  std::printf("The most health of enemies that are beaten with each, as a share of the usual\n%-18s", "");
  for (const auto& [level, sum] : levels) std::printf(" %d|%-3d", level.first, level.second);
  std::printf("  mean\n");
  for (const auto& [name, line] : lines) {
    std::printf("%-18s", name.c_str());
    Sum all;
    // Cells follow one another without a look at the head, so a line needs every level to stay
    // under its columns.
    for (const auto& [level, sum] : line) {
      std::printf(" %-5.2f", sum.mean());
      // Each level weighs the same, however many battles it had: means of 1.2 and 1.0 give 1.1.
      all.add(sum.mean());
    }
    std::printf("  %.2f\n", all.mean());
  }
}

}  // namespace game::balance
