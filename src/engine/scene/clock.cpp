/*
 * Converts between ticks and calendar dates by counting days from the first of year 1, and tells
 * the wall time. utcNow() reads the system clock until setWallClock() ties it to realTime_;
 * localNow() adds an offset to whatever utcNow() answers.
 */
#include "engine/scene/clock.h"

#include <chrono>
#include <cstdio>
#include <ctime>

namespace eng {

namespace {

using Days = std::chrono::sys_days;
constexpr Days kFirstDay = std::chrono::year(1) / 1 / 1;
constexpr std::int64_t kDay = 24 * 60 * 60 * DateTime::kSecond;

}  // namespace

DateTime::Parts DateTime::parts() const {
  // Whole days give the date and the remainder the time: 864,000,000,000 ticks are 2 January of
  // year 1, at midnight.
  const std::chrono::year_month_day day(kFirstDay + std::chrono::days(ticks / kDay));
  const int second = int(ticks % kDay / kSecond);
  return {int(day.year()), int(unsigned(day.month())), int(unsigned(day.day())),
          second / 3600,   second / 60 % 60,           second % 60};
}

DateTime DateTime::of(const Parts& parts) {
  const Days day = std::chrono::year(parts.year) / parts.month / parts.day;
  const std::int64_t seconds = parts.hour * 3600 + parts.minute * 60 + parts.second;
  return {(day - kFirstDay).count() * kDay + seconds * kSecond};
}

std::string DateTime::text() const {
  const Parts now = parts();
  char text[64];
  std::snprintf(text, sizeof text, "%04d-%02d-%02d %02d:%02d:%02d", now.year, now.month, now.day, now.hour,
                now.minute, now.second);
  return text;
}

bool DateTime::parse(const std::string& text, DateTime& to) {
  std::string dashed = text;
  std::replace(dashed.begin(), dashed.end(), '/', '-');
  Parts parts{};
  int dateEnd = 0, end = 0;
  std::sscanf(dashed.c_str(), "%4d-%2d-%2d%n %2d:%2d:%2d%n", &parts.year, &parts.month, &parts.day, &dateEnd,
              &parts.hour, &parts.minute, &parts.second, &end);
  // Each %n stores its position only if all before it matched, and the text must end there.
  // "2024-1-5" passes with dateEnd 8; "2024-1-5 10:30" fails, as end stays 0 and 8 is not 14.
  if (dateEnd == 0 || std::size_t(end ? end : dateEnd) != text.size()) return false;
  const std::chrono::year_month_day day = std::chrono::year(parts.year) / parts.month / parts.day;
  const auto within = [](int value, int limit) { return value >= 0 && value < limit; };
  // ok() refuses days the month lacks, such as 30 February, before of() would count them.
  if (!day.ok() || parts.year < 1 || !within(parts.hour, 24) || !within(parts.minute, 60) ||
      !within(parts.second, 60)) {
    return false;
  }
  to = of(parts);
  return true;
}

void Clock::setTimeScale(float scale) {
  timeScale_ = std::clamp(scale, 0.f, 3.f);
}

DateTime Clock::utcNow() const {
  if (simulated_) return wallStart_.plusSeconds(realTime_ - wallStartTime_);
  using Ticks =
      std::chrono::duration<std::int64_t, std::ratio<1, DateTime::kSecond>>;  // nanoseconds overflow
  const auto sinceEpoch =
      std::chrono::duration_cast<Ticks>(std::chrono::system_clock::now().time_since_epoch());
  // The system clock counts from 1970, where the first day is a negative number of days, so
  // subtracting it adds the years before.
  return {sinceEpoch.count() - kFirstDay.time_since_epoch().count() * kDay};
}

DateTime Clock::localNow() const {
  if (timeZone_) return utcNow().plusSeconds(60. * *timeZone_);
  const std::time_t now = std::time(nullptr);
  std::tm local{};
  localtime_r(&now, &local);
  return utcNow().plusSeconds(double(local.tm_gmtoff));
}

void Clock::setWallClock(DateTime utc) {
  simulated_ = true;
  wallStart_ = utc;
  // Only real time that passes from here on is added, so the clock reads exactly `utc` now, even
  // in the middle of a run.
  wallStartTime_ = realTime_;
}

}  // namespace eng
