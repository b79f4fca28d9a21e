// Lists of equal rows or cells, which are filled by code.
#pragma once

#include <functional>

#include "engine/scene/object.h"
#include "engine/ui/ui.h"
#include "game.h"

namespace game {

/// Fills so many children of a list, made from `row` where they are missing, and switches the others off.
inline void fillList(const Ref<Object>& list, const Ref<Object>& row, std::size_t count,
                     const std::function<void(const Object& child, std::size_t index)>& fill) {
  while (std::size_t(list->childCount()) < count) world().copy(row, list);
  for (std::size_t i = 0; i < std::size_t(list->childCount()); ++i) {
    const Ref<Object> child = list->child(int(i));
    child->setActive(i < count);
    if (i >= count) continue;
    fill(*child, i);
    world().ui().showsAnother(*child);
  }
}

/// Takes all children away at once, so that others can take their places.
inline void emptyList(const Ref<Object>& list) {
  while (list->childCount() > 0) {
    const Ref<Object> old = list->child(0);
    old->setParent(nullptr);
    old->destroy();
  }
}

}  // namespace game
