// Everything that runs: the scene, its clock, and the services that game code asks for.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/clock.h"
#include "engine/scene/ref.h"

namespace eng {

class Assets;
class Input;
class Object;
class Physics;
class Pools;
class Random;
class Sound;
class Stores;
class Ui;
class Web;

/// What stays the same when an object gets another parent.
enum class Keep { World, Local };

struct WorldSettings {
  std::string dataFolder;  ///< where preferences and save files are kept; empty: nothing is kept
  std::vector<std::string> bundleFolders;  ///< searched in order for bundles
  std::uint64_t seed = 1;
  bool headless = true;  ///< loads and answers take a fixed number of frames, so that runs can be repeated
};

/// How far a scene load is. The load goes on when nobody looks at it.
struct SceneLoad {
  float progress = 0;  ///< 0 to 0.9 while loading, 1 when done
  bool done = false;
  bool failed = false;  ///< done, but no bundle had such a scene: the old one stands
};

/// One world lives at a time; tests make one after the other. Its end ends everything in it.
class World {
 public:
  explicit World(WorldSettings settings = {});
  ~World();
  World(const World&) = delete;
  World& operator=(const World&) = delete;

  /// The world that lives now.
  static World& current();

  // Services
  Clock clock;
  Random& random();
  Input& input();
  Physics& physics();
  Pools& pools();
  Assets& assets();
  Ui& ui();
  Sound& sound();
  Stores& stores();
  Web& web();
  const WorldSettings& settings() const { return settings_; }

  // Objects
  /// An empty object. With a parent that has a rectangle it gets one too.
  Ref<Object> create(std::string name, const Ref<Object>& parent = {});
  /// A deep copy of a template or a live object, named "<name>(Clone)". Fields that pointed inside the
  /// original point into the copy; run-time listeners and routines are not copied. The active flag is.
  Ref<Object> copy(const Ref<Object>& original, const Ref<Object>& parent = {}, Keep keep = Keep::Local);
  Ref<Object> copy(const Ref<Object>& original, const Vec3& position);
  /// Objects without a parent, in order.
  const std::vector<std::unique_ptr<Object>>& roots() const;
  /// First object of that name in the scene, depth first. Inactive ones only when asked for.
  Ref<Object> find(std::string_view name, bool withInactive = false) const;
  /// First working or sleeping component of type T in the scene.
  template <class T>
  Ref<T> findComponent() const;

  // Scenes
  /// Replaces the scene by one made from content, between two later frames: all but the kept objects are
  /// destroyed, then the new ones are created, then started.
  std::shared_ptr<const SceneLoad> loadScene(std::string name);
  /// The same for a scene made by code: `make` makes its objects outside the scene (see ObjectMaker) and adds
  /// them to the list, or returns false.
  using MakeScene = std::function<bool(std::vector<Ref<Object>>& roots)>;
  std::shared_ptr<const SceneLoad> loadScene(std::string name, MakeScene make);
  const std::string& sceneName() const;

  // Running
  /// One game frame: input, starts, physics steps, frame callbacks, due calls and routines, animation,
  /// end-of-frame routines, destructions.
  void frame();
  /// As many frames as fit into some real seconds. For tests and headless runs.
  void run(double realSeconds);
  /// The program went to the background or came back.
  void setPaused(bool paused);

  /// For the engine's own sources, which find it in world_parts.h.
  struct Parts;
  Parts& parts() { return *parts_; }

 private:
  void physicsStep();

  WorldSettings settings_;
  std::unique_ptr<Parts> parts_;
};

/// Shorthand for the services that nearly all game code uses.
inline World& world() {
  return World::current();
}
inline Clock& gameClock() {
  return World::current().clock;
}
inline Random& chance() {
  return World::current().random();
}

}  // namespace eng
