// Calculating with times and durations. Whole units are cut, never rounded.
#pragma once

#include <cstdint>
#include <string>

#include "engine/scene/clock.h"

namespace game {

/// Throws std::invalid_argument when the text is no time.
eng::DateTime timeOf(const std::string& text);

/// Below 0 when the end is earlier.
std::int64_t wholeSeconds(eng::DateTime start, eng::DateTime end);
int wholeMinutes(eng::DateTime start, eng::DateTime end);

struct Duration {
  int days, hours, minutes;
};
Duration durationOf(int minutes);

/// From 18:00 to 22:59.
bool isEvening(eng::DateTime time);

}  // namespace game
