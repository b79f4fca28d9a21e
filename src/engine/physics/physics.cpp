/*
 * Tells behaviours when colliders begin or end to touch, and answers questions about spheres and
 * rays. A collider that starts working gets a number from Touching, which is also its place in
 * Bodies::all. One that stops is only marked and queued, and gives its number back in reportEnds.
 * A step first ends the contacts of the queued ones, then moves the volumes and reports changes in
 * a fixed order. Questions move the volumes too, so they needn't wait for a step.
 */
#include "engine/physics/physics.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <optional>
#include <tuple>

#include "engine/physics/touching.h"
#include "engine/scene/behaviour.h"
#include "engine/scene/object.h"

namespace eng {

namespace {

/// All that a collider's volume depends on.
struct Source {
  // Compared in follow to skip colliders that stayed as they were. Whatever else comes to shape a
  // volume has to be added here, or its changes go unnoticed.
  std::uint32_t objectChanges;
  Vec3 center;
  Vec3 size;
  bool isTrigger;

  bool operator==(const Source&) const = default;
};

struct Body {
  Collider* collider = nullptr;  ///< still there until its ends were reported
  bool works = false;
  bool isBox = false;
  std::optional<Source> source;  ///< none until it is placed

  // The casts rely on isBox, which Physics::add sets from the real type. A sphere gives its radius
  // three times, and follow reads x.
  Vec3 size() const {
    return isBox ? static_cast<const BoxCollider*>(collider)->size
                 : Vec3(static_cast<const SphereCollider*>(collider)->radius);
  }
};

}  // namespace

struct Physics::Bodies {
  std::vector<Body> all;  ///< by their numbers in `touching`
  std::vector<int> switchedOff;
  Touching touching;

  Collider& collider(int body) const { return *all[std::size_t(body)].collider; }
  int age(int body) const { return collider(body).instanceId(); }

  /// Brings all volumes to where their colliders are now.
  void follow() {
    for (std::size_t i = 0; i < all.size(); ++i) {
      Body& body = all[i];
      if (!body.works) continue;
      const Collider& collider = *body.collider;
      const Object& object = collider.object();
      const Source now{object.changes(), collider.center, body.size(), collider.isTrigger};
      // An empty source equals nothing, so a new body is placed at the first call.
      if (body.source == now) continue;
      body.source = now;
      touching.place(int(i),
                     body.isBox ? Shape::box(object.matrix(), now.center, now.size)
                                : Shape::sphere(object.matrix(), now.center, now.size.x),
                     now.isTrigger);
    }
  }

  bool wanted(int body, LayerMask layers, Triggers triggers) const {
    const Collider& it = collider(body);
    // The shift in layerBit needs a layer from 0 to 31.
    return (layers & layerBit(it.object().layer)) && (triggers == Triggers::Include || !it.isTrigger);
  }

  // Both objects are told, each with its own collider first, as `mine`.
  void report(const Touching::Change& change) {
    touching.note(change);
    Collider &first = collider(change.first), &second = collider(change.second);
    const auto callback = change.began ? &Behaviour::contactBegan : &Behaviour::contactEnded;
    tell(callback, {first, second});
    tell(callback, {second, first});
  }

