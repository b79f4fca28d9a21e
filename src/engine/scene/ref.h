// References to scene objects and their components that notice when their target is gone.
#pragma once

#include <concepts>
#include <cstdint>
#include <functional>
#include <stdexcept>
#include <string>
#include <typeinfo>

namespace eng {

class Entity;

/// Where a reference finds its target. Slots are used again, so each use has its own generation.
struct EntitySlot {
  Entity* entity = nullptr;
  std::uint32_t generation = 0;
};

/// Thrown when an absent object is used. It ends the running callback only.
class Absent : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

/// Anything that a Ref can point to: scene objects and their components.
class Entity {
 public:
  Entity(const Entity&) = delete;
  Entity& operator=(const Entity&) = delete;
  virtual ~Entity();

  /// Unique in this run of the program and never used again.
  int instanceId() const { return instanceId_; }
  /// Names it in messages, for example "Canvas/UI_Bag (Button)".
  virtual std::string describe() const = 0;

 protected:
  Entity();
  /// From now on every reference reads as absent, though the memory lives on until the frame's end.
  void retire();
  bool retired() const { return !slot_; }

 private:
  template <class T>
  friend class Ref;
  EntitySlot* slot_;
  int instanceId_;
};

/// Logs what is being thrown, with the owner's description. Only inside a catch block.
void logFailure(const Entity& owner);

/// Runs a callback of `owner`. What it throws is logged and goes no further. Returns whether the callback
/// ended normally.
template <class Callback>
bool guarded(const Entity& owner, Callback&& callback) {
  try {
    callback();
    return true;
  } catch (...) {
    logFailure(owner);
    return false;
  }
}

[[noreturn]] void throwAbsent(const std::type_info& type, bool wasSet);

/// The way to keep an object across frames, waits and scene loads: never keep a pointer. Once the target is
/// gone it reads as absent (false), and using it throws Absent.
template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T* target) {
    if (target) set(static_cast<const Entity*>(target));
  }
  Ref(T& target) : Ref(&target) {}
  template <class U>
  requires(!std::same_as<U, T> && std::convertible_to<U*, T*>) Ref(const Ref<U>& other)
      : slot_(other.slot_), generation_(other.generation_) {}

  /// The target for use right now, or nullptr. Don't keep it.
  T* get() const {
    return slot_ && slot_->generation == generation_ ? static_cast<T*>(slot_->entity) : nullptr;
  }
  explicit operator bool() const { return slot_ && slot_->generation == generation_; }
  T* operator->() const { return &**this; }
  T& operator*() const {
    if (T* target = get()) return *target;
    throwAbsent(typeid(T), slot_ != nullptr);
  }

  /// True when it was set once and its target has been destroyed; false when it was never set.
  bool gone() const { return slot_ && slot_->generation != generation_; }

  /// Two references are equal when they were set to the same target, even after it is gone.
  template <class U>
  bool operator==(const Ref<U>& other) const {
    return slot_ == other.slot_ && generation_ == other.generation_;
  }
  bool operator==(std::nullptr_t) const { return !*this; }

  std::size_t hash() const { return std::hash<const void*>()(slot_) * 31 + generation_; }

 private:
  template <class U>
  friend class Ref;
  void set(const Entity* target) {
    slot_ = target->slot_;  // none once the target was retired
    if (slot_) generation_ = slot_->generation;
  }

  EntitySlot* slot_ = nullptr;
  std::uint32_t generation_ = 0;
};

}  // namespace eng

template <class T>
struct std::hash<eng::Ref<T>> {
  std::size_t operator()(const eng::Ref<T>& ref) const { return ref.hash(); }
};
