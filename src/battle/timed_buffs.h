// Changes to a unit or enemy that end by themselves.
#pragma once

#include <functional>
#include <string>
#include <type_traits>
#include <vector>

#include "game.h"

namespace game {

/// The buffs that run on one behaviour, which owns this. Each has a key; one whose key runs already is
/// refused, while those of different keys add up.
class TimedBuffs {
 public:
  static constexpr float kForever = 99;  ///< seconds that never end
  /// For what can end before its time even then.
  static float endable(float seconds) { return seconds == kForever ? 1e6f : seconds; }
  enum class Time { Game, Real };

  bool has(const std::string& key) const;
  /// Calls `apply`, and `undo` when the time is over or the buff is ended. Returns false when it was refused.
  bool run(Behaviour& owner, const std::string& key, float seconds, const std::function<void()>& apply,
           std::function<void()> undo, Time time = Time::Game);
  /// Adds to a field of the owner and takes the same amount back: add(*this, &TankAI::_crit, 0.2f, "aim", 5)
  template <class Owner>
  bool add(Owner& owner, std::type_identity_t<float Owner::*> field, float amount, const std::string& key,
           float seconds, Time time = Time::Game) {
    return run(
        owner, key, seconds, [&owner, field, amount] { owner.*field += amount; },
        [&owner, field, amount] { owner.*field -= amount; }, time);
  }
  /// Before its time. Does nothing for a key that doesn't run or runs forever.
  void end(const std::string& key);

 private:
  struct Buff {
    std::string key;
    std::function<void()> undo;  ///< none: it stays forever
    RoutineHandle end;
  };
  Routine endLater(std::string key, float seconds, Time time);

  std::vector<Buff> running_;
};

}  // namespace game
