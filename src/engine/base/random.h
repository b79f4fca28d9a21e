// The game's one source of chance.
#pragma once

#include <cstdint>
#include <deque>

namespace eng {

/// The same seed gives the same numbers on every machine.
class Random {
 public:
  explicit Random(std::uint64_t seed = 1) { setSeed(seed); }
  void setSeed(std::uint64_t seed);

  /// From low to below high; low when the range is empty.
  int whole(int low, int high);
  /// From 0 to below 1.
  float unit();
  float between(float low, float high) { return low + unit() * (high - low); }

  /// Tests say what comes next: each unit() takes one of these (0 to below 1), and whole() maps it to its
  /// range.
  void expect(std::initializer_list<float> next) { forced_.assign(next); }

 private:
  std::uint64_t next();
  std::uint64_t state_[2];
  std::deque<float> forced_;
};

}  // namespace eng
