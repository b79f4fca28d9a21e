// How noted changes travel to the game service.
#pragma once

#include <functional>
#include <tuple>

#include "backend/calls/cloud_list.h"
#include "backend/client/unsaved.h"
#include "backend/cloud.h"

namespace game {

/// The changes of one kind, in one call.
struct ChangeBatch {
  Unsaved& changes;
  const char* name;  ///< for the log
  CloudCall call;
  std::function<void(const Json& answer)> stored;  ///< takes out what the call held
  std::function<void()> save;                      ///< begins the next batch, with what has changed since
  int resends = 4;                                 ///< before the player hears that there is no connection
  std::function<void()> ended = [] {};             ///< in whatever way
};

/// One batch of a kind at a time: call this only while none is on its way.
void send(const ChangeBatch& batch);
/// For small choices: a failure is only logged, and the changes stay for the next save.
void sendOnce(const ChangeBatch& batch);

/// "key=value" of each.
template <class Key, class Value>
CloudList listOf(const OrderedMap<Key, Value>& changes) {
  CloudList list;
  for (const auto& [key, value] : changes) list.add(key, value);
  return list;
}

template <class Key, class Value>
void forget(OrderedMap<Key, Value>& pending, const OrderedMap<Key, Value>& sent) {
  for (const auto& [key, value] : sent) {
    const Value* present = pending.find(key);
    if (present && *present == value) pending.erase(key);
  }
}

/// For `stored`: takes out of the maps what they hold now, but not what has changed by then.
template <class... Maps>
auto forgetting(Maps&... pending) {
  return [&pending..., all = std::tuple(pending...)](const Json&) {
    std::apply([&](const Maps&... sent) { (forget(pending, sent), ...); }, all);
  };
}

}  // namespace game
