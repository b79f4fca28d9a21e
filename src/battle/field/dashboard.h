// What each of the player's units has done in this battle.
#pragma once

#include <string>

#include "game.h"

namespace game {

class TankAI;

struct Dashboard {
  // By hero: damage dealt, damage taken, healing done
  inline static OrderedMap<std::string, int> dicStatData_chKey_Damage, dicStatData_chKey_Bear,
      dicStatData_chKey_Heal;

  /// Called when a battle is set up.
  static void reset();
  // Only heroes of the player count: no summons, and nobody of an opposing base. An absent unit is ignored.
  static void SaveStatData_Damage(const Ref<TankAI>& unit, int _damage);
  static void SaveStatData_Bear(const Ref<TankAI>& unit, int _damage);
  static void SaveStatData_Heal(const Ref<TankAI>& unit, int _heal);
};

}  // namespace game