  static void tell(void (Behaviour::*callback)(const Contact&), const Contact& contact) {
    const auto& components = contact.mine.object().components();
    // Asks for the size in each round and goes by index, since an added component may move the
    // vector's storage.
    for (std::size_t i = 0; i < components.size(); ++i) {  // a callback may add some
      Behaviour* behaviour = components[i]->asBehaviour();
      const bool listens = behaviour && behaviour->wasCreated_ && Ref<Behaviour>(behaviour);
      if (listens) guarded(*behaviour, [&] { (behaviour->*callback)(contact); });
    }
  }
};

Physics::Physics() : bodies_(std::make_unique<Bodies>()) {}
// Defined here because the unique_ptr needs the complete Bodies to delete it.
Physics::~Physics() = default;

void Physics::add(Collider& collider) {
  collider.body_ = bodies_->touching.add(&collider.object());
  const auto place = std::size_t(collider.body_);
  if (place >= bodies_->all.size()) bodies_->all.resize(place + 1);
  // Overwrites what an earlier holder of the number left. The empty source makes follow place the
  // new body.
  bodies_->all[place] = {&collider, true, dynamic_cast<BoxCollider*>(&collider) != nullptr, {}};
}

// The collider's pointer and number are kept, as reportEnds still needs both to tell who stopped
// touching.
void Physics::remove(Collider& collider) {
  bodies_->all[std::size_t(collider.body_)].works = false;
  bodies_->touching.lift(collider.body_);
  bodies_->switchedOff.push_back(collider.body_);
}

void Physics::reportEnds() {
  Bodies& it = *bodies_;
  for (std::size_t i = 0; i < it.switchedOff.size(); ++i) {  // a callback may switch off more
    const int body = it.switchedOff[i];
    std::vector<int> others = it.touching.contactsOf(body);
    std::ranges::sort(others, {}, [&](int other) { return it.age(other); });
    for (const int other : others) it.report({body, other, false});
  }
  // Only after the last callback: two bodies switched off together may touch each other, so each
  // must stay known until both are done.
  for (const int body : it.switchedOff) it.touching.remove(body);
  it.switchedOff.clear();
}

void Physics::step() {
  reportEnds();
  Bodies& it = *bodies_;
  it.follow();
  std::vector<Touching::Change> changes = it.touching.changes();
  for (Touching::Change& change : changes) {
    // The collider made first comes first, so a pair (7, 3) becomes (3, 7) and the sort below
    // doesn't depend on how it was found.
    if (it.age(change.first) > it.age(change.second)) std::swap(change.first, change.second);
  }
  std::ranges::sort(changes, {}, [&](const Touching::Change& change) {
    // false sorts before true, so ends are told before beginnings, then older pairs before younger
    // ones.
    return std::tuple(change.began, it.age(change.first), it.age(change.second));
  });
  for (const Touching::Change& change : changes) {
    const auto works = [&](int body) { return it.all[std::size_t(body)].works; };
    // Otherwise an earlier callback switched one off: it ends what it had in the next step.
    if (works(change.first) && works(change.second)) it.report(change);
  }
}

std::vector<Ref<Collider>> Physics::overlapSphere(const Vec3& center, float radius, LayerMask layers,
                                                  Triggers triggers) const {
  bodies_->follow();
  std::vector<Ref<Collider>> found;
  // The identity matrix leaves centre and radius as given, in the world's units.
  for (const int body : bodies_->touching.within(Shape::sphere(Mat4(1), center, radius))) {
    if (bodies_->wanted(body, layers, triggers)) found.emplace_back(bodies_->collider(body));
  }
  std::ranges::sort(found, {}, [](const Ref<Collider>& collider) { return collider->instanceId(); });
  return found;
}

std::vector<RayHit> Physics::rayAll(const Vec3& from, const Vec3& direction, float length, LayerMask layers,
                                    Triggers triggers) const {
  std::vector<RayHit> hits;
  // A zero vector has no direction and can't be normalized. Otherwise its length doesn't matter,
  // as distances are measured along the unit vector.
  if (direction == Vec3(0)) return hits;
  const Vec3 forward = glm::normalize(direction);
  bodies_->follow();
  for (int body = 0; body < int(bodies_->all.size()); ++body) {
    // `works` must be asked first: a body that was removed keeps its entry in `all`, and its
    // collider may be gone.
    if (!bodies_->all[std::size_t(body)].works || !bodies_->wanted(body, layers, triggers)) continue;
    const std::optional<float> distance = hitDistance(bodies_->touching.at(body), from, forward);
    if (distance && *distance <= length) {
      hits.push_back({bodies_->collider(body), from + forward * *distance, *distance});
    }
  }
  // Equal distances, such as 0 for several volumes around the start, are ordered by age.
  std::ranges::sort(hits, {},
                    [](const RayHit& hit) { return std::pair(hit.distance, hit.collider->instanceId()); });
  return hits;
}

RayHit Physics::ray(const Vec3& from, const Vec3& direction, float length, LayerMask layers,
                    Triggers triggers) const {
  const std::vector<RayHit> hits = rayAll(from, direction, length, layers, triggers);
  // On a miss the distance is 0, as it is for a ray that starts inside something, so ask the
  // collider and not the distance.
  return hits.empty() ? RayHit{{}, from, 0} : hits.front();
}

void Collider::workingChanged(bool working) {
  Physics& physics = world().physics();
  working ? physics.add(*this) : physics.remove(*this);
}

}  // namespace eng
