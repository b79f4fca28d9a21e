// The base of all game code that lives in the scene.
#pragma once

#include <functional>

#include "engine/scene/component.h"
#include "engine/scene/routine.h"

namespace eng {

class Collider;

/// Two colliders touching; `mine` is on the behaviour's own object.
struct Contact {
  Collider& mine;
  Collider& other;
};

/// A behaviour overrides the callbacks it needs. What a callback throws is logged and ends that callback
/// only.
class Behaviour : public Component {
 public:
  /// Runs a routine up to its first wait, inside this call. It ends with this behaviour and when the object
  /// is deactivated; on an inactive object it never begins.
  RoutineHandle start(Routine routine);
  /// The same for a lambda that is a routine: what it captured lives as long as the routine runs.
  template <std::invocable Lambda>
  RoutineHandle start(Lambda lambda) {
    return start(holding(std::move(lambda)));
  }
  /// Ends all routines and delayed calls of this behaviour. Those now running finish their step.
  void stopRoutines();
  /// Calls once after some seconds of game time, unless this behaviour ends first. Unlike a routine it also
  /// happens on an object that was deactivated.
  RoutineHandle later(float seconds, std::function<void()> call);

  Behaviour* asBehaviour() final { return this; }

 protected:
  /// Once, inside the call that makes the object, or at its first activation.
  virtual void created() {}
  /// Once, before the first frame or physics step, after all objects of a loaded scene were created.
  virtual void started() {}
  virtual void contactBegan(const Contact&) {}
  /// Also when one of the two is switched off or about to be destroyed; everything is still readable.
  virtual void contactEnded(const Contact&) {}
  /// The program went to the background (true) or came back.
  virtual void applicationPaused(bool /*paused*/) {}

 private:
  template <class Lambda>
  static Routine holding(Lambda lambda) {
    co_await lambda();
  }

  friend class Component;
  friend class Physics;
  friend class World;
  // Overridden like the others. Private, because the empty ones drop themselves from the lists of what to
  // call.
  virtual void frame();
  virtual void physicsStep();

  bool wasCreated_ = false;
  bool wasStarted_ = false;
};

}  // namespace eng
