/*
 * Turns switches of a component or its object into callbacks and leads it to its end. settle()
 * compares working() with what was last told, so repeated calls do no harm. destroy() only queues
 * the component, while destroyNow() ends it at once and leaves its memory to that queue.
 */
#include "engine/scene/component.h"

#include "engine/base/type_name.h"
#include "engine/content/description.h"
#include "engine/scene/world_parts.h"

namespace eng {

std::string Component::describe() const {
  return object().path() + " (" + typeName(typeid(*this)) + ")";
}

const TypeInfo* Component::type() const {
  return TypeInfo::find(typeid(*this));
}

void Component::setEnabled(bool enabled) {
  enabled_ = enabled;
  settle();
}

bool Component::working() const {
  return enabled_ && !isOver_ && object_->active();
}

void Component::advance(float) {
  wantedCalls_ &= std::uint8_t(~Advances);
}

void Component::settle() {
  Behaviour* const behaviour = asBehaviour();
  if (behaviour && !isOver_) {
    if (!object_->active()) {
      world().parts().scheduler.stopAll(*behaviour, false);
    } else if (!std::exchange(behaviour->wasCreated_, true)) {
      // The flag is already set, so a settle() from inside created() does not call it again.
      guarded(*this, [&] { behaviour->created(); });
    }
  }
  const bool isWorking = working();  // now, after the callback
  if (isWorking == toldWorking_) return;
  toldWorking_ = isWorking;
  if (isWorking) world().parts().enlist(*this);
  guarded(*this, [&] { workingChanged(isWorking); });
}

void Component::destroy() {
  if (std::exchange(ending_, true)) return;
  world().parts().endingComponents.push_back(this);
}

void Component::destroyNow() {
  if (retired()) return;
  destroy();  // for its memory
  // Must come before settle(), which then finds the component not working, tells it so, and no
  // longer runs created().
  isOver_ = true;
  settle();
  retire();
  world().parts().scheduler.stopAll(*this);  // after which none can begin
}

}  // namespace eng
