/*
 * Replaces a marked part of a document with a freshly built table. The old rows are read first,
 * then the cells that were played are overwritten with their averages, and the whole is written
 * back between the marks. Rows are kept in a map by level, so they come out sorted and new levels
 * find their place.
 */
#include "document_table.h"

#include <algorithm>
#include <array>
#include <cctype>
#include <map>
#include <stdexcept>
#include <utility>

#include "engine/base/numbers.h"
#include "engine/base/text.h"
#include "engine/io/files.h"

namespace game::balance {

DocumentPart::DocumentPart(const std::string& document, const std::string& name)
    : document_(document), all_(readFile(document).value()) {
  const std::string mark = "<!-- " + name + " -->\n";
  const std::size_t at = all_.find(mark);
  begin_ = at + mark.size();
  // Without the opening mark begin_ is meaningless, so the search is skipped and one check covers
  // both missing marks.
  end_ = at == all_.npos ? at : all_.find("<!-- end -->", begin_);
  if (end_ == all_.npos) throw std::runtime_error(document + " has no place for the table");
}

void DocumentPart::write(const std::string& text) const {
  writeFile(document_, std::string(all_).replace(begin_, end_ - begin_, text));
}

void writeTable(const std::vector<Battle>& battles, const std::string& document) {
  if (std::ranges::count(battles, false, &Battle::isOver) > 0)
    throw std::runtime_error("some battles died, so nothing was written");
  const DocumentPart part(document, "balance");
  std::map<int, std::array<std::string, 9>> levels;
  for (const std::string& line : split(part.text(), '\n')) {
    const std::vector<std::string> cells = split(line, '|');
    // The text before the first bar, the level and nine columns make eleven cells. A digit after
    // the space marks a row, as in " 12 "; the heading and the dashes have none.
    if (cells.size() <= 10 || !std::isdigit(cells[1][1])) continue;
    std::transform(cells.begin() + 2, cells.begin() + 11, levels[std::stoi(cells[1])].begin(),
                   [](const std::string& cell) { return cell.substr(1, cell.size() - 2); });
  }
  // Keyed by level and column. A difficulty takes three columns, so the second begins at column 3;
  // battles that differ just in seed or hero share a cell.
  std::map<std::pair<int, std::size_t>, std::vector<const Battle*>> played;
  for (const Battle& battle : battles)
    played[{battle.level, std::size_t(3 * (battle.difficulty - 1) + int(battle.manner))}].push_back(&battle);
  for (const auto& [cell, group] : played) {
    const Outcome mean = outcomeOf(group);
    const std::string health = std::to_string(roundHalfEven(mean.health));
    levels[cell.first][cell.second] = mean.isLost ? "(" + health + ")" : health;
  }

  std::string table = "| Level |", line = "\n|---|";
  for (const std::string difficulty : {"normal", "hard", "nightmare"}) {
    for (const Player& player : kPlayers) {
      table += " " + difficulty + ", " + player.name + " |";
      line += "---|";
    }
  }
  table += line + "\n";
  for (const auto& [level, cells] : levels) {
    table += "| " + std::to_string(level) + " |";
    for (const std::string& cell : cells) table += " " + cell + " |";
    table += "\n";
  }
  part.write(table);
}

}  // namespace game::balance
