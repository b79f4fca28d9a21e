// How one scene replaces another.
#include "engine/base/log.h"
#include "engine/scene/object_maker.h"
#include "engine/scene/world_parts.h"

namespace eng {

namespace {
/// A load always takes this long, so that runs can be repeated.
constexpr int kLoadFrames = 3;
}  // namespace

std::shared_ptr<const SceneLoad> World::loadScene(std::string name) {
  return loadScene(name,
                   [this, name](std::vector<Ref<Object>>& roots) { return assets().makeScene(name, roots); });
}

std::shared_ptr<const SceneLoad> World::loadScene(std::string name, MakeScene make) {
  const auto state = std::make_shared<SceneLoad>();
  parts_->loads.push_back({std::move(name), std::move(make), state});
  return state;
}

void World::Parts::continueLoading() {
  if (loads.empty()) return;
  Load& load = loads.front();
  if (load.frames < kLoadFrames) {
    ++load.frames;
    load.state->progress = 0.9f * float(load.frames) / float(kLoadFrames);
    return;
  }
  const Load ready = std::move(load);
  loads.erase(loads.begin());
  std::vector<Ref<Object>> made;
  try {
    ready.state->failed = !ready.make(made);
  } catch (const std::exception& failure) {
    log::error("scene " + ready.name + ": " + failure.what());
    ready.state->failed = true;
  }
  if (ready.state->failed) {
    for (const Ref<Object>& root : made) root->destroy();
  } else {
    clearScene();
    sceneName = ready.name;
    stepTime = 0;  // the same seed gives the same battle, whatever was before it
    ObjectMaker::bringToLife(made);
  }
  ready.state->progress = 1;
  ready.state->done = true;
}

void World::Parts::clearScene() {
  const auto goes = [](const std::unique_ptr<Object>& root) { return !root->keptAlive_; };
  // More than once when the end of one thing made another, but not for ever.
  for (int round = 0; round < 8 && std::any_of(roots.begin(), roots.end(), goes); ++round) {
    for (const auto& root : roots) {
      if (goes(root)) root->destroy();
    }
    endDestroyed();
  }
}

}  // namespace eng
