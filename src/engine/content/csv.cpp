/*
 * Cuts CSV text into rows by moving one view forward: `next` collects cells from readCell until no
 * comma follows, and reuses the caller's strings.
 */
#include "engine/content/csv.h"

#include <algorithm>

namespace eng {

CsvReader::CsvReader(std::string_view text) : rest_(text) {
  if (rest_.starts_with("\xEF\xBB\xBF")) rest_.remove_prefix(3);  // some spreadsheets begin with a mark
}

bool CsvReader::next(std::vector<std::string>& cells) {
  while (!rest_.empty()) {
    line_ = nextLine_;
    std::size_t count = 0;
    bool blank = true;
    for (bool more = true; more; ++count) {
      if (count == cells.size()) cells.emplace_back();
      readCell(cells[count]);
      // A row of nothing but commas is blank, too: it is skipped, but its line still counts.
      blank &= cells[count].empty();
      more = rest_.starts_with(',');
      if (more) rest_.remove_prefix(1);
    }
    cells.resize(count);
    if (rest_.starts_with('\r')) rest_.remove_prefix(1);
    if (rest_.starts_with('\n')) rest_.remove_prefix(1);
    ++nextLine_;
    if (!blank) return true;
  }
  return false;
}

void CsvReader::readCell(std::string& cell) {
  cell.clear();
  if (rest_.starts_with('"')) {
    rest_.remove_prefix(1);
    while (!rest_.empty()) {
      const std::size_t quote = std::min(rest_.find('"'), rest_.size());
      cell += rest_.substr(0, quote);
      rest_.remove_prefix(std::min(quote + 1, rest_.size()));
      if (!rest_.starts_with('"')) break;
      cell += '"';  // two quotes stand for one
      rest_.remove_prefix(1);
    }
    nextLine_ += int(std::count(cell.begin(), cell.end(), '\n'));
  }
  // Whatever follows a closing quote still belongs to the cell: "a"b is read as ab.
  const std::size_t end = std::min(rest_.find_first_of(",\r\n"), rest_.size());
  cell += rest_.substr(0, end);
  rest_.remove_prefix(end);
}

}  // namespace eng
