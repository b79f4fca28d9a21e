// How content becomes objects: whole trees are made outside the scene, where nothing gets callbacks, and then
// brought to life at once.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/ref.h"

namespace eng {

class Component;
class Object;
struct TypeInfo;

class ObjectMaker {
 public:
  /// A root outside the scene, owned by the world. Fill the tree with World::create(name, root), Object::add
  /// and all else that objects offer. Left as it is, it serves as a template.
  static Object& makeRoot(std::string name);
  /// Adds a component of a described type. Throws for types that aren't components.
  static Component& add(Object& object, const TypeInfo& type);
  /// A deep copy outside the scene, with the original's local placement.
  static Object& copy(const Object& original);
  /// Moves finished roots into the scene, in this order. Only then the created callbacks of all active
  /// objects run.
  static void bringToLife(const std::vector<Ref<Object>>& roots);

 private:
  struct Copies;
};

}  // namespace eng
