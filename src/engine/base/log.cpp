/*
 * Hands each line to the living listeners in the order of their ids, and prints warnings and
 * errors, but not infos, to stderr while printing is on.
 */
#include "engine/base/log.h"

#include <cstdio>

namespace eng::log {
namespace {

bool printed = true;
int lastListener = 0;

// Built on first use, so a listener created during static initialisation finds it ready.
std::map<int, std::function<void(Level, const std::string&)>>& listeners() {
  static std::map<int, std::function<void(Level, const std::string&)>> all;
  return all;
}

void tell(Level level, std::string_view text) {
  const std::string line(text);
  if (printed && level != Level::Info) {
    std::fprintf(stderr, "%s: %s\n", level == Level::Error ? "error" : "warning", line.c_str());
  }
  for (const auto& [id, hear] : listeners()) hear(level, line);
}

}  // namespace

void info(std::string_view text) {
  tell(Level::Info, text);
}
void warning(std::string_view text) {
  tell(Level::Warning, text);
}
void error(std::string_view text) {
  tell(Level::Error, text);
}

// Ids only grow, and the map is sorted by them, which keeps the newest listener last.
Listener::Listener(std::function<void(Level, const std::string&)> hear) : id_(++lastListener) {
  listeners().emplace(id_, std::move(hear));
}
Listener::~Listener() {
  listeners().erase(id_);
}

void setPrinted(bool print) {
  printed = print;
}

}  // namespace eng::log
