// What is wrong in content, told so that it can be found and mended.
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace eng {

struct Problem {
  std::string file;
  int line = 0;       ///< 0: the file as a whole
  std::string field;  ///< "Button.click"
  std::string message;

  /// "menu.json:12: Button.click: there is no action ..."
  std::string text() const;
};

/// The game logs them; the packer collects them.
using Report = std::function<void(const Problem&)>;
void logProblem(const Problem& problem);

/// ` (did you mean "x"?)`, or nothing when no entry is near.
std::string didYouMean(std::string_view word, const std::vector<std::string>& entries);
/// For things with a name.
template <class Named>
std::string didYouMean(std::string_view word, const std::vector<Named>& entries) {
  std::vector<std::string> names;
  for (const Named& entry : entries) names.push_back(entry.name);
  return didYouMean(word, names);
}

}  // namespace eng
