// The ground of all tests that need a world.
#pragma once

#include <gtest/gtest.h>

#include <string>
#include <vector>

#include "engine/base/log.h"
#include "engine/scene/world.h"

namespace eng {

/// A headless world for each test. Every error in the log fails the test, unless it was expected.
class WorldTest : public testing::Test {
 protected:
  explicit WorldTest(WorldSettings settings = {}) : world(std::move(settings)) {
    log::setPrinted(false);
    world.clock.setTimeZone(kTimeZone);
  }
  ~WorldTest() override {
    log::setPrinted(true);
    for (const std::string& part : expected_) ADD_FAILURE() << "missing in the log: " << part;
  }

  /// Local time isn't that of the game service.
  static constexpr int kTimeZone = -5 * 60;

  /// One logged error that holds this text is due from now on.
  void expectError(std::string part) { expected_.push_back(std::move(part)); }

 private:
  void hear(log::Level level, const std::string& line) {
    if (level != log::Level::Error) return;
    const auto isDue = [&](const std::string& part) { return line.find(part) != std::string::npos; };
    const auto found = std::find_if(expected_.begin(), expected_.end(), isDue);
    if (found == expected_.end()) {
      ADD_FAILURE() << "unexpected error: " << line;
    } else {
      expected_.erase(found);
    }
  }

  std::vector<std::string> expected_;
  log::Listener listener_{[this](log::Level level, const std::string& line) { hear(level, line); }};

 protected:
  World world;  ///< hides eng::world(), which is the same one
};

}  // namespace eng
