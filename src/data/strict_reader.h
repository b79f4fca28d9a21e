// Reads records that must fit exactly.
#pragma once

#include <stdexcept>
#include <string>
#include <utility>

#include "engine/content/kind.h"
#include "game.h"

namespace game {

/// Throws std::invalid_argument at the first wrong value, with its place.
class StrictReader final : public Reader {
 public:
  void wrong(const std::string& message) override { throw std::invalid_argument(place_ + message); }
  void inside(std::string_view place, const std::function<void()>& read) override {
    const std::string outer = std::exchange(place_, place_ + std::string(place) + ": ");
    read();
    place_ = outer;
  }

 private:
  std::string place_;
};

}  // namespace game
