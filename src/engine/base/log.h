// The game's log: what developers read when something goes wrong.
#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace eng::log {

enum class Level { Info, Warning, Error };

void info(std::string_view text);
void warning(std::string_view text);
void error(std::string_view text);

/// Sees every line while it lives, newest listener last.
class Listener {
 public:
  explicit Listener(std::function<void(Level, const std::string&)> hear);
  ~Listener();
  Listener(const Listener&) = delete;
  Listener& operator=(const Listener&) = delete;

 private:
  int id_;
};

/// Whether lines are also written to the terminal; on at first.
void setPrinted(bool printed);

}  // namespace eng::log
