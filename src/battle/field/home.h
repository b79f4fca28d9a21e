// The player's base. A battle is lost with its last hit point.
#pragma once

#include "engine/scene/only_one.h"
#include "game.h"

namespace game {

class Home final : public OnlyOne<Home> {
 public:
  inline static float _hp = 0;     ///< hit points
  inline static float _allhp = 0;  ///< those at first; 0 after the defeat

  OrderedMap<int, int> gotThrough;  ///< enemies, by their rows: how many

  /// An enemy got through.
  void SetDamage(float damage);
  /// Loses the battle, for whatever reason: pays what the waves that are over are worth, and tells the
  /// player. Only the first call counts.
  void Failure();
  /// From then on nothing can win this battle.
  static bool hasFallen() { return hasFallen_; }

 protected:
  void created() override;

 private:
  void SetFailureRewars();
  /// A moment later, when the defeat has been seen.
  Routine stopBattle();

  inline static bool hasFallen_ = false;
};

}  // namespace game
