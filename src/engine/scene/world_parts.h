// What a world is made of, for the engine's own sources.
#pragma once

#include <vector>

#include "engine/base/random.h"
#include "engine/content/assets.h"
#include "engine/io/stores.h"
#include "engine/io/web.h"
#include "engine/physics/physics.h"
#include "engine/scene/behaviour.h"
#include "engine/scene/call_list.h"
#include "engine/scene/object.h"
#include "engine/scene/pools.h"
#include "engine/scene/scheduler.h"
#include "engine/scene/world.h"
#include "engine/sound/sound.h"
#include "engine/ui/input.h"
#include "engine/ui/ui.h"

namespace eng {

struct World::Parts {
  explicit Parts(World& world)
      : random(world.settings().seed),
        assets(Assets::make(world.settings())),
        stores(world.settings().dataFolder),
        scheduler(world.clock) {}

  Random random;
  Input input;
  Physics physics;
  std::unique_ptr<Assets> assets;
  Ui ui;
  Sound sound;
  Stores stores;
  Web web;
  Pools pools;

  Scheduler scheduler;
  double stepTime = 0;  ///< game seconds that physics steps have yet to take
  std::vector<Behaviour*> starting;
  CallList frames{Component::Frames};
  CallList steps{Component::Steps};
  CallList advances{Component::Advances};

  std::vector<std::unique_ptr<Object>> roots;
  std::vector<std::unique_ptr<Object>> outside;  ///< templates, and what is still being made
  // What was destroyed lives on until the frame's end.
  std::vector<Object*> endingObjects;
  std::vector<Component*> endingComponents;

  struct Load {
    std::string name;
    MakeScene make;
    std::shared_ptr<SceneLoad> state;
    int frames = 0;  ///< since its turn came
  };
  std::vector<Load> loads;  ///< done one after the other
  std::string sceneName;

  /// A component began to work.
  void enlist(Component& component);
  void runStarts();
  void endDestroyed();
  /// References to the object and all below it read as absent, and their routines end.
  void retireBelow(Object& object);
  void continueLoading();
  /// Ends all but the kept objects.
  void clearScene();
};

/// Moves an entry out of the list that owns it.
template <class T>
std::unique_ptr<T> taken(std::vector<std::unique_ptr<T>>& from, const T* what) {
  auto place =
      std::find_if(from.rbegin(), from.rend(), [&](const auto& entry) { return entry.get() == what; });
  std::unique_ptr<T> result = std::move(*place);
  from.erase(std::next(place).base());
  return result;
}

}  // namespace eng
