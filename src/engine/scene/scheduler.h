// Runs all routines: keeps what they wait for and resumes them when it has come.
#pragma once

#include <queue>
#include <unordered_map>
#include <vector>

#include "engine/scene/clock.h"
#include "engine/scene/routine.h"

namespace eng {

class Scheduler {
 public:
  explicit Scheduler(const Clock& clock) : clock_(clock) {}

  /// Runs the first step. Whoever ends the owner calls stopAll first.
  RoutineHandle start(Entity& owner, Routine routine, bool isCall = false);
  /// Calls once after some seconds of game time, also when the owner is inactive by then.
  RoutineHandle callLater(Entity& owner, float seconds, std::function<void()> call);
  void stop(const std::shared_ptr<RoutineState>& state);
  void stopAll(const Entity& owner, bool withCalls = true);
  void stopEverything();

  // The moments of a frame, in this order
  void beginFrame() { frame_.swap(nextFrame_); }
  void beginStep() { resumeAll(nextStep_); }
  void resumeDue();
  void endFrame() { resumeAll(frameEnd_); }

 private:
  using State = std::shared_ptr<RoutineState>;
  struct Timed {
    double due;
    std::uint64_t order;  ///< of equals, the one that waits longer comes first
    State state;
    bool operator<(const Timed& other) const {
      return due != other.due ? due > other.due : order > other.order;
    }
  };
  using TimedQueue = std::priority_queue<Timed>;

  /// Goes on until it waits or ends. A condition that it waits for is tested first.
  void resume(const State& state);
  void resumeAfterWait(const State& state, double late = 0);
  void resumeAll(std::vector<State>& states);
  void resumeTimed();
  bool resumeFirst(TimedQueue& queue, double now);
  /// Returns false when there is nothing to wait for.
  bool beginWait(const State& state);
  void waitInQueue(TimedQueue& queue, double now, const State& state);
  void finish(State state);

  const Clock& clock_;
  std::unordered_map<const Entity*, std::vector<State>> byOwner_;
  std::vector<State> nextFrame_, frame_, frameEnd_, nextStep_, conditions_;
  TimedQueue gameTime_, realTime_;
  std::uint64_t lastOrder_ = 0;
};

}  // namespace eng
