// Typed component lookups of Object. Included by object.h.
#pragma once

#include <type_traits>

namespace eng {

/// T itself or a class derived from it; final classes need no costly test.
template <class T>
T* componentAs(Component& component) {
  // The exact type is the common hit and costs only one comparison. For a final T a mismatch
  // settles it; otherwise only dynamic_cast can find a derived class.
  if (typeid(component) == typeid(T)) return static_cast<T*>(&component);
  if constexpr (std::is_final_v<T>) {
    return nullptr;
  } else {
    return dynamic_cast<T*>(&component);
  }
}

template <class T>
T& Object::add() {
  // addComponent keeps this maker with the component, so that a copy of the object can make
  // another T.
  return static_cast<T&>(addComponent([]() -> std::unique_ptr<Component> { return std::make_unique<T>(); }));
}

template <class T>
Ref<T> Object::get() const {
  for (const auto& component : components_) {
    if (T* found = componentAs<T>(*component)) {
      // A retired component may still be listed here. Its Ref comes out empty, and the search goes
      // on to the next one.
      if (Ref<T> ref(found); ref) return ref;
    }
  }
  return {};
}

template <class T>
Ref<T> Object::getBelow(bool withInactive) const {
  if (!withInactive && !active()) return {};
  // Own components come first, then each child's whole tree: a match in a grandchild under the
  // first child wins over one on the second child.
  if (Ref<T> found = get<T>()) return found;
  for (const auto& child : children_) {
    if (Ref<T> found = child->getBelow<T>(withInactive)) return found;
  }
  return {};
}

template <class T>
std::vector<Ref<T>> Object::allBelow(bool withInactive) const {
  std::vector<Ref<T>> all;
  const auto collect = [&](const auto& self, const Object& object) -> void {
    // Leaves out everything below an inactive object too, not just its own components.
    if (!withInactive && !object.active()) return;
    for (const auto& component : object.components_) {
      if (T* found = componentAs<T>(*component)) {
        if (Ref<T> ref(found); ref) all.push_back(ref);
      }
    }
    for (const auto& child : object.children_) self(self, *child);
  };
  collect(collect, *this);
  return all;
}

template <class T>
Ref<T> Object::getAbove() const {
  // Begins with the object itself and takes no heed of activity.
  for (const Object* object = this; object; object = object->parent_) {
    if (Ref<T> found = object->get<T>()) return found;
  }
  return {};
}

template <class T>
Ref<T> World::findComponent() const {
  for (const auto& root : roots()) {
    if (Ref<T> found = root->getBelow<T>()) return found;
  }
  return {};
}

}  // namespace eng
