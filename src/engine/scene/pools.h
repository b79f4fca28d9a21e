// Copies of templates that are used again and again: projectiles, effects, enemies.
#pragma once

#include <memory>
#include <string>

#include "engine/base/math.h"
#include "engine/scene/ref.h"

namespace eng {

class Object;

/// A reused copy keeps its fields and gets no second created or started callback.
class Pools {
 public:
  Pools();
  ~Pools();

  /// Makes copies ready. A template already known to the pool gets no more than `count` in all.
  void preload(const std::string& pool, const Ref<Object>& original, int count);
  /// A copy that was given back, or a new one, active at a world position.
  Ref<Object> take(const std::string& pool, const Ref<Object>& original, const Vec3& position,
                   const Ref<Object>& parent = {});
  /// Deactivates it, which ends its contacts. A pending timed return is dropped. Does nothing for an object
  /// that is back already or came from no pool.
  void giveBack(Ref<Object> copy);
  void giveBackAfter(const Ref<Object>& copy, float seconds);
  /// Whether this pool made it, and it is in use.
  bool inUse(const std::string& pool, const Ref<Object>& copy) const;

 private:
  struct Data;
  std::unique_ptr<Data> data_;
};

}  // namespace eng
