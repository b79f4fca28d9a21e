// Changes to a unit or enemy that end by themselves.
#pragma once

#include <functional>
#include <string>
#include <type_traits>
#include <vector>

#include "game.h"

namespace game {

/// The buffs that run on one behaviour, which owns this. They last by game time. Each has a key: of one key
/// the strongest is in force, while those of different keys add up.
class TimedBuffs {
 public:
  static constexpr float kForever = 99;  ///< seconds that never end
  /// For what can end before its time even then.
  static float endable(float seconds) { return seconds == kForever ? 1e6f : seconds; }

  bool has(const std::string& key) const { return strengthOf(key) >= 0; }
  /// Below 0 when none runs.
  float strengthOf(const std::string& key) const;
  /// Whether one so strong can begin now. Ends a weaker one, so that what follows is reckoned without it.
  bool makeRoom(const std::string& key, float strength);

  /// Calls `apply`, and `undo` when the time is over or the buff is ended. Returns false when it was refused,
  /// because one that is as strong runs already.
  bool run(Behaviour& owner, const std::string& key, float seconds, const std::function<void()>& apply,
           std::function<void()> undo, float strength = 0);
  /// Calls `change` with the amount, and with its opposite at the end. What is already there forever stays:
  /// of a stronger one, only what it has more comes on top.
  bool vary(Behaviour& owner, float amount, const std::string& key, float seconds,
            const std::function<void(float)>& change);
  /// The same for a field of the owner: add(*this, &TankAI::_crit, 0.2f, "aim", 5)
  template <class Owner>
  bool add(Owner& owner, std::type_identity_t<float Owner::*> field, float amount, const std::string& key,
           float seconds) {
    return vary(owner, amount, key, seconds, [&owner, field](float more) { owner.*field += more; });
  }
  /// Before its time. Does nothing for a key that doesn't run or runs forever.
  void end(const std::string& key);

 private:
  struct Buff {
    std::string key;
    float strength = 0;
    std::function<void()> undo;  ///< none: it stays forever
    RoutineHandle end;
  };
  Routine endLater(std::string key, float seconds);

  std::vector<Buff> running_;
};

}  // namespace game
