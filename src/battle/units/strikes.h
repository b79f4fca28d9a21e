// What a unit does to all around it, and how it strikes back.
#pragma once

#include <string>
#include <vector>

#include "battle/fighter.h"

namespace game {

class TankAI;

/// Only those in its range are struck, unless a list says whom.
struct Strikes {
  using Targets = std::vector<Ref<Fighter>>;

  void HitRangeEnemy(float damage);          ///< 0: that of a counter-attack, less the enemies' defence
  void RangeAtkEnemy_TrueDmg(float damage);  ///< hardly anybody dodges it
  void HitInputEnemy(const Targets& enemies, float damage, float delay, const std::string& effect);
  void BloodDmgInputEnemy(const Targets& enemies, float share);  ///< they bleed
  void ZhenDang(float share);                                    ///< a shock wave, with a share of its damage
  void SelfBoom(float share);                                    ///< it dies
  void SuckBloodHalo(float damage);                              ///< it hit an enemy

  void SetAreaDamage(Object& effect);  ///< one of its shots left an effect that hurts all in it

  // Counter-attacks
  Routine BackAttack();       ///< it blocked
  void BackAttackNoAction();  ///< it dodged

 private:
  TankAI& unit();
  void FreezBackAttack();  ///< it won't strike back for a moment
  Routine HitInputEnemyIE(Targets enemies, float damage, float delay, std::string effect);
};

}  // namespace game
