#include "rules/times.h"

#include <stdexcept>

namespace game {

eng::DateTime timeOf(const std::string& text) {
  eng::DateTime time;
  if (!eng::DateTime::parse(text, time)) throw std::invalid_argument("no time: \"" + text + "\"");
  return time;
}

std::int64_t wholeSeconds(eng::DateTime start, eng::DateTime end) {
  return (end.ticks - start.ticks) / eng::DateTime::kSecond;
}

int wholeMinutes(eng::DateTime start, eng::DateTime end) {
  return int(wholeSeconds(start, end) / 60);
}

Duration durationOf(int minutes) {
  return {minutes / 1440, minutes % 1440 / 60, minutes % 60};
}

bool isEvening(eng::DateTime time) {
  const int hour = time.parts().hour;
  return hour >= 18 && hour < 23;
}

}  // namespace game
