// A list of listeners that run in the order they were added.
#pragma once

#include <functional>
#include <utility>
#include <vector>

#include "engine/scene/ref.h"

namespace eng {

/// Each listener belongs to a behaviour or object and is skipped once that is gone. Listeners may add,
/// remove and clear while the event runs: the running round still sees the old list.
template <class... Args>
class Event {
 public:
  using Listener = std::function<void(Args...)>;

  void add(const Ref<Entity>& owner, Listener listener) {
    std::erase_if(listeners_, [](const Entry& entry) { return !entry.owner; });
    listeners_.push_back({owner, std::move(listener)});
  }
  /// In the place of all others.
  void set(const Ref<Entity>& owner, Listener listener) {
    clear();
    add(owner, std::move(listener));
  }
  void removeAllOf(const Ref<Entity>& owner) {
    std::erase_if(listeners_, [&](const Entry& entry) { return entry.owner == owner; });
  }
  void clear() { listeners_.clear(); }
  bool empty() const { return listeners_.empty(); }

  /// A listener that throws ends alone; the others still run.
  void operator()(Args... args) const {
    const auto round = listeners_;
    for (const Entry& entry : round) {
      if (Entity* owner = entry.owner.get()) guarded(*owner, [&] { entry.listener(args...); });
    }
  }

 private:
  struct Entry {
    Ref<Entity> owner;
    Listener listener;
  };
  std::vector<Entry> listeners_;
};

}  // namespace eng
