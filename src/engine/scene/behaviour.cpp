/*
 * Hands routines and delayed calls to the world's scheduler under this behaviour's name.
 */
#include "engine/scene/behaviour.h"

#include "engine/scene/world_parts.h"

namespace eng {

RoutineHandle Behaviour::start(Routine routine) {
  if (!object().active() || retired()) return {};
  return world().parts().scheduler.start(*this, std::move(routine));
}

void Behaviour::stopRoutines() {
  world().parts().scheduler.stopAll(*this);
}

RoutineHandle Behaviour::later(float seconds, std::function<void()> call) {
  if (retired()) return {};
  return world().parts().scheduler.callLater(*this, seconds, std::move(call));
}

// Runs when a derived class has no frame() of its own; with the bit cleared, CallList::dropIdle()
// forgets the component.
void Behaviour::frame() {
  wantedCalls_ &= std::uint8_t(~Frames);
}
void Behaviour::physicsStep() {
  wantedCalls_ &= std::uint8_t(~Steps);
}

}  // namespace eng
