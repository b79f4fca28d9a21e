// Changes to a unit or enemy that end by themselves.
#pragma once

#include <functional>
#include <string>
#include <type_traits>
#include <vector>

#include "game.h"

namespace game {

/// The buffs that run on one behaviour, which owns this. They last by game time. Each has a key: while one
/// runs, others of its key are refused, and those of different keys add up.
class TimedBuffs {
 public:
  static constexpr float kForever = 99;  ///< seconds that never end
  /// For what can end before its time even then.
  static float endable(float seconds) { return seconds == kForever ? 1e6f : seconds; }

  bool has(const std::string& key) const;

  /// Calls `apply`, and `undo` when the time is over or the buff is ended. Returns false when it was refused.
  bool run(Behaviour& owner, const std::string& key, float seconds, const std::function<void()>& apply,
           std::function<void()> undo);
  /// Raises a field of the owner: add(*this, &TankAI::_crit, 0.2f, "aim", 5)
  template <class Owner>
  bool add(Owner& owner, std::type_identity_t<float Owner::*> field, float amount, const std::string& key,
           float seconds) {
    return run(
        owner, key, seconds, [&] { owner.*field += amount; },
        [&owner, field, amount] { owner.*field -= amount; });
  }
  /// Before its time. Does nothing for a key that doesn't run or runs forever.
  void end(const std::string& key);

 private:
  struct Buff {
    std::string key;
    std::function<void()> undo;  ///< none: it stays forever
    RoutineHandle end;
  };
  Routine endLater(std::string key, float seconds);

  std::vector<Buff> running_;
};

}  // namespace game
