// A hero's head in the deploy bar.
#pragma once

#include <string>

#include "battle/units/tank_ai.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// Ready, on the field, locked for a while after the unit left it, or dead until the end of the battle.
class TankStatus final : public Behaviour {
 public:
  std::string chKey;  ///< the hero
  int _tankLine = 0;  ///< row of the unit
  int _cost = 0;      ///< population
  bool b_buttonLock = false, b_dead = false;
  Ref<TankAI> tankAI;  ///< its unit while that is on the field

  Ref<Image> im_head, im_job, canGoLight, lockMask, placedMask;
  Ref<Label> tx_cost, level, lockCount;

  void SetMarkBox(const std::string& hero);
  /// Nothing but the population can keep it from the field.
  bool isReady() const { return !tankAI && !b_buttonLock && !b_dead; }
  /// Too many units stand on the field for this one.
  bool PopIsMax() const;

 protected:
  void frame() override;

 private:
  void followUnit();
  /// `remainHp` is the share of hit points with which the unit left.
  void ButtonFreezeStart(float remainHp);
  void SetDeadMask();
  void countDown();

  float timer = 0, lockTime = 0;  ///< seconds
};

}  // namespace game
