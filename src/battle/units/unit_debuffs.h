// What enemies do to a unit besides damage, and how it hides from them.
#pragma once

#include "game.h"

namespace game {

class EnemyAI;

/// None acts yet.
struct UnitDebuffs {
  // Nothing holds a unit that is held already, or whose shield of elements protects it
  void Call_DeBuff_Frezz(float /*seconds*/) {}
  void Call_DeBuff_Stun(float /*seconds*/) {}
  void CleanDeBuff() {}  ///< ends both

  void SneakMe(bool /*sneak*/) {}
  /// Weakens an enemy that came into its range, until it leaves.
  void DebuffHalo_Weak(EnemyAI&, bool /*inRange*/, float /*share*/) {}
};

}  // namespace game
