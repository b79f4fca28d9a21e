// How the compiler turns a function that returns Routine into a coroutine. Included by routine.h.
#pragma once

#include <optional>

#include "engine/scene/ref.h"

namespace eng {

/// A started routine, together with the routines that it awaits as parts of itself.
struct RoutineState {
  Entity* owner = nullptr;       ///< outlives the routine
  Routine::Coroutine outermost;  ///< empty once the routine has ended
  Routine::Coroutine innermost;  ///< the part that goes on next; empty after the last step
  std::optional<Wait> wait;      ///< until then
  double late = 0;               ///< seconds since the last wait was due, for short waits in a row
  bool inStep = false;
  bool stopped = false;   ///< from inside its own step, after which it is freed
  bool isCall = false;    ///< a delayed call, which happens on inactive objects too
  std::size_t place = 0;  ///< among the owner's routines
};

struct Routine::promise_type {
  RoutineState* state = nullptr;
  Coroutine outer;  ///< the routine that awaits this one

  Routine get_return_object() { return Routine(Coroutine::from_promise(*this)); }
  std::suspend_always initial_suspend() noexcept { return {}; }
  auto final_suspend() noexcept {
    state->innermost = outer;
    return std::suspend_always();
  }
  void return_void() {}
  void unhandled_exception() { logFailure(*state->owner); }

  struct WaitAwaiter {
    Wait wait;
    bool await_ready() const { return false; }
    void await_suspend(Coroutine coroutine) { coroutine.promise().state->wait = std::move(wait); }
    void await_resume() const {}
  };
  struct InnerAwaiter {
    Routine routine;
    bool await_ready() const { return false; }
    void await_suspend(Coroutine coroutine) {
      promise_type& inner = routine.coroutine_.promise();
      inner.outer = coroutine;
      inner.state = coroutine.promise().state;
      inner.state->innermost = routine.coroutine_;
    }
    void await_resume() const {}
  };
  WaitAwaiter await_transform(Wait what) { return {std::move(what)}; }
  InnerAwaiter await_transform(Routine routine) { return {std::move(routine)}; }
};

}  // namespace eng
