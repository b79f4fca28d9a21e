/*
 * Gives each entity a slot and an instance id, and reports failures for callbacks and references.
 * References compare their generation with the slot's, so retiring an entity makes them all absent
 * at once and frees the slot for another.
 */
#include "engine/scene/ref.h"

#include <deque>

#include "engine/base/log.h"
#include "engine/base/type_name.h"

namespace eng {

namespace {

/// Never freed, so that the oldest reference can still look into its slot.
struct Slots {
  // A deque, because growing at its end leaves the addresses of earlier slots valid.
  std::deque<EntitySlot> all;
  std::vector<EntitySlot*> free;

  static Slots& get() {
    static Slots& slots = *new Slots;
    return slots;
  }
  EntitySlot* take() {
    if (free.empty()) return &all.emplace_back();
    EntitySlot* const slot = free.back();
    free.pop_back();
    return slot;
  }
};

int lastInstanceId = 0;

}  // namespace

Entity::Entity() : slot_(Slots::get().take()), instanceId_(++lastInstanceId) {
  slot_->entity = this;
}

Entity::~Entity() {
  retire();
}

void Entity::retire() {
  // Allows a second call: the destructor retires again what was retired early.
  if (!slot_) return;
  slot_->entity = nullptr;
  ++slot_->generation;
  Slots::get().free.push_back(slot_);
  slot_ = nullptr;
}

void logFailure(const Entity& owner) {
  std::string what = "something that is no std::exception was thrown";
  try {
    // Throws the current exception again to learn its type, which works only while one is being
    // handled.
    throw;
  } catch (const std::exception& failure) {
    what = failure.what();
  } catch (...) {
  }
  log::error(owner.describe() + ": " + what);
}

void throwAbsent(const std::type_info& type, bool wasSet) {
  throw Absent(typeName(type) + (wasSet ? " is gone" : " was never set"));
}

}  // namespace eng
