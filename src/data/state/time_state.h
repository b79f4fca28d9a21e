// Server time, and how times and durations are written.
#pragma once

#include <string>

#include "game.h"

namespace game {

/// Times are texts "yyyy-MM-dd HH:mm:ss"; the game service writes "/" in dates. Differences are whole units.
struct TimeState {
  std::string serverNowTime;  ///< at the last answer that told it
  int serverWeek = 0;
  int jetLagMinutes = -99;  ///< device time less server time; -99: not measured yet

  std::string GetLocalNowTime() const;
  std::string GetLocalNowDay() const;
  std::string GetNowJetTime() const;  ///< the server's time now
  static std::string CsharpTimeFixToJsTime(std::string time);
  static std::string JSTimeFixToCsharpTime(std::string time);

  // To the device's time now, without sign
  int GetDifferTimeMinutes(const std::string& time) const;
  int GetDifferTimeSecond(const std::string& time) const;
  std::string GetDifferTimeString(const std::string& time) const;

  static int TwoDifferTimeMinutes(const std::string& start, const std::string& end);
  /// -1 when start is earlier, 0 when equal or unknown, 1 when later.
  static int TwoDifferTimeSeconds(const std::string& start, const std::string& end);
  static int GetTowDateDifferMinutes(const std::string& start, const std::string& end);
  std::string GetDifferTimeStringNotMinutes(const std::string& start, const std::string& end) const;
  /// "1d 2h 5m", largest unit first.
  std::string MinutesReturnDate(int minutes) const;
  std::string MinutesReturnDateNoMin(int minutes) const;
  bool B_NowIsNight() const;
  /// Asks the game service to store its present time for the account.
  void SaveDataNowTimeToCloud();
};

}  // namespace game
