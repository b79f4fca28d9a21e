/*
 * Runs effects by key, each at most once at a time: apply is called at once, undo when the time is
 * over or end is called. A second run of a running key is refused and doesn't lengthen the first.
 */
#include "battle/timed_buffs.h"

#include <algorithm>

namespace game {

bool TimedBuffs::has(const std::string& key) const {
  return std::ranges::count(running_, key, &Buff::key) > 0;
}

bool TimedBuffs::run(Behaviour& owner, const std::string& key, float seconds,
                     const std::function<void()>& apply, std::function<void()> undo) {
  if (has(key)) return false;
  apply();
  // The undo is dropped here, so end passes over such a buff and has stays true for it.
  if (seconds == kForever) {
    running_.push_back({key, {}, {}});
  } else {
    running_.push_back({key, std::move(undo), owner.start(endLater(key, seconds))});
  }
  return true;
}

void TimedBuffs::end(const std::string& key) {
  const auto buff = std::ranges::find(running_, key, &Buff::key);
  if (buff == running_.end() || !buff->undo) return;
  // Taken out of the list first, so that undo finds the key free and may run it again.
  Buff ended = std::move(*buff);
  running_.erase(buff);
  ended.end.stop();
  ended.undo();
}

Routine TimedBuffs::endLater(std::string key, float seconds) {
  co_await eng::seconds(seconds);
  end(key);
}

}  // namespace game
