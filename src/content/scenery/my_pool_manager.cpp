/*
 * Reuses copies of templates instead of making new ones. Idle copies wait in a queue under their
 * template's instance id, and a copy handed out carries a mark with that id, which leads it back
 * to its queue. A return happens at once or after a delay counted in frame().
 */
#include "content/scenery/my_pool_manager.h"

#include "engine/base/log.h"

namespace game {

BEHAVIOUR(MyPoolManager) {}

Ref<Object> MyPoolManager::InstantiatePool(const Ref<Object>& original, const Vec3& position) {
  const int tag = original->instanceId();
  const auto queue = dicQueue.find(tag);
  const auto lastTag = rego ? dic_ObjCallTag.find(rego->instanceId()) : dic_ObjCallTag.end();
  // When none is idle and the last copy handed out is still out and of this template, it is taken
  // back and handed out again: two calls in a row give the same object, moved.
  if (queue != dicQueue.end() && queue->second.empty() && lastTag != dic_ObjCallTag.end() &&
      lastTag->second == tag) {
    GoRetrunPool(rego);
  }
  rego = GetFromPool(tag);
  if (!rego) {
    rego = world().copy(original, position);
    rego->setActive(true);
    dicQueue[tag];
  }
  rego->setLocalPosition(position);
  MarkAdd(rego, tag);
  return rego;
}

Ref<Object> MyPoolManager::GetFromPool(int tag) {
  std::deque<Ref<Object>>& idle = dicQueue[tag];
  while (!idle.empty()) {
    const Ref<Object> copy = idle.front();
    idle.pop_front();
    if (!copy) continue;  // destroyed by somebody else
    copy->setActive(true);
    return copy;
  }
  return {};
}

void MyPoolManager::ReturnPool(const Ref<Object>& copy, float destroyTime) {
  // Zero returns it now, a negative time not at all.
  if (destroyTime == 0) GoRetrunPool(copy);
  if (destroyTime <= 0) return;
  returning_ = copy;
  destroyTime_ = destroyTime;
  waiTime = true;
}

void MyPoolManager::GoRetrunPool(const Ref<Object>& copy) {
  if (!copy) return;
  const auto mark = dic_ObjCallTag.find(copy->instanceId());
  // The mark goes with the first return, so a second one can't queue the copy twice.
  if (mark != dic_ObjCallTag.end()) {
    copy->setActive(false);
    dicQueue[mark->second].push_back(copy);
  }
  MarkRemove(copy);
}

void MyPoolManager::MarkRemove(const Ref<Object>& copy) {
  if (!dic_ObjCallTag.erase(copy->instanceId()))
    log::error("remove out mark error, gameObject has not been marked");
}

void MyPoolManager::frame() {
  if (!waiTime) return;
  timer += Clock::kStep;
  if (timer < destroyTime_) return;
  GoRetrunPool(returning_);
  waiTime = false;
  timer = 0;
}

}  // namespace game
