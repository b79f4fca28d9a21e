// How widgets tell that something happened to them. For their own sources.
#pragma once

#include <stdexcept>

#include "engine/base/event.h"
#include "engine/content/actions.h"
#include "engine/scene/object.h"

namespace eng {

/// What content binds comes first, then the listeners. Who listens is settled before anything runs.
template <class... Values>
void tellChange(Component& widget, const std::string& action, const std::string& argument,
                const Event<Values...>& listeners, Values... values) {
  const Event<Values...> round = listeners;
  guarded(widget, [&] {
    if (action.empty() || callAction(widget.object(), action, argument)) return;
    throw std::runtime_error("nothing here or above has the action " + action);
  });
  round(values...);
}

}  // namespace eng
