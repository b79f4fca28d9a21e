// What is left of damage, from the shot of a unit to the enemy's hit points.
#pragma once

#include "rules/enemy_numbers.h"
#include "rules/unit_numbers.h"

namespace game {

/// At least 1. Damage as high as the defence keeps 60 % of itself.
float afterDefence(float damage, float defence);

/// The damage that a projectile carries.
struct ShotDamage {
  float _damageGo_zhenshi = 0;  ///< before defence and resistance
  float _damageGo_normal = 0, _damageGo_dianCi = 0, _damageGo_reNeng = 0;
};

struct Shot {
  ShotDamage damage;
  float capture = 0;    ///< seconds for which it holds a flying enemy on the ground
  bool ambush = false;  ///< it struck from an ambush
};

/// One shot at an enemy with the given physical and elemental damage; the larger one decides its kind. Uses
/// up the bonuses for a single shot. `random`, from 0 to below 1, is for the ambush.
Shot shotAt(EnemyNumbers& enemy, UnitNumbers& unit, float damageWL, float damageYS, float random);
/// A shot that heals.
float healOf(const UnitNumbers& unit, float damageYS);

/// The unit's damage without a target, for effects that follow it.
float allDamage(const UnitNumbers& unit);

/// How a projectile makes critical hits.
struct CritLoad {
  float _crit = 0, _upCritP = 0;
  float _critDamageP = 1;
  bool zheFenDamageTrue = false;      ///< against enemies below 35 % of their hit points
  float buff_zhenFenAddCritDmgP = 0;  ///< which then raise _critDamageP
};
/// `heap` is the unit's _heapCritInt, see addUpChance; `roll` is from 1 to 99.
bool isCrit(CritLoad& shot, const EnemyNumbers& enemy, const UnitNumbers& unit, int& heap, int roll);
/// The electric or thermal share of a critical hit.
float critSpecialDamage(float share, float critDamageP);

/// An enemy's defence as an attacker meets it. Brings its lost shares back into 0 to 1.
float effectiveDefence(EnemyNumbers& enemy, bool physical);
/// `roll` is from 1 to 99.
bool dodgesHit(EnemyNumbers& enemy, float hitRate, int roll);

/// An enemy's shot at a unit.
float damageTo(const UnitNumbers& unit, const EnemyNumbers& enemy);

}  // namespace game
