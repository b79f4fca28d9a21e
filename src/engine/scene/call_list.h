// The components that get one kind of call every frame.
#pragma once

#include <vector>

#include "engine/scene/component.h"

namespace eng {

/// In the order in which they began to work. Calls may add, remove and switch components while it runs: those
/// added get their first call in the next round.
class CallList {
 public:
  explicit CallList(Component::Calls kind) : kind_(kind) {}

  void add(Component& component) {
    if ((component.listedCalls_ & kind_) || !(component.wantedCalls_ & kind_)) return;
    component.listedCalls_ |= kind_;
    components_.push_back(&component);
  }

  /// What a call throws is logged and ends that call only.
  template <class Call>
  void run(Call&& call) {
    dropIdle();
    const std::size_t count = components_.size();
    for (std::size_t i = 0; i < count; ++i) {
      Component& component = *components_[i];
      if (component.toldWorking_) guarded(component, [&] { call(component); });
    }
  }

  /// Forgets those that stopped working. Must happen before their memory is freed.
  void dropIdle() {
    std::erase_if(components_, [this](Component* component) {
      if (component->toldWorking_ && (component->wantedCalls_ & kind_)) return false;
      component->listedCalls_ &= std::uint8_t(~kind_);
      return true;
    });
  }

 private:
  Component::Calls kind_;
  std::vector<Component*> components_;
};

}  // namespace eng
