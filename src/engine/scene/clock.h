// The time services: game time, real time and the wall clock.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

namespace eng {

/// A date and time of day, counted in units of 100 nanoseconds since the start of year 1.
struct DateTime {
  std::int64_t ticks = 0;
  static constexpr std::int64_t kSecond = 10'000'000;

  struct Parts {
    int year, month, day, hour, minute, second;
  };
  Parts parts() const;
  /// "yyyy-MM-dd HH:mm:ss"
  std::string text() const;
  /// Takes "-" or "/" between the date's parts, and parts of one digit. A missing time of day is midnight.
  /// Returns false and leaves `to` alone when the text is no date.
  static bool parse(const std::string& text, DateTime& to);
  static DateTime of(const Parts& parts);

  DateTime plusSeconds(double seconds) const { return {ticks + std::int64_t(seconds * double(kSecond))}; }
  double secondsSince(const DateTime& earlier) const {
    return double(ticks - earlier.ticks) / double(kSecond);
  }
  auto operator<=>(const DateTime&) const = default;
};

/// A game frame always lasts the same real time, however fast the screen draws.
class Clock {
 public:
  static constexpr float kStep = 0.02f;  ///< game seconds of one physics step

  /// Real seconds of a game frame.
  float frameLength = 1.f / 60;

  /// How often the screen was drawn in the last second. Set by the window.
  float drawnPerSecond = 60;

  float timeScale() const { return timeScale_; }
  /// 0 to 3; values outside are clamped. At 0 frames go on, while physics steps and game time stand still.
  void setTimeScale(float scale);

  /// Game seconds of this frame, or of the step inside physicsStep().
  float delta() const { return delta_; }
  float realDelta() const { return frameLength; }
  int frame() const { return frame_; }
  double gameTime() const { return gameTime_; }
  /// Real seconds since the start of the run, counted in frames.
  double realTime() const { return realTime_; }

  DateTime localNow() const;
  DateTime utcNow() const;
  /// From now on the wall clock starts at this UTC time and follows the game's frames: for tests and headless
  /// runs.
  void setWallClock(DateTime utc);
  /// Minutes that local time is ahead of UTC, in the place of the computer's own.
  void setTimeZone(int minutes) { timeZone_ = minutes; }

 private:
  friend class World;
  float timeScale_ = 1;
  float delta_ = 0;
  int frame_ = 0;
  double gameTime_ = 0;
  double realTime_ = 0;
  bool simulated_ = false;
  DateTime wallStart_;
  double wallStartTime_ = 0;
  std::optional<int> timeZone_;
};

}  // namespace eng
