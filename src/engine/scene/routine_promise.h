// How the compiler turns a function that returns Routine into a coroutine. Included by routine.h.
#pragma once

#include <exception>
#include <utility>

namespace eng {

struct Routine::promise_type {
  Wait wait;                   ///< what the routine waits for while it is suspended
  Coroutine inner;             ///< the routine that this one awaits as a part of itself
  Coroutine outer;             ///< the routine that awaits this one
  std::exception_ptr failure;  ///< what ended it early

  Routine get_return_object() { return Routine(Coroutine::from_promise(*this)); }
  std::suspend_always initial_suspend() noexcept { return {}; }
  std::suspend_always final_suspend() noexcept { return {}; }
  void return_void() {}
  void unhandled_exception() { failure = std::current_exception(); }

  struct WaitAwaiter {
    Wait wait;
    bool await_ready() const { return false; }
    void await_suspend(Coroutine coroutine) { coroutine.promise().wait = std::move(wait); }
    void await_resume() const {}
  };
  struct InnerAwaiter {
    Routine routine;
    bool await_ready() const { return false; }
    Coroutine await_suspend(Coroutine coroutine) {
      coroutine.promise().inner = routine.coroutine_;
      routine.coroutine_.promise().outer = coroutine;
      return routine.coroutine_;
    }
    void await_resume() const {
      if (routine.coroutine_.promise().failure) std::rethrow_exception(routine.coroutine_.promise().failure);
    }
  };
  WaitAwaiter await_transform(Wait what) { return {std::move(what)}; }
  InnerAwaiter await_transform(Routine routine) { return {std::move(routine)}; }
};

}  // namespace eng
