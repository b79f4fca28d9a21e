// What enemies do to a unit besides damage, how it gets rid of it, and how it hides from them.
#pragma once

#include "game.h"

namespace game {

class EnemyAI;
class TankAI;

struct UnitDebuffs {
  // Both hold it for whole seconds: 2.9 are 2. Nothing more holds a unit that is held already, or that is so
  // badly hurt that its shield of elements protects it
  void Call_DeBuff_Frezz(float seconds);
  void Call_DeBuff_Stun(float seconds);
  void CleanDeBuff();  ///< ends both, at the next whole second
  void endHold();      ///< at once, because it leaves the field

  /// Weakens an enemy that came into its range, until it leaves.
  void DebuffHalo_Weak(EnemyAI& enemy, bool inRange, float share);

  /// Enemies don't see it, and it lets go of those around it.
  void SneakMe(bool sneak);

 protected:
  /// Every frame while it hides: it comes out for an enemy that is alone, or that shoots from afar.
  void CheckAloneEnemy();

 private:
  TankAI& unit();
  bool DodgeEnemySkill();  ///< some heroes shrug them off, by chance
  bool canBeHeld();
  void DeBuff_Frezz();
  void DeBuff_Stun();
  void hold(float seconds);
  Routine endLater(int seconds);
  void letGo();

  bool isHeld_ = false;  ///< also between a clean-up and the next whole second
  Ref<Object> holdEffect_, sneakEffect;
  RoutineHandle held_;
  int attackersBefore_ = 0;  ///< how many enemies it could hold before it hid
};

}  // namespace game
