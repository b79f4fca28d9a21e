/*
 * Hands out copies of templates and takes them back for later use. One map records each copy's
 * pool, template, use and timed return; another holds the idle copies by pool and template. Copies
 * change hands by being switched on and off, and new ones are made when no idle one is left.
 */
#include "engine/scene/pools.h"

#include "engine/scene/object_maker.h"
#include "engine/scene/world_parts.h"

namespace eng {

struct Pools::Data {
  struct Copy {
    std::string pool;
    Ref<Object> original;
    bool inUse = false;
    RoutineHandle timedReturn = {};
  };
  std::unordered_map<Ref<Object>, Copy> copies;
  std::map<std::string, std::unordered_map<Ref<Object>, std::vector<Ref<Object>>>> idle;

  /// An inactive copy in the scene.
  Ref<Object> make(const std::string& pool, const Ref<Object>& original) {
    // Copies may be destroyed from outside the pool, so their records are cleared out whenever a
    // new one is made.
    std::erase_if(copies, [](const auto& entry) { return entry.first.gone(); });
    Object& copy = ObjectMaker::copy(*original);
    // Switched off while still outside, so that moving it into the scene doesn't activate it.
    copy.setActive(false);
    copy.setParent({}, Keep::Local);
    copies[copy] = {pool, original};
    return copy;
  }
};

Pools::Pools() : data_(std::make_unique<Data>()) {}
Pools::~Pools() = default;

void Pools::preload(const std::string& pool, const Ref<Object>& original, int count) {
  for (const auto& [copy, entry] : data_->copies) {
    // Copies in use count too: with a count of 5 and 3 living copies, 2 are made.
    if (copy && entry.pool == pool && entry.original == original) --count;
  }
  for (; count > 0; --count) data_->idle[pool][original].push_back(data_->make(pool, original));
}

Ref<Object> Pools::take(const std::string& pool, const Ref<Object>& original, const Vec3& position,
                        const Ref<Object>& parent) {
  std::vector<Ref<Object>>& idle = data_->idle[pool][original];
  Ref<Object> copy;
  // Takes from the back and drops copies that were destroyed while idle. The one that is found is
  // popped as well.
  for (; !copy && !idle.empty(); idle.pop_back()) copy = idle.back();
  if (!copy) copy = data_->make(pool, original);
  data_->copies[copy].inUse = true;
  // The parent comes before the world position, which is converted through it, and activation
  // comes last, so that callbacks see the copy in place.
  copy->setParent(parent, Keep::Local);
  copy->setPosition(position);
  copy->setActive(true);
  return copy;
}

void Pools::giveBack(Ref<Object> copy) {
  const auto found = data_->copies.find(copy);
  if (!copy || found == data_->copies.end() || !found->second.inUse) return;
  found->second.inUse = false;
  found->second.timedReturn.stop();
  // A copy of the record, because callbacks of the next two calls may use the pool and change the
  // map.
  const Data::Copy entry = found->second;
  copy->setActive(false);
  copy->setParent({}, Keep::Local);
  data_->idle[entry.pool][entry.original].push_back(copy);
}

void Pools::giveBackAfter(const Ref<Object>& copy, float seconds) {
  const auto found = data_->copies.find(copy);
  if (!copy || found == data_->copies.end() || !found->second.inUse) return;
  found->second.timedReturn.stop();
  found->second.timedReturn =
      world().parts().scheduler.callLater(*copy, seconds, [this, copy] { giveBack(copy); });
}

bool Pools::inUse(const std::string& pool, const Ref<Object>& copy) const {
  const auto found = data_->copies.find(copy);
  return copy && found != data_->copies.end() && found->second.inUse && found->second.pool == pool;
}

}  // namespace eng
