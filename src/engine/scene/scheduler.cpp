/*
 * Runs routines: starts them, parks them by what they wait for, and resumes them when that comes.
 * The states are shared by handles, wait lists and a list per owner, and the coroutine is
 * destroyed as soon as the routine finishes. An entry left in a wait list is then skipped when its
 * turn comes. Timed waits carry their lateness into the next one.
 */
#include "engine/scene/scheduler.h"

#include "engine/scene/world_parts.h"

namespace eng {

namespace {

/// Seconds by which a wait may end early, so that sums of frames reach the end that they are meant to reach.
constexpr double kTolerance = 1e-4;

// Both parameters are taken by value, so they live in the coroutine until the call is due.
Routine callAfter(float time, std::function<void()> call) {
  co_await seconds(time);
  call();
}

}  // namespace

Wait nextFrame() {
  return {Wait::For::Frame};
}
Wait frameEnd() {
  return {Wait::For::FrameEnd};
}
Wait nextStep() {
  return {Wait::For::PhysicsStep};
}
Wait seconds(float seconds) {
  return {Wait::For::GameTime, seconds};
}
Wait realSeconds(float seconds) {
  return {Wait::For::RealTime, seconds};
}
Wait untilTrue(std::function<bool()> condition) {
  return {Wait::For::Condition, 0, std::move(condition)};
}
Wait ended(const RoutineHandle& routine) {
  return untilTrue([routine] { return !routine.running(); });
}

bool RoutineHandle::running() const {
  return state_ && state_->outermost && !state_->stopped;
}

void RoutineHandle::stop() {
  if (running()) world().parts().scheduler.stop(state_);
}

// Frees a routine that never started, or an inner one whose awaiting routine is done with it.
// Scheduler::start empties coroutine_ and takes over its end.
Routine::~Routine() {
  if (coroutine_) coroutine_.destroy();
}

RoutineHandle Scheduler::start(Entity& owner, Routine routine, bool isCall) {
  const State state = std::make_shared<RoutineState>();
  state->owner = &owner;
  state->outermost = state->innermost = std::exchange(routine.coroutine_, {});
  state->outermost.promise().state = state.get();
  state->isCall = isCall;
  std::vector<State>& siblings = byOwner_[&owner];
  state->place = siblings.size();
  siblings.push_back(state);
  // The first step runs at once, before the caller has the handle.
  resume(state);
  RoutineHandle handle;
  handle.state_ = state;
  return handle;
}

RoutineHandle Scheduler::callLater(Entity& owner, float seconds, std::function<void()> call) {
  return start(owner, callAfter(seconds, std::move(call)), true);
}

void Scheduler::resume(const State& state) {
  if (!state->outermost) return;  // stopped while it waited
  state->inStep = true;
  // Goes on until a wait really holds the routine up. Awaiting an inner routine only changes
  // innermost, so that part runs on the next turn; when it ends, innermost is the outer one again.
  // A condition already met doesn't interrupt either.
  while (!state->stopped && state->innermost && !(state->wait && beginWait(state))) {
    state->wait.reset();
    state->innermost.resume();
  }
  state->inStep = false;
  if (state->stopped || !state->innermost) finish(state);
}

void Scheduler::resumeAfterWait(const State& state, double late) {
  state->wait.reset();
  state->late = late;
  resume(state);
}

// Returns true when the routine is parked and false when it can go on at once.
bool Scheduler::beginWait(const State& state) {
  const Wait& wait = *state->wait;
  switch (wait.what) {
    case Wait::For::Frame:
      nextFrame_.push_back(state);
      break;
    case Wait::For::FrameEnd:
      frameEnd_.push_back(state);
      break;
    case Wait::For::PhysicsStep:
      nextStep_.push_back(state);
      break;
    case Wait::For::GameTime:
      waitInQueue(gameTime_, clock_.gameTime(), state);
      break;
    case Wait::For::RealTime:
      waitInQueue(realTime_, clock_.realTime(), state);
      break;
    case Wait::For::Condition: {
      bool met = false;
      // A test that throws ends the routine: resume sees the flag and finishes it.
      if (!guarded(*state->owner, [&] { met = wait.condition(); })) state->stopped = true;
      if (met) return false;
      conditions_.push_back(state);
      break;
    }
  }
  return true;
}

void Scheduler::waitInQueue(TimedQueue& queue, double now, const State& state) {
  const float time = state->wait->seconds;
  if (time <= 0) {
    nextFrame_.push_back(state);
  } else {
    // Counts from when the last wait was due: if that was 1.0 and was noticed at 1.03, a wait of
    // 0.5 ends at 1.5, not 1.53.
    queue.push({now - state->late + double(time), ++lastOrder_, state});
  }
}

void Scheduler::stop(const State& state) {
  if (state->inStep) {
    // A coroutine can't be destroyed in the middle of its own step, so resume does it afterwards.
    state->stopped = true;
  } else {
    finish(state);
  }
}

// Takes the state by value to keep it alive, as the list entry goes away here. Emptying outermost
// first makes a second call do nothing.
void Scheduler::finish(State state) {
  const Routine::Coroutine coroutine = std::exchange(state->outermost, {});
  if (!coroutine) return;
  const auto siblings = byOwner_.find(state->owner);
  std::vector<State>& states = siblings->second;
  // Fills the gap with the last entry instead of shifting the rest: of four, when place 1 ends,
  // the one at place 3 moves there.
  states.back()->place = state->place;
  states[state->place] = states.back();
  states.pop_back();
  if (states.empty()) byOwner_.erase(siblings);
  coroutine.destroy();  // last, because what it held may start and stop others
}

void Scheduler::stopAll(const Entity& owner, bool withCalls) {
  const auto found = byOwner_.find(&owner);
  if (found == byOwner_.end()) return;
  // Works on a copy, because each stop changes the owner's list.
  const std::vector<State> states = found->second;
  for (const State& state : states) {
    if (withCalls || !state->isCall) stop(state);
  }
}

// Destroying a routine may start others, so this repeats until no owner is left.
void Scheduler::stopEverything() {
  while (!byOwner_.empty()) stopAll(*byOwner_.begin()->first);
}

void Scheduler::resumeAll(std::vector<State>& states) {
  // Empties the list first: routines that wait again while this round runs join the next one.
  const std::vector<State> round = std::exchange(states, {});
  for (const State& state : round) resumeAfterWait(state);
}

void Scheduler::resumeTimed() {
  while (resumeFirst(gameTime_, clock_.gameTime()) || resumeFirst(realTime_, clock_.realTime())) {
  }
}

bool Scheduler::resumeFirst(TimedQueue& queue, double now) {
  // With the tolerance, a wait due at 1.0 ends at 0.99995. The lateness is then slightly negative,
  // which keeps the next due time exact.
  if (queue.empty() || queue.top().due > now + kTolerance) return false;
  const Timed first = queue.top();
  queue.pop();
  resumeAfterWait(first.state, now - first.due);
  return true;
}

void Scheduler::resumeDue() {
  resumeAll(frame_);
  resumeTimed();
  const std::vector<State> round = std::exchange(conditions_, {});
  for (const State& state : round) {
    // A condition has no due time, so a timed wait after it counts from now. The wait itself stays
    // set.
    state->late = 0;
    resume(state);  // which tests again
  }
  resumeTimed();  // the short waits that have just begun
}

}  // namespace eng
