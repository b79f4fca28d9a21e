/*
 * Paces the game against the steady clock and fills the spare time with drawing. Each pass of
 * frame may draw, sleeps until due_, reads the input, runs the world and then updates the sound.
 * Closing the window leaves play by way of the exception Closed.
 */
#include "app/window_loop.h"

#include <thread>

#include "battle/field/game_manager.h"
#include "engine/io/stores.h"
#include "engine/scene/world.h"

namespace game {

using SteadyClock = std::chrono::steady_clock;

void WindowLoop::frame() {
  constexpr int kMostFrames = 4;
  const auto length = std::chrono::duration_cast<SteadyClock::duration>(
      std::chrono::duration<double>(world_.clock.frameLength));

  if (SteadyClock::now() < due_ || sinceDrawing_ >= kMostFrames) {
    view_.draw();
    sinceDrawing_ = 0;
    const Time now = SteadyClock::now();
    const float rate = 1 / std::chrono::duration<float>(now - lastDrawing_).count();
    // Moves a twentieth of the way to the latest rate, so one slow drawing hardly shows: 60 with a
    // reading of 30 becomes 58.5.
    world_.clock.drawnPerSecond += (rate - world_.clock.drawnPerSecond) * 0.05f;
    lastDrawing_ = now;
  }
  waitInBackground();
  std::this_thread::sleep_until(due_);
  // Limits the backlog: ten frames late, due_ becomes now less three lengths plus one, two lengths
  // ago.
  due_ = std::max(due_, SteadyClock::now() - (kMostFrames - 1) * length) + length;

  view_.window().readEvents(world_.input());
  if (view_.window().closeWanted()) {
    world_.stores().preferences.set(kWindowPlace, view_.window().place());
    throw Closed();
  }
  world_.frame();
  speaker_.update(world_.sound());
  ++sinceDrawing_;
}

void WindowLoop::play() {
  while (true) {
    frame();
    const Ref<GameManager>& battle = GameManager::gameManager;
    const bool isLeft = view_.window().isLeft();
    view_.window().keepScreenOn(battle && !isLeft);  // a battle is watched for minutes
    if (battle && isLeft) battle->TimeStop();
  }
}

void WindowLoop::waitInBackground() {
  if (!view_.window().inBackground()) return;
  world_.setPaused(true);
  speaker_.pause(true);
  while (view_.window().inBackground() && !view_.window().closeWanted()) {
    std::this_thread::sleep_for(std::chrono::milliseconds(50));
    view_.window().readEvents(world_.input());
  }
  speaker_.pause(false);
  world_.setPaused(false);
  // Time spent in the background isn't caught up.
  due_ = SteadyClock::now();
}

}  // namespace game
