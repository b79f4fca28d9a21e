// What the program is asked to do on its command line.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>

namespace game {

struct Options {
  bool help = false;
  bool headless = false;           ///< no window, simulated time, as fast as it can
  std::string date;                ///< on which such a game begins, "2024-01-03"; empty: always the same
  std::string script;              ///< file of a player script; "-": the standard input
  std::string data;                ///< folder of settings and save files
  std::string shots;               ///< folder of the pictures a script makes
  int width = 1280, height = 720;  ///< of the window and the pictures
  bool hasSize = false;            ///< that size was asked for
  std::string scene = "login";     ///< where the game begins
  std::string level;               ///< battle to fight first, see sample_battle.h; empty: none
  std::optional<std::uint64_t> seed;
};

/// Throws an error for people to read when there is something wrong.
Options readOptions(std::span<const char* const> words);
extern const char* const kUsage;

}  // namespace game
