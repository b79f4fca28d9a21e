/*
 * Enters a lock as the service tells it. Changes that wait are looked up by the number of the
 * lock's type, then by key; without one, the map gets 1 for a locked key and loses an unlocked
 * one.
 */
#include "backend/client/enter_lock.h"

#include "backend/play_fab_manager.h"

namespace game {

void enterLock(calls::LockType type, const std::string& key, bool isLocked,
               OrderedMap<std::string, int>& locks) {
  const auto* changed = PlayFabManager::me->readyDic_typeID_KeyOrLockStatus.find(int(type));
  if (changed && changed->contains(key)) return;
  if (isLocked) {
    locks[key] = 1;
  } else {
    locks.erase(key);
  }
}

}  // namespace game
