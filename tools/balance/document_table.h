// The table of the story's difficulty that stands in the documentation.
#pragma once

#include <string>
#include <vector>

#include "battle.h"

namespace game::balance {

/// What stands in a document between "<!-- name -->" and "<!-- end -->". Throws when there is no such place.
class DocumentPart {
 public:
  DocumentPart(const std::string& document, const std::string& name);
  std::string text() const { return all_.substr(begin_, end_ - begin_); }
  void write(const std::string& text) const;

 private:
  std::string document_, all_;
  std::size_t begin_ = 0, end_ = 0;
};

/// A row for each level, a column for each difficulty and player. Cells that weren't played stay as they are.
/// Throws when a battle died.
void writeTable(const std::vector<Battle>& battles, const std::string& document);

}  // namespace game::balance
