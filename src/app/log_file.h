// The log on the disk, for whoever looks into what went wrong on a player's computer.
#pragma once

#include <cstdint>
#include <fstream>
#include <string>

#include "engine/base/log.h"

namespace game {

/// Writes every line of this run to "log.txt" in a folder, each with its time; the run before keeps its own
/// in "log.old.txt". Ends after 10 MB, so that an error in every frame can't fill the disk. What can't be
/// written is lost.
class LogFile {
 public:
  explicit LogFile(const std::string& folder);

 private:
  void write(eng::log::Level level, const std::string& line);

  std::ofstream file_;
  std::uint64_t room_ = 10'000'000;
  eng::log::Listener listener_;
};

}  // namespace game
