// What skills, talents, bonds and others add to a unit's fights: one file for each kind.
#pragma once

#include "battle/units/bonds.h"
#include "battle/units/skill_casts.h"
#include "battle/units/strikes.h"
#include "battle/units/summoning.h"
#include "battle/units/talent_effects.h"
#include "battle/units/timed_effects.h"
#include "battle/units/unit_debuffs.h"

namespace game {

/// A unit calls these at fixed moments, so that a new effect needs no change where units live, shoot and
/// suffer. Each kind is a part of TankAI: its source file reaches the whole as static_cast<TankAI&>(*this).
struct UnitEffects : SkillCasts, TimedEffects, TalentEffects, Strikes, UnitDebuffs, Bonds, Summoning {};

}  // namespace game
