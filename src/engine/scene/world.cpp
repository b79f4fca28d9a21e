/*
 * Drives one scene frame by frame and hands out the services that live in Parts. frame() moves the
 * clock first, then runs starts, physics steps, frame callbacks, routines and clean-up in a fixed
 * order, each stage relying on what the earlier ones left. A component comes in through enlist();
 * a behaviour waits in `starting` until runStarts() has called started(), and only then joins the
 * frame and step lists. The destructor takes the same care with order, as routines and objects may
 * still use the services while they end.
 */
#include "engine/scene/world.h"

#include "engine/scene/object_maker.h"
#include "engine/scene/world_parts.h"

namespace eng {

namespace {
World* currentWorld = nullptr;
}

World::World(WorldSettings settings) : settings_(std::move(settings)) {
  if (currentWorld) throw std::logic_error("one world lives at a time");
  // Before currentWorld is set: if a part throws here, no world counts as living and another can
  // be made.
  parts_ = std::make_unique<Parts>(*this);
  currentWorld = this;
}

World::~World() {
  // Quietly: only routines hear of the end, while everything is still there.
  parts_->scheduler.stopEverything();
  // Everything in both lists is retired before anything is freed, so a destructor that follows a
  // reference to another object finds it absent.
  for (const auto* objects : {&parts_->roots, &parts_->outside}) {
    for (const auto& object : *objects) parts_->retireBelow(*object);
  }
  // Objects go while the services and currentWorld still stand, since their destructors may call
  // world().
  parts_->roots.clear();
  parts_->outside.clear();
  parts_.reset();
  currentWorld = nullptr;
}

World& World::current() {
  if (!currentWorld) throw std::logic_error("there is no world");
  return *currentWorld;
}

Random& World::random() {
  return parts_->random;
}
Input& World::input() {
  return parts_->input;
}
Physics& World::physics() {
  return parts_->physics;
}
Pools& World::pools() {
  return parts_->pools;
}
Assets& World::assets() {
  return *parts_->assets;
}
Ui& World::ui() {
  return parts_->ui;
}
Sound& World::sound() {
  return parts_->sound;
}
Stores& World::stores() {
  return parts_->stores;
}
Web& World::web() {
  return parts_->web;
}
const std::vector<std::unique_ptr<Object>>& World::roots() const {
  return parts_->roots;
}
const std::string& World::sceneName() const {
  return parts_->sceneName;
}

Ref<Object> World::create(std::string name, const Ref<Object>& parent) {
  Object& object = ObjectMaker::makeRoot(std::move(name));
  if (parent && parent->hasRect()) object.setRect({});
  object.setParent(parent, Keep::Local);
  return object;
}

Ref<Object> World::copy(const Ref<Object>& original, const Ref<Object>& parent, Keep keep) {
  Object& copy = ObjectMaker::copy(*original);
  // The placement is taken over before setParent(), which then holds it in the world under the new
  // parent. With Keep::Local the copy's own local values count instead.
  if (keep == Keep::World) copy.place(original->placement());
  copy.setParent(parent, keep);
  return copy;
}

Ref<Object> World::copy(const Ref<Object>& original, const Vec3& position) {
  Object& copy = ObjectMaker::copy(*original);
  copy.setPosition(position);
  copy.setParent({});
  return copy;
}

Ref<Object> World::find(std::string_view name, bool withInactive) const {
  // The lambda gets itself as an argument because it has no name to call itself by.
  const auto search = [&](const auto& self, const auto& objects) -> Ref<Object> {
    for (const auto& object : objects) {
      // Skips all below the object too. As an object's children come before its next sibling, a
      // match under the first root wins over a second root of that name.
      if (!withInactive && !object->active()) continue;
      if (object->name() == name) return *object;
      if (const Ref<Object> found = self(self, object->children_)) return found;
    }
    return {};
  };
  return search(search, parts_->roots);
}

void World::frame() {
  Parts& parts = *parts_;
  ++clock.frame_;
  // Only game time is scaled: at a time scale of 0.5, a frame of 0.02 s adds 0.01 to gameTime_ and
  // 0.02 to realTime_.
  clock.delta_ = clock.frameLength * clock.timeScale_;
  clock.gameTime_ += clock.delta_;
  clock.realTime_ += clock.frameLength;
  parts.scheduler.beginFrame();

  parts.web.frame(settings_.headless ? double(clock.frameLength) : 0);
  parts.assets->frame();
  parts.input.beginFrame();
  parts.ui.frame();
  parts.runStarts();
  parts.stepTime += clock.delta_;
  // What is left over waits for the next frame. Were kStep 0.02, a delta of 0.05 would give two
  // steps and leave 0.01. At a time scale of 0 nothing is added, so no steps come due.
  while (parts.stepTime >= Clock::kStep) {
    parts.stepTime -= Clock::kStep;
    physicsStep();
  }
  parts.frames.run([](Component& component) { component.asBehaviour()->frame(); });
  parts.scheduler.resumeDue();
  parts.advances.run([this](Component& component) {
    // Objects with a rectangle go by real time and so keep moving while the time scale is 0.
    component.advance(component.object().hasRect() ? clock.realDelta() : clock.delta());
  });
  parts.sound.frame(clock.realTime());
  parts.ui.layOut();
  parts.scheduler.endFrame();
  parts.endDestroyed();
  // Last, when none of the call lists is being run, as a load may replace the whole scene.
  parts.continueLoading();
}

void World::physicsStep() {
  // For the length of the step, code that reads clock.delta() gets the step's length; the frame's
  // own delta is put back at the end.
  const float frameDelta = std::exchange(clock.delta_, Clock::kStep);
  parts_->scheduler.beginStep();
  parts_->steps.run([](Component& component) { component.asBehaviour()->physicsStep(); });
  parts_->runStarts();  // of what the step made, before its contacts
  parts_->physics.step();
  clock.delta_ = frameDelta;
}

void World::run(double realSeconds) {
  // The small addition makes up for rounding: with a float frameLength of 1/60, one second gives
  // 59.999997, which would be cut to 59 frames.
  const int frames = int(realSeconds / double(clock.frameLength) + 0.001);
  for (int i = 0; i < frames; ++i) frame();
}

void World::setPaused(bool paused) {
  // Collected before any call, since a callback may create or destroy objects. Those gone by their
  // turn are passed over.
  std::vector<Ref<Behaviour>> all;
  for (const auto& root : parts_->roots) {
    const auto below = root->allBelow<Behaviour>(false);
    all.insert(all.end(), below.begin(), below.end());
  }
  for (const Ref<Behaviour>& behaviour : all) {
    if (behaviour) guarded(*behaviour, [&] { behaviour->applicationPaused(paused); });
  }
}

void World::Parts::enlist(Component& component) {
  Behaviour* const behaviour = component.asBehaviour();
  if (behaviour && !behaviour->wasStarted_) {
    starting.push_back(behaviour);
  } else if (behaviour) {
    frames.add(component);
    steps.add(component);
  }
  advances.add(component);
}

void World::Parts::runStarts() {
  // By index, as started() may append to `starting` and move its storage. What is appended starts
  // in this same run.
  for (std::size_t i = 0; i < starting.size(); ++i) {  // starts may bring about others
    Behaviour& behaviour = *starting[i];
    // The order of the tests matters: a behaviour switched off before its turn keeps wasStarted_
    // false and can start later. One that is listed twice starts once.
    if (!behaviour.toldWorking_ || std::exchange(behaviour.wasStarted_, true)) continue;
    guarded(behaviour, [&] { behaviour.started(); });
    // Now that wasStarted_ is true, this call puts it in the frame and step lists, unless
    // started() switched it off.
    if (behaviour.toldWorking_) enlist(behaviour);
  }
  starting.clear();
}

}  // namespace eng
