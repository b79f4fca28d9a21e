// How noted changes travel to the game service.
#pragma once

#include <functional>
#include <string>
#include <tuple>
#include <vector>

#include "backend/ask.h"
#include "backend/calls/cloud_list.h"
#include "backend/client/unsaved.h"
#include "backend/play_fab_manager.h"

namespace game {

/// The changes of one kind. What the service refuses is tried once more, entry by entry: what it refuses
/// alone is dropped, and the player told.
class ChangeBatch {
 public:
  /// What the log tells when the service has stored all of it, and when it has refused something.
  struct Log {
    const char *saved, *refused;
  };
  /// Makes a call that saves what the maps hold. `save` begins the next batch, with what has changed since.
  ///
  ///   send(ChangeBatch({"Saved", "Refused"}, levelsChanged, [] { ... },
  ///   [](const Levels& levels) { return calls::X{...}; }, levels));
  template <class MakeCall, class... Maps>
  ChangeBatch(Log log, Unsaved& changes, std::function<void()> save, const MakeCall& makeCall,
              Maps&... pending)
      : log_(log),
        changes_(changes),
        save_(std::move(save)),
        whole_(entryOf(makeCall(std::as_const(pending)...), [&pending..., all = std::tuple(pending...)] {
          std::apply([&](const Maps&... sent) { (forget(pending, sent), ...); }, all);
        })) {
    addEntries(makeCall, std::index_sequence_for<Maps...>(), pending...);
  }

  /// Runs at the end, in whatever way.
  ChangeBatch& then(std::function<void()> ended) { return ended_ = std::move(ended), *this; }

 private:
  struct Entry {
    /// Calls one of them when the service has answered.
    std::function<void(std::function<void()> stored, std::function<void(const std::string& term)> refused)>
        send;
    std::function<void()> forget;  ///< takes it out of what is pending, unless it has changed since
  };
  friend void send(ChangeBatch batch);
  void sendAlone(std::size_t entry) const;
  void end() const;

  template <class Call>
  static Entry entryOf(const Call& call, std::function<void()> forget) {
    return {[call](std::function<void()> stored, std::function<void(const std::string&)> refused) {
              tell(call, *PlayFabManager::me, std::move(stored), {.refused = std::move(refused)});
            },
            std::move(forget)};
  }
  template <class MakeCall, std::size_t... indices, class... Maps>
  void addEntries(const MakeCall& makeCall, std::index_sequence<indices...>, Maps&... pending) {
    (addEntriesOf<indices, Maps...>(makeCall, pending), ...);
  }
  template <std::size_t index, class... Maps, class MakeCall, class Map>
  void addEntriesOf(const MakeCall& makeCall, Map& pending) {
    for (const auto& [key, value] : pending) {
      std::tuple<Maps...> alone;
      std::get<index>(alone)[key] = value;
      alone_.push_back(entryOf(std::apply(makeCall, alone),
                               [&pending, one = std::get<index>(alone)] { forget(pending, one); }));
    }
  }
  template <class Key, class Value>
  static void forget(OrderedMap<Key, Value>& pending, const OrderedMap<Key, Value>& sent) {
    for (const auto& [key, value] : sent) {
      const Value* present = pending.find(key);
      if (present && *present == value) pending.erase(key);
    }
  }

  Log log_;
  Unsaved& changes_;
  std::function<void()> save_, ended_;
  Entry whole_;
  std::vector<Entry> alone_;
};

/// One batch of a kind at a time: call this only while none is on its way.
void send(ChangeBatch batch);

/// "key=value" of each.
template <class Key, class Value>
CloudList listOf(const OrderedMap<Key, Value>& changes) {
  CloudList list;
  for (const auto& [key, value] : changes) list.add(key, value);
  return list;
}

}  // namespace game
