/*
 * Measures how far the device's clock is from the server's, compares times with the clock, and
 * writes durations in the player's language. `enterServerTime` supplies the lag that
 * `GetNowJetTime` takes off again. The functions for differences reduce two times to minutes or
 * seconds, and those for texts split minutes into days, hours and minutes before adding translated
 * units.
 */
#include "data/state/time_state.h"

#include "engine/base/log.h"
#include "rules/times.h"
#include "ui/lg.h"

namespace game {

namespace {

std::string withUnit(int number, const char* term) {
  return std::to_string(number) + LG::St(term);
}
std::string daysAndHours(Duration duration) {
  return withUnit(duration.days, "L_tian") + withUnit(duration.hours, "L_xiaoshi");
}
std::string withMinutes(Duration duration) {
  return withUnit(duration.minutes, "L_fenzhong");
}

std::string replaced(std::string text, char from, char to) {
  std::ranges::replace(text, from, to);
  return text;
}

}  // namespace

void TimeState::enterServerTime(const std::string& now) {
  serverNowTime = JSTimeFixToCsharpTime(now);
  DateTime time;
  // A text that can't be parsed leaves the former lag in place, though `serverNowTime` has already
  // changed.
  if (DateTime::parse(now, time)) jetLagMinutes = nearestMinutes(time, gameClock().localNow());
}

std::string TimeState::GetLocalNowTime() const {
  return gameClock().localNow().text();
}

std::string TimeState::GetLocalNowDay() const {
  // The first ten characters are the date, "yyyy-MM-dd".
  return GetLocalNowTime().substr(0, 10);
}

std::string TimeState::GetNowJetTime() const {
  // `kNotMeasured` is the smallest int and would shift the time by thousands of years if it were
  // used as a lag.
  const int lag = jetLagMinutes == kNotMeasured ? 0 : jetLagMinutes;
  // With a lag of -300, 18000 seconds are added: 07:00 on the device becomes 12:00.
  return gameClock().localNow().plusSeconds(-60. * lag).text();
}

std::string TimeState::CsharpTimeFixToJsTime(const std::string& time) {
  return replaced(time, '-', '/');
}

std::string TimeState::JSTimeFixToCsharpTime(const std::string& time) {
  return replaced(time, '/', '-');
}

int TimeState::GetDifferTimeMinutes(const std::string& time) const {
  // An empty time gives 0, the same as a time that is now.
  return time.empty() ? 0 : wholeMinutes(timeOf(time), gameClock().localNow());
}

int TimeState::GetDifferTimeSecond(const std::string& time) const {
  if (time.empty()) {
    log::info("saveTimeString的内容是null或者空");
    return 0;
  }
  return int(wholeSeconds(timeOf(time), gameClock().localNow()));
}

std::string TimeState::GetDifferTimeString(const std::string& time) const {
  // The sign goes before the split, so days, hours and minutes are all counted from a positive
  // number.
  const Duration duration = durationOf(std::abs(wholeMinutes(timeOf(time), gameClock().localNow())));
  return daysAndHours(duration) + withMinutes(duration);
}

int TimeState::TwoDifferTimeMinutes(const std::string& start, const std::string& end) {
  return wholeMinutes(timeOf(start), timeOf(end));
}

// Gives an order and not a number of seconds, whatever the distance between the two times.
int TimeState::TwoDifferTimeSeconds(const std::string& start, const std::string& end) {
  if (start.empty() || end.empty()) return 0;
  const DateTime first = timeOf(start), second = timeOf(end);
  return first < second ? -1 : first > second ? 1 : 0;
}

int TimeState::GetTowDateDifferMinutes(const std::string& start, const std::string& end) {
  return std::abs(TwoDifferTimeMinutes(start, end));
}

std::string TimeState::TimeLeft(int minutes) {
  constexpr int kHour = 60;
  // 59 minutes are written as "59m", 60 as "0d1h", and 135 as "0d2h" with the rest dropped.
  return minutes < kHour ? MinutesReturnDate(minutes) : MinutesReturnDateNoMin(minutes);
}

std::string TimeState::GetDifferTimeStringNotMinutes(const std::string& start, const std::string& end) {
  return TimeLeft(GetTowDateDifferMinutes(start, end));
}

std::string TimeState::MinutesReturnDate(int minutes) {
  const Duration duration = durationOf(minutes);
  // Smaller units stay even when they are 0: 1445 minutes give "1d0h5m", 125 give "2h5m".
  if (duration.days > 0) return daysAndHours(duration) + withMinutes(duration);
  if (duration.hours > 0) return withUnit(duration.hours, "L_xiaoshi") + withMinutes(duration);
  return withMinutes(duration);
}

std::string TimeState::MinutesReturnDateNoMin(int minutes) {
  return daysAndHours(durationOf(minutes));
}

bool TimeState::B_NowIsNight() const {
  // Goes by UTC, so neither the device's time zone nor `jetLagMinutes` plays a part.
  return isEvening(gameClock().utcNow());
}

}  // namespace game
