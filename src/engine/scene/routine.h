// Timed routines: coroutines of a behaviour that wait for frames, time or each other.
//
//   Routine UI_Store::refreshIE() {
//     co_await seconds(0.5f);
//     grid->setActive(true);
//   }
//   start(refreshIE());
#pragma once

#include <coroutine>
#include <functional>
#include <memory>
#include <type_traits>
#include <utility>

namespace eng {

class Behaviour;
class Scheduler;
struct RoutineState;  // shared by the running routine and its handles

/// What a routine can wait for. Made by the functions below.
struct Wait {
  enum class For { Frame, FrameEnd, PhysicsStep, GameTime, RealTime, Condition };
  For what = For::Frame;
  float seconds = 0;
  std::function<bool()> condition = {};
};

/// Tells whether a routine still runs, and stops it. Copies speak of the same routine.
class RoutineHandle {
 public:
  RoutineHandle() = default;
  bool running() const;
  /// From inside the routine itself: it finishes its step and never resumes.
  void stop();

 private:
  friend class Scheduler;
  std::shared_ptr<RoutineState> state_;
};

/// A routine that has not begun. Behaviour::start begins it; awaiting it inside another routine runs it as
/// part of that one. What it throws is logged and ends it alone: whoever awaits it goes on. It keeps its
/// arguments, but not what a lambda captured: give the lambda itself to Behaviour::start for that.
class [[nodiscard]] Routine {
 public:
  struct promise_type;
  using Coroutine = std::coroutine_handle<promise_type>;

  explicit Routine(Coroutine coroutine) : coroutine_(coroutine) {}
  Routine(Routine&& other) noexcept : coroutine_(std::exchange(other.coroutine_, {})) {}
  Routine& operator=(Routine&&) = delete;
  ~Routine();

 private:
  friend class Scheduler;
  Coroutine coroutine_;
};

/// The next frame.
Wait nextFrame();
/// After all callbacks and the layout of this frame.
Wait frameEnd();
/// The next physics step.
Wait nextStep();
/// Game time, which follows the time scale. A wait that follows another begins when that one was due, not at
/// the frame that noticed it: so a loop keeps its pace whatever frames last, and short waits may pass several
/// times in one.
Wait seconds(float seconds);
/// Real time, whatever the time scale.
Wait realSeconds(float seconds);
/// Tested at once, then every frame. What the test throws ends the routine.
Wait untilTrue(std::function<bool()> condition);
template <class Condition>
Wait until(Condition&& condition) {
  static_assert(
      std::is_lvalue_reference_v<Condition> || std::is_trivially_destructible_v<Condition>,
      "GCC 12 destroys twice what a lambda inside co_await captures: give the condition a name first");
  return untilTrue(std::function<bool()>(std::forward<Condition>(condition)));
}
/// Until the routine ended, in whatever way.
Wait ended(const RoutineHandle& routine);

}  // namespace eng

#include "engine/scene/routine_promise.h"
