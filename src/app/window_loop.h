// Game frames at their time, with drawings in between.
#pragma once

#include <chrono>

#include "engine/view/speaker.h"
#include "engine/view/view.h"

namespace game {
using namespace eng;

/// The preference that keeps Window::place for the next start.
inline constexpr char kWindowPlace[] = "window";

/// A game frame always lasts the same real time, however fast the screen draws. On a slow machine up to 4 of
/// them run between two drawings; further time is dropped, so that the game goes on slower.
class WindowLoop {
 public:
  WindowLoop(World& world, View& view) : world_(world), view_(view) {}

  /// Thrown when the player closed the window.
  struct Closed {};

  /// Draws while there is time, and runs one game frame when it is due.
  void frame();
  /// By hand, until the window is closed. While the player is at another window a battle waits; the lobby and
  /// scripts go on.
  void play();

 private:
  using Time = std::chrono::steady_clock::time_point;
  void waitInBackground();

  World& world_;
  View& view_;
  Speaker speaker_;
  Time due_ = std::chrono::steady_clock::now();  ///< when the next game frame is to run
  int sinceDrawing_ = 0;                         ///< game frames
  Time lastDrawing_ = due_;
};

}  // namespace game
