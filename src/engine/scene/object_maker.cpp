/*
 * Builds object trees outside the scene, copies them and moves them in. A root made here is
 * flagged as outside, so it and what is below it count as inactive until bringToLife or setParent
 * moves it. Copying takes two passes over one map from originals to copies: the first makes
 * objects and components, the second fills the described fields and redirects references through
 * that map.
 */
#include "engine/scene/object_maker.h"

#include "engine/content/description.h"
#include "engine/scene/world_parts.h"

namespace eng {

Object& ObjectMaker::makeRoot(std::string name) {
  std::unique_ptr<Object> root(new Object(std::move(name)));
  root->outside_ = true;
  return *world().parts().outside.emplace_back(std::move(root));
}

Component& ObjectMaker::add(Object& object, const TypeInfo& type) {
  if (!type.makeComponent) throw std::invalid_argument(type.name + " is no component");
  return object.addComponent(type.makeComponent);
}

void ObjectMaker::bringToLife(const std::vector<Ref<Object>>& roots) {
  std::vector<Component*> switched;
  // Three separate passes: every root is in the scene before activity is worked out, and activity
  // is known everywhere before a component settles. A callback in the first root can thus already
  // find the last one.
  for (const Ref<Object>& root : roots) root->moveBelow(nullptr);
  for (const Ref<Object>& root : roots) root->collectSwitched(switched);
  for (Component* component : switched) component->settle();
}

/// Copies a tree: first its objects and components, then their fields, which may point to any of them.
struct ObjectMaker::Copies final : CopyMap {
  std::unordered_map<const Entity*, Entity*> copies;
  std::vector<std::pair<Component*, Component*>> components;

  // References into the copied tree lead to the copies. Those that lead elsewhere, or are empty or
  // gone, stay as they are.
  Ref<Entity> copyOf(const Ref<Entity>& original) const override {
    const auto copy = copies.find(original.get());
    return copy == copies.end() ? original : Ref<Entity>(copy->second);
  }

  void copyTree(const Object& from, Object& to) {
    copies[&from] = &to;
    to.tag = from.tag;
    to.layer = from.layer;
    to.rect_ = from.rect_ ? std::make_unique<Rect>(*from.rect_) : nullptr;
    to.localPosition_ = from.localPosition_;
    to.localRotation_ = from.localRotation_;
    to.localScale_ = from.localScale_;
    to.activeSelf_ = from.activeSelf_;
    for (const auto& component : from.components_) {
      // A component about to end gets no copy, so a field that points to it still points to the
      // original.
      if (component->ending_) continue;
      Component& copy = to.addComponent(component->makeAnother_);
      copy.enabled_ = component->enabled_;
      copies[component.get()] = &copy;
      components.emplace_back(component.get(), &copy);
    }
    for (const auto& child : from.children_) {
      if (child->ending_) continue;
      Object& copy = *to.children_.emplace_back(new Object(child->name_));
      copy.parent_ = &to;
      copyTree(*child, copy);
    }
  }

  void copyFields() const {
    for (const auto& [from, to] : components) {
      const TypeInfo* const type = from->type();
      if (!type) continue;
      for (const Field& field : type->fields) {
        // The cast to void* gives the start of the complete object, wherever its Component part
        // lies.
        field.kind->copy(field.at(dynamic_cast<void*>(from)), field.at(dynamic_cast<void*>(to)), *this);
      }
    }
  }
};

Object& ObjectMaker::copy(const Object& original) {
  Object& root = makeRoot(original.name() + "(Clone)");
  Copies copies;
  copies.copyTree(original, root);
  copies.copyFields();
  return root;
}

}  // namespace eng
