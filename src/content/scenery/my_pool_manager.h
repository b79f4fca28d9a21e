// A small pool of copies that a scene object can carry.
#pragma once

#include <deque>
#include <map>

#include "game.h"

namespace game {

/// One copy at a time can wait for its timed return; a second one replaces it.
class MyPoolManager final : public Behaviour {
 public:
  /// An idle copy of the template, or a new one; when none is idle, the last copy handed out comes back first
  /// if it was of the same template.
  Ref<Object> InstantiatePool(const Ref<Object>& original, const Vec3& position);
  /// An idle copy of the template with this instance id; absent when there is none.
  Ref<Object> GetFromPool(int tag);
  /// After so many seconds, counted in physics steps.
  void ReturnPool(const Ref<Object>& copy, float destroyTime);
  void GoRetrunPool(const Ref<Object>& copy);

 protected:
  void frame() override;

 private:
  // Copies in use are marked with their template
  void MarkAdd(const Ref<Object>& copy, int tag) { dic_ObjCallTag[copy->instanceId()] = tag; }
  void MarkRemove(const Ref<Object>& copy);

  std::map<int, std::deque<Ref<Object>>> dicQueue;  ///< idle copies by their template's instance id
  std::map<int, int> dic_ObjCallTag;                ///< copies in use: their ids, and their templates'
  Ref<Object> rego;                                 ///< the last one handed out
  Ref<Object> returning_;                           ///< the one whose time runs
  float destroyTime_ = 0, timer = 0;
  bool waiTime = false;
};

}  // namespace game
