// What the effects that units own do, and when. A new one is one entry in the effects_*.cpp of its moment.
#pragma once

#include <span>
#include <vector>

#include "battle/fighter.h"
#include "rules/numbers/own_effects.h"

namespace game {

class TankAI;

/// The moments of a unit's battle at which its effects act.
enum class Moment {
  Placed,
  Step,  ///< of every unit on the field, each Clock::kStep

  // effects_attacks.cpp
  AttackBegins,  ///< a plain one
  AttackLeft,
  SkillIsDue,  ///< by the roll of an attack; it begins now
  SkillBegan,
  TimedSkillLeft,
  SkillOver,

  // effects_shots.cpp
  Aims,          ///< at one of the `targets`, of which there are several
  HitsCounted,   ///< `count`, of the shot of `skill`
  TargetsKnown,  ///< of a shot with this `amount` of damage
  Critical,      ///< it hit critically, with this `amount`
  Missed,
  Killed,

  // effects_hits.cpp
  StrikesBack,  ///< at all around it, before it is hit
  Hurt,
  Healed,  ///< by this `amount`
  Dodged,
  Blocked,

  // effects_others.cpp
  EnemiesChanged,   ///< `count` are in its range
  EnemyCame,        ///< the same; after EnemiesChanged
  EnemyLeft,        ///< the same
  PartnersChanged,  ///< `count` are in its range, at most 10
  LineUpChanged,    ///< `count` units of its side stand on the field
  EnemyDied,        ///< in its range
  HelperGone,       ///< a unit, robot or mine that it made

  Last
};

/// What a moment tells. Only some tell more than that it has come.
struct Happening {
  const std::vector<Ref<Fighter>>* targets = nullptr;
  float amount = 0;
  int count = 0;
  int skill = 0;   ///< slot of the skill, 0 for a plain attack
  float roll = 0;  ///< from 0 to below 1, for a chance that grows
};

/// Lets the effects that the unit owns act; nothing when it is gone.
void tell(const Ref<TankAI>& unit, Moment moment);

/// Does nothing for units without this effect. Several may act at a moment, in the order of their table.
struct EffectEntry {
  EffectID id;
  Moment moment;
  void (*act)(TankAI& unit, UnitEffect& own, const Happening& what);
};
extern const std::span<const EffectEntry> kAttackEffects, kShotEffects, kHitEffects, kOtherEffects;
/// Whether any entry is for it.
bool actsInBattle(EffectID id);

}  // namespace game
