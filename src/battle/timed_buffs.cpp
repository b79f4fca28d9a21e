#include "battle/timed_buffs.h"

namespace game {

bool TimedBuffs::has(const std::string& key) const {
  return std::ranges::find(running_, key, &Buff::key) != running_.end();
}

bool TimedBuffs::run(Behaviour& owner, const std::string& key, float seconds,
                     const std::function<void()>& apply, std::function<void()> undo, Time time) {
  if (has(key)) return false;
  apply();
  if (seconds == kForever) {
    running_.push_back({key, {}, {}});
  } else {
    running_.push_back({key, std::move(undo), owner.start(endLater(key, seconds, time))});
  }
  return true;
}

void TimedBuffs::end(const std::string& key) {
  const auto buff = std::ranges::find(running_, key, &Buff::key);
  if (buff == running_.end() || !buff->undo) return;
  Buff ended = std::move(*buff);
  running_.erase(buff);
  ended.end.stop();
  ended.undo();
}

Routine TimedBuffs::endLater(std::string key, float seconds, Time time) {
  if (time == Time::Game) {
    co_await eng::seconds(seconds);
  } else {
    co_await realSeconds(seconds);
  }
  end(key);
}

}  // namespace game
