/*
 * Produces repeatable numbers from two 64-bit words. setSeed fills both and next() advances them;
 * unit() and whole() scale its result, but use up the values queued by expect() first, which
 * leaves the words untouched.
 */
#include "engine/base/random.h"

namespace eng {

void Random::setSeed(std::uint64_t seed) {
  // Neighbouring seeds are spread (splitmix64), so that their first numbers have nothing in common.
  for (std::uint64_t& word : state_) {
    seed += 0x9E3779B97F4A7C15;
    word = (seed ^ seed >> 30) * 0xBF58476D1CE4E5B9;
    word = (word ^ word >> 27) * 0x94D049BB133111EB;
    word ^= word >> 31;
  }
}

/// xoroshiro128+
std::uint64_t Random::next() {
  const auto turned = [](std::uint64_t bits, int by) { return bits << by | bits >> (64 - by); };
  const std::uint64_t first = state_[0];
  const std::uint64_t mixed = first ^ state_[1];
  const std::uint64_t result = first + state_[1];
  state_[0] = turned(first, 24) ^ mixed ^ mixed << 16;
  state_[1] = turned(mixed, 37);
  return result;
}

float Random::unit() {
  // 24 bits fit a float exactly, so the quotient cannot round up to 1.
  if (forced_.empty()) return float(next() >> 40) / float(1 << 24);
  const float value = forced_.front();
  forced_.pop_front();
  return value;
}

int Random::whole(int low, int high) {
  if (high <= low) return low;
  // Subtracted as doubles, because high - low may overflow an int.
  const double range = double(high) - double(low);
  const double share = forced_.empty() ? double(next() >> 11) / double(1ull << 53) : double(unit());
  // A queued 0.5 makes whole(1, 7) return 1 + floor(3.0) = 4.
  return int(double(low) + std::floor(share * range));
}

}  // namespace eng
