// Spreadsheets saved as CSV: cells separated by commas, in quotes where they hold commas, quotes or line
// breaks.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace eng {

class CsvReader {
 public:
  /// The text must outlive the reader.
  explicit CsvReader(std::string_view text);

  /// Reads the next row that isn't blank. Returns false at the end.
  bool next(std::vector<std::string>& cells);
  /// Where the row just read begins.
  int line() const { return line_; }

 private:
  void readCell(std::string& cell);

  std::string_view rest_;
  int line_ = 0;
  int nextLine_ = 1;
};

}  // namespace eng
