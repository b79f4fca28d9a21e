/*
 * Puts a problem into one line of text for the log, and words the suggestion that follows a
 * misspelt name.
 */
#include "engine/content/problem.h"

#include "engine/base/log.h"
#include "engine/base/text.h"

namespace eng {

std::string Problem::text() const {
  std::string text = file;
  // A problem of the whole file has neither part and reads "menu.json: message".
  if (line > 0) text += ':' + std::to_string(line);
  if (!field.empty()) text += ": " + field;
  return text + ": " + message;
}

void logProblem(const Problem& problem) {
  log::error(problem.text());
}

std::string didYouMean(std::string_view word, const std::vector<std::string>& entries) {
  const std::string nearest = nearestMatch(word, entries);
  return nearest.empty() ? "" : " (did you mean \"" + nearest + "\"?)";
}

}  // namespace eng
