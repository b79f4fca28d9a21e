// The end of what was destroyed during a frame.
#include "engine/scene/world_parts.h"

namespace eng {

void World::Parts::endDestroyed() {
  if (endingObjects.empty() && endingComponents.empty()) return;
  const auto objects = std::exchange(endingObjects, {});
  const auto components = std::exchange(endingComponents, {});
  // First what runs callbacks, in which everything can still be read.
  for (Component* component : components) {
    component->isOver_ = true;
    component->settle();
  }
  for (Object* object : objects) {
    object->isOver_ = true;
    object->applyActivity();
  }
  physics.reportEnds();

  for (Component* component : components) component->destroyNow();
  for (Object* object : objects) retireBelow(*object);

  // Their memory goes last, when no list points there any more, and components go before their objects.
  std::vector<std::unique_ptr<Object>> oldObjects;
  std::vector<std::unique_ptr<Component>> oldComponents;
  for (Component* component : components) {
    oldComponents.push_back(taken(component->object().components_, component));
  }
  for (Object* object : objects) oldObjects.push_back(taken(object->siblings(), object));
  frames.dropIdle();
  steps.dropIdle();
  advances.dropIdle();
  std::erase_if(starting, [](const Behaviour* behaviour) { return !behaviour->toldWorking_; });
  std::erase_if(endingObjects, [](const Object* object) { return object->retired(); });
  std::erase_if(endingComponents, [](const Component* component) { return component->object().retired(); });
}

void World::Parts::retireBelow(Object& object) {
  for (const auto& component : object.components_) {
    component->retire();
    scheduler.stopAll(*component);
  }
  for (const auto& child : object.children_) retireBelow(*child);
  object.retire();
  scheduler.stopAll(object);
}

}  // namespace eng
