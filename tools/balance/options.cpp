/*
 * Reads the command line as pairs of name and value into Options, and throws on an unknown name or
 * a missing value. The lists of heroes are kept as text until all pairs are read, because
 * resolving them needs the content folder, which may be named later in the line. Defaults that
 * depend on other options are filled in last.
 */
#include "options.h"

#include <algorithm>
#include <stdexcept>

#include "command_line.h"
#include "data/records/units.h"
#include "engine/base/text.h"
#include "engine/content/assets.h"
#include "engine/scene/world.h"

namespace game::balance {

const char* const kUsage = R"(balance [OPTION VALUE]...

  levels 0-9,12     rows of the story; all 40 when not said
  difficulty 1      1 to 3; "123" plays them all; 1 when not said
  players lsc       lazy, steady, clever; all when not said
  seeds 3           battles of each kind
  pace 2            speed of the game: 1.2, 2.3 and 2.8 are those of the buttons
  cores 3           processes at once; as many as there are cores when not said
  heroes yes        also what each hero did
  limits yes        instead, with how much health of the enemies each player still wins: 1.2 when they could have
                    a fifth more
  clash yes         clashes instead, with the team that the level's player has; difficulties are the opponents':
                    2 normal, 3 hard
  mode PaTa         that mode's levels instead, "Season", "Challenge" and "JinJi" likewise. The player is as far in
                    the story as "story" says, 9 when it isn't said, and has grown as those who play this
                    "difficulty" there
  mode XunHuan      the endless loop from that layer on, until the player falls
  alone 16          the team is this hero alone; "0-9,16" or "all" tries one after the other
  added 16          instead, how much health of the enemies three heroes beat with him as the fourth, and without;
                    lists as above
  beside 16,26,13   who those three are
  content FOLDER    assets/bundles when not said
  write FILE        puts what came of it into this document's table, between "<!-- balance -->" and "<!-- end -->"
)";

namespace {

/// "0-9,12"
std::vector<int> rowsIn(const std::string& text) {
  std::vector<int> rows;
  for (const std::string& part : split(text, ',')) {
    // A part without a dash has the same first and last end, so "7" gives 7 alone. A range that
    // runs backwards, such as "5-3", gives nothing.
    const auto ends = split(part, '-');
    for (int row = numberIn(ends.at(0)); row <= numberIn(ends.back()); ++row) rows.push_back(row);
  }
  return rows;
}

/// Without those whom others summon.
std::vector<int> heroesIn(const std::string& text, const std::string& content) {
  // This world exists only while the unit table is read.
  World world({.dataFolder = "", .bundleFolders = {content}});
  const auto table =
      world.assets().table<TankDataClass>(*world.assets().openByName("com/data"), "DataTank(RO)(Cloud)");
  // With 30 units "all" becomes "0-29". Rows that were typed in go through the same filter below.
  std::vector<int> rows = rowsIn(text == "all" ? "0-" + std::to_string(table->Count() - 1) : text);
  std::erase_if(rows, [&](int row) { return (*table)[row].iAmSummon; });
  return rows;
}

}  // namespace

Options readOptions(std::span<char*> words) {
  Options options;
  std::string tried;
  // Stops before a last word without a partner, which is reported after the loop. When a name is
  // repeated, its last value counts.
  for (std::size_t i = 0; i + 1 < words.size(); i += 2) {
    const std::string name = words[i], value = words[i + 1];
    if (name == "levels") {
      options.levels = rowsIn(value);
    } else if (name == "alone") {
      tried = value;
      // A later "heroes no" still turns this off, since the pairs apply in their order.
      options.showsHeroes = true;
    } else if (name == "added") {
      tried = value;
      // The worth of a fourth hero is measured by limits, so this implies them.
      options.isAdded = options.seeksLimits = true;
    } else if (name == "beside") {
      options.beside = rowsIn(value);
    } else if (name == "difficulty") {
      options.difficulties = value;
    } else if (name == "players") {
      options.players = value;
    } else if (name == "write") {
      options.document = value;
    } else if (name == "content") {
      options.content = value;
    } else if (name == "mode") {
      options.mode = value;
    } else if (name == "story") {
      options.story = numberIn(value);
    } else if (name == "clash") {
      options.isClash = value == "yes";
    } else if (name == "limits") {
      options.seeksLimits = value == "yes";
    } else if (name == "heroes") {
      options.showsHeroes = value == "yes";
    } else if (name == "pace") {
      options.pace = numberIn<float>(value);
    } else if (name == "seeds" || name == "cores") {
      (name == "seeds" ? options.seeds : options.cores) = numberIn(value);
    } else {
      throw std::invalid_argument("there is no option \"" + name + '"');
    }
  }
  if (words.size() % 2 != 0) throw std::invalid_argument('"' + std::string(words.back()) + "\" has no value");
  // Comes before heroesIn(), which opens bundles in that folder.
  requireContent(options.content);
  // A list that came out empty, as from "5-3", also means all 40.
  if (options.levels.empty()) options.levels = rowsIn("0-39");
  // Otherwise `tried` keeps its single -1, which is one round with no hero singled out.
  if (!tried.empty()) options.tried = heroesIn(tried, options.content);
  if (options.isAdded) {
    // Nobody can be his own fourth. With 16, 26 and 13 beside, "16,9" leaves only 9.
    std::erase_if(options.tried, [&](int hero) { return std::ranges::count(options.beside, hero) > 0; });
    // The three without a fourth go first, as the measure for the others.
    options.tried.insert(options.tried.begin(), -1);
  }
  return options;
}

}  // namespace game::balance
