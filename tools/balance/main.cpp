// Plays the story's battles with players of three kinds and prints what came of it, for whoever sets the
// numbers of levels, enemies and heroes. Run it from the project's folder; build it with the release preset.
#include <algorithm>
#include <cstdio>
#include <exception>

#include "all_cores.h"
#include "document_table.h"
#include "options.h"
#include "printed_tables.h"

namespace game::balance {
namespace {

std::vector<Battle> battlesFor(const Options& options) {
  std::vector<Battle> wanted;
  for (const char difficulty : options.difficulties) {
    for (const int level : options.levels) {
      for (const int hero : options.tried) {
        for (const Player& player : kPlayers) {
          if (options.players.find(player.letter) == std::string::npos) continue;
          for (int seed = 1; seed <= options.seeds; ++seed) {
            wanted.push_back({.difficulty = difficulty - '0',
                              .level = level,
                              .seed = seed,
                              .hero = hero,
                              .manner = player.manner,
                              .pace = options.pace});
          }
        }
      }
    }
  }
  std::ranges::reverse(wanted);  // the longest first
  return wanted;
}

void run(const Options& options) {
  const std::vector<Battle> battles = fightAll(battlesFor(options), options);
  if (options.isAdded) return printAdded(battles, options.content);
  if (options.seeksLimits) return printLimits(battles);
  if (options.tried.size() == 1) printLevels(battles, options);
  if (!options.document.empty()) writeTable(battles, options.document);
  if (options.tried.size() > 1) printClasses(battles, options.content);
  if (options.showsHeroes) printHeroes(battles, options.content);
}

}  // namespace
}  // namespace game::balance

int main(int count, char** words) {
  using namespace game::balance;
  try {
    run(readOptions({words + 1, std::size_t(count - 1)}));
    return 0;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n\n%s", error.what(), kUsage);
    return 1;
  }
}
