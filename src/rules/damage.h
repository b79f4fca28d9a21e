// What is left of damage on its way to an enemy or a unit. Rolls are from 1 to 99.
#pragma once

namespace game {

struct EnemyNumbers;
struct ShotLoad;
struct UnitNumbers;

/// Damage as high as the defence keeps 60 % of itself. At least 1 always gets through.
float GetCutHuJiaDmg(float damage, float defence);

/// What a unit adds to its damage, as a fraction, because of what this enemy suffers.
float bonusBySuffering(const EnemyNumbers& enemy, float health, const UnitNumbers& unit);

struct ShotEffects {
  float capture = 0;    ///< seconds for which a flying enemy is held on the ground
  bool ambush = false;  ///< it struck from an ambush
};
/// Works out the damage that the unit's load carries to this enemy, whose hit points are a share of 0 to 1.
/// Uses up the bonuses for a single shot. `random`, from 0 to below 1, is for the ambush.
ShotEffects loadShot(UnitNumbers& unit, EnemyNumbers& enemy, float health, float random);

/// The unit's damage without a target, for effects that follow it.
float GetAllDamage(const UnitNumbers& unit);

/// Whether a shot hits critically.
bool isCrit(ShotLoad& shot, UnitNumbers& shooter, const EnemyNumbers& enemy, float health, int roll);
/// The part of that chance that the enemy gives. Some shots gain critical damage against those near death.
float WithBuff(ShotLoad& shot, const UnitNumbers& shooter, const EnemyNumbers& enemy, float health);

/// An enemy's defence as an attacker meets it. Brings its lost shares back into 0 to 1.
float TrueDefen(EnemyNumbers& enemy, bool physical);
bool dodgesHit(EnemyNumbers& enemy, float hitRate, int roll);

/// An enemy's shot at a unit.
float GetDamage(const EnemyNumbers& enemy, const UnitNumbers& unit);

}  // namespace game
