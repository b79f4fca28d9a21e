// What the tool is asked to do on its command line.
#pragma once

#include <span>
#include <string>
#include <thread>
#include <vector>

namespace game::balance {

struct Options {
  std::vector<int> levels;
  float pace = 2;
  int seeds = 3, cores = int(std::thread::hardware_concurrency());
  std::string difficulties = "1", players = "lsc", content = "assets/bundles", document;
  bool showsHeroes = false, isClash = false, seeksLimits = false;
  std::string mode;
  int story = 9;
  std::vector<int> tried{-1};  ///< heroes, each in battles of his own; -1 for none
  bool isAdded = false;        ///< to those beside him, and not alone
  std::vector<int> beside{16, 26, 13};
};

/// Throws when there is something wrong.
Options readOptions(std::span<char*> words);
extern const char* const kUsage;

}  // namespace game::balance
