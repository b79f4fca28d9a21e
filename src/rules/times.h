// Calculating with times and durations. Whole units are cut, never rounded.
#pragma once

#include <cstdint>
#include <string>

#include "engine/scene/clock.h"

namespace game {

/// Throws std::invalid_argument when the text is no time.
eng::DateTime timeOf(const std::string& text);

inline constexpr std::int64_t kDay = 86'400 * eng::DateTime::kSecond;

/// Below 0 when the end is earlier.
std::int64_t wholeSeconds(eng::DateTime start, eng::DateTime end);
int wholeMinutes(eng::DateTime start, eng::DateTime end);

/// The nearest whole number.
int nearestMinutes(eng::DateTime start, eng::DateTime end);
/// How long ago something was. Clocks differ, so up to a minute in the future is now; more was told by a
/// wrong clock, and is kLongAgo.
inline constexpr std::int64_t kLongAgo = 1LL << 31;
std::int64_t secondsSince(eng::DateTime start, eng::DateTime now);
/// Whether so many minutes have passed since then.
bool isOver(eng::DateTime start, int minutes, eng::DateTime now);

// Tasks and attempts are renewed at midnight UTC, weekly ones on Monday. These are the days on which they
// were last: "2026-03-01"
std::string dayOf(eng::DateTime utc);
std::string weekOf(eng::DateTime utc);
/// Day of the week; 0 is Sunday.
int weekday(eng::DateTime utc);

struct Duration {
  int days, hours, minutes;
};
Duration durationOf(int minutes);

/// From 18:00 to 22:59.
bool isEvening(eng::DateTime time);

}  // namespace game
