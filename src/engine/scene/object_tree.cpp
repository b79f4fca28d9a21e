// Names, family and activity of objects.
#include "engine/scene/world_parts.h"

namespace eng {

Object::Object(std::string name) : name_(std::move(name)) {}

Object::~Object() = default;

std::string Object::path() const {
  return parent_ ? parent_->path() + "/" + name_ : name_;
}

void Object::setLayerBelow(int value) {
  layer = value;
  for (const auto& child : children_) child->setLayerBelow(value);
}

Object::Siblings& Object::siblings() {
  // The list that owns this object: its parent's children, or one of the world's two lists of
  // roots. It depends on parent_ and outside_, so both must fit the list that the object is really
  // in.
  if (parent_) return parent_->children_;
  return outside_ ? world().parts().outside : world().parts().roots;
}

int Object::siblingIndex() const {
  const Siblings& all = const_cast<Object*>(this)->siblings();
  int index = int(all.size()) - 1;  // from the end, as new ones move most
  while (all[std::size_t(index)].get() != this) --index;
  return index;
}

void Object::setSiblingIndex(int index) {
  Siblings& all = siblings();
  const auto from = all.begin() + siblingIndex();
  // An index out of range means the first or last place.
  const auto to = all.begin() + std::clamp(index, 0, int(all.size()) - 1);
  if (from == to) return;
  if (from < to) {
    // Shifts those in between by one and keeps their order: moving B to index 3 turns A B C D into
    // A C D B.
    std::rotate(from, from + 1, to + 1);
  } else {
    std::rotate(to, from, from + 1);
  }
  placementChanged();
}

void Object::setLastSibling() {
  setSiblingIndex(int(siblings().size()) - 1);
}

void Object::setParent(const Ref<Object>& parent, Keep keep) {
  // A reference that was never set means no parent, but one whose target is gone is an error.
  Object* const above = parent.gone() ? &*parent : parent.get();  // the first throws
  // A root outside the scene has no parent either, yet for it an empty parent is a real move: into
  // the scene.
  if (above == parent_ && !outside_) return;
  if (above && above->isBelow(*this)) throw std::invalid_argument(path() + " can't be put below itself");
  if (keep == Keep::World) {
    // Must be read before the move, while the old parents still count. place() then converts it
    // for the new ones.
    const Placement old = placement();
    moveBelow(above);
    place(old);
  } else {
    moveBelow(above);
  }
  placementChanged();
  applyActivity();
}

// Moves ownership only; activity and callbacks are left to the caller. The object leaves its old
// list before parent_ and outside_ change, since siblings() reads them, and addRects needs the new
// parent for its anchor points.
void Object::moveBelow(Object* parent) {
  std::unique_ptr<Object> self = taken(siblings(), this);
  parent_ = parent;
  outside_ = false;
  if (parent && parent->rect_) addRects();
  siblings().push_back(std::move(self));
}

Ref<Object> Object::child(int index) const {
  return *children_.at(std::size_t(index));
}

Ref<Object> Object::child(std::string_view name) const {
  for (const auto& child : children_) {
    if (child->name_ == name) return *child;
  }
  return {};
}

// Depth first: everything below one child is searched before the next child.
Ref<Object> Object::find(std::string_view name) const {
  for (const auto& child : children_) {
    if (child->name_ == name) return *child;
    if (const Ref<Object> found = child->find(name)) return found;
  }
  return {};
}

bool Object::isBelow(const Object& ancestor) const {
  for (const Object* object = this; object; object = object->parent_) {
    if (object == &ancestor) return true;
  }
  return false;
}

void Object::setActive(bool active) {
  if (activeSelf_ == active) return;
  activeSelf_ = active;
  applyActivity();
}

void Object::applyActivity() {
  std::vector<Component*> switched;
  collectSwitched(switched);
  // Only now, when the whole tree is as it will be, do callbacks run. They may switch things again.
  for (Component* component : switched) component->settle();
}

void Object::collectSwitched(std::vector<Component*>& switched) {
  // Needs the parent's activeInTree_ to be up to date, which holds because the walk goes from the
  // top down. A root is active only inside the scene.
  const bool active = activeSelf_ && !isOver_ && (parent_ ? parent_->activeInTree_ : !outside_);
  // What is below depends on this result and its own flags, so when this one stays the same the
  // walk can end here.
  if (active == activeInTree_) return;
  activeInTree_ = active;
  ++changes_;
  for (const auto& component : components_) switched.push_back(component.get());
  for (const auto& child : children_) child->collectSwitched(switched);
}

Component& Object::addComponent(Maker make) {
  Component& component = *components_.emplace_back(make());
  // The component must know its object and maker before it settles, as callbacks may run then.
  component.object_ = this;
  component.makeAnother_ = make;
  component.settle();
  return component;
}

void Object::destroy() {
  // Only the first call queues the object, however often it is destroyed.
  if (std::exchange(ending_, true)) return;
  world().parts().endingObjects.push_back(this);
}

void Object::destroyAfter(float seconds) {
  world().parts().scheduler.callLater(*this, seconds, [this] { destroy(); });
}

bool Object::ending() const {
  return ending_ || (parent_ && parent_->ending());
}

void Object::keepAlive() {
  // Becomes a root first, because clearScene looks for keptAlive_ on roots only.
  setParent({});
  keptAlive_ = true;
}

}  // namespace eng
