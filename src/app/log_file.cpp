/*
 * Takes the engine's log lines from construction on and stamps each with the local time and, for
 * warnings and errors, a mark.
 */
#include "app/log_file.h"

#include <ctime>
#include <filesystem>
#include <iomanip>

namespace game {

LogFile::LogFile(const std::string& folder)
    : listener_([this](eng::log::Level level, const std::string& line) { write(level, line); }) {
  namespace fs = std::filesystem;
  std::error_code failed;
  // Failures land in the error code instead of being thrown: on a first run there is no log.txt to
  // move.
  fs::create_directories(folder, failed);
  fs::rename(fs::path(folder) / "log.txt", fs::path(folder) / "log.old.txt", failed);
  file_.open(fs::path(folder) / "log.txt");
}

void LogFile::write(eng::log::Level level, const std::string& line) {
  // Testing before subtracting keeps the unsigned room_ from wrapping round.
  if (line.size() > room_) return;
  room_ -= line.size();
  const char* const mark = level == eng::log::Level::Error     ? " error: "
                           : level == eng::log::Level::Warning ? " warning: "
                                                               : " ";
  const std::time_t now = std::time(nullptr);
  std::tm local{};
  localtime_r(&now, &local);
  file_ << std::put_time(&local, "%T") << mark << line << std::endl;  // flushed: a crash may be next
}

}  // namespace game
