// What the tool is asked to do on its command line.
#pragma once

#include <span>
#include <string>

namespace game::weeks {

struct Options {
  int days = 60, minutes = 45, seed = 1;
  std::string players = "sc", content = "assets/bundles", document;
  bool seeksLimits = false;  ///< of the story's battles, when they are met first
  bool tellsRefusals = false;
};

/// Throws when there is something wrong.
Options readOptions(std::span<char*> words);
extern const char* const kUsage;

}  // namespace game::weeks
