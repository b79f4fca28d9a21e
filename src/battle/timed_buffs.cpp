#include "battle/timed_buffs.h"

#include <algorithm>

namespace game {

float TimedBuffs::strengthOf(const std::string& key) const {
  const auto buff = std::ranges::find(running_, key, &Buff::key);
  return buff == running_.end() ? -1 : buff->strength;
}

bool TimedBuffs::makeRoom(const std::string& key, float strength) {
  if (strengthOf(key) >= strength) return false;
  end(key);
  return !has(key);
}

bool TimedBuffs::run(Behaviour& owner, const std::string& key, float seconds,
                     const std::function<void()>& apply, std::function<void()> undo, float strength) {
  if (!makeRoom(key, strength)) return false;
  apply();
  if (seconds == kForever) {
    running_.push_back({key, strength, {}, {}});
  } else {
    running_.push_back({key, strength, std::move(undo), owner.start(endLater(key, seconds))});
  }
  return true;
}

bool TimedBuffs::vary(Behaviour& owner, float amount, const std::string& key, float seconds,
                      const std::function<void(float)>& change) {
  const auto lasting = std::ranges::find(running_, key, &Buff::key);
  if (lasting != running_.end() && !lasting->undo) {
    const float more = amount - lasting->strength;
    return more > 0 && vary(owner, more, key + " and more", seconds, change);
  }
  return run(
      owner, key, seconds, [&] { change(amount); }, [change, amount] { change(-amount); }, amount);
}

void TimedBuffs::end(const std::string& key) {
  const auto buff = std::ranges::find(running_, key, &Buff::key);
  if (buff == running_.end() || !buff->undo) return;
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
