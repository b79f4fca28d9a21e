/*
 * Parses times, measures the distance between them and names UTC days and weeks. The differences
 * all build on wholeSeconds, and isOver builds on secondsSince, so it shares the tolerance for
 * clocks that differ.
 */
#include "rules/times.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace game {

eng::DateTime timeOf(const std::string& text) {
  eng::DateTime time;
  if (!eng::DateTime::parse(text, time)) throw std::invalid_argument("no time: \"" + text + "\"");
  return time;
}

std::int64_t wholeSeconds(eng::DateTime start, eng::DateTime end) {
  // Division cuts towards 0: 1.5 seconds before the start is -1, not -2.
  return (end.ticks - start.ticks) / eng::DateTime::kSecond;
}

int wholeMinutes(eng::DateTime start, eng::DateTime end) {
  return int(wholeSeconds(start, end) / 60);
}

int nearestMinutes(eng::DateTime start, eng::DateTime end) {
  return int(std::lround(double(wholeSeconds(start, end)) / 60));
}

std::int64_t secondsSince(eng::DateTime start, eng::DateTime now) {
  const std::int64_t passed = wholeSeconds(start, now);
  if (passed < -60) return kLongAgo;
  return std::max<std::int64_t>(0, passed);
}

bool isOver(eng::DateTime start, int minutes, eng::DateTime now) {
  // Widened before multiplying, so that many minutes can't overflow an int.
  return secondsSince(start, now) >= std::int64_t(minutes) * 60;
}

std::string dayOf(eng::DateTime utc) {
  return utc.text().substr(0, 10);
}

std::string weekOf(eng::DateTime utc) {
  const std::int64_t day = utc.ticks / kDay;  // the first of all was a Monday
  // Day 9 is a Wednesday: 9 - 9 % 7 = 7, the Monday before it.
  return dayOf({(day - day % 7) * kDay});
}

int weekday(eng::DateTime utc) {
  // Day 0, a Monday, gives 1; day 6, a Sunday, gives 0.
  return int((utc.ticks / kDay + 1) % 7);
}

Duration durationOf(int minutes) {
  // 1500 minutes are 1 day, 1 hour and 0 minutes.
  return {minutes / 1440, minutes % 1440 / 60, minutes % 60};
}

bool isEvening(eng::DateTime time) {
  const int hour = time.parts().hour;
  return hour >= 18 && hour < 23;
}

}  // namespace game
