// The player's base. A battle is lost with its last hit point.
#pragma once

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class Home final : public Behaviour {
 public:
  inline static Ref<Home> me;
  inline static float _hp = 0, _allhp = 0;  ///< now, and at first

  Ref<Label> tx_hp;  ///< hit points as shown

  /// An enemy got through.
  void SetDamage(float damage);
  /// Loses the battle. Only the first call counts.
  void Failure();
  /// From then on nothing can win this battle.
  static bool hasFallen() { return _allhp == 0; }

 protected:
  void created() override;

 private:
  void HpShow();
};

}  // namespace game
