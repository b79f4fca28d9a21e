// Server time, and how times and durations are written.
#pragma once

#include <limits>
#include <string>

#include "data/state/players_part.h"
#include "game.h"

namespace game {

/// Times are texts "yyyy-MM-dd HH:mm:ss"; the game service writes "/" in dates. Differences are whole units.
struct TimeState {
  inline static constexpr PlayersPart<TimeState> me{};

  static constexpr int kNotMeasured = std::numeric_limits<int>::min();

  std::string serverNowTime;         ///< at the last answer that told it
  int jetLagMinutes = kNotMeasured;  ///< device time less server time: -300 in New York
  void enterServerTime(const std::string& now);

  std::string GetLocalNowTime() const;
  std::string GetLocalNowDay() const;
  std::string GetNowJetTime() const;  ///< the server's time now; the device's until it was measured
  static std::string CsharpTimeFixToJsTime(const std::string& time);  ///< with "/" in the date
  static std::string JSTimeFixToCsharpTime(const std::string& time);  ///< with "-"

  // From then to the device's time now; below 0 when that is earlier. What has passed since a time of the
  // server is `jetLagMinutes` less
  int GetDifferTimeMinutes(const std::string& time) const;
  int GetDifferTimeSecond(const std::string& time) const;
  std::string GetDifferTimeString(const std::string& time) const;  ///< without sign

  static int TwoDifferTimeMinutes(const std::string& start, const std::string& end);
  /// -1 when start is earlier, 0 when equal or unknown, 1 when later.
  static int TwoDifferTimeSeconds(const std::string& start, const std::string& end);
  static int GetTowDateDifferMinutes(const std::string& start, const std::string& end);
  /// What is left until a time, in the player's language: "1d2h", and "5m" in the last hour.
  static std::string TimeLeft(int minutes);
  static std::string GetDifferTimeStringNotMinutes(const std::string& start, const std::string& end);
  static std::string MinutesReturnDateNoMin(int minutes);  ///< always days and hours
  /// "1d2h5m", beginning with the largest unit that isn't 0.
  static std::string MinutesReturnDate(int minutes);
  bool B_NowIsNight() const;  ///< from 18:00 to 22:59, at the server
};

}  // namespace game
