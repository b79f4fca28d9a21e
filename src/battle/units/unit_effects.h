// What skills, talents, bonds and others can do to a unit and through it: one file for each kind.
#pragma once

#include "battle/units/bonds.h"
#include "battle/units/effects.h"
#include "battle/units/skill_casts.h"
#include "battle/units/strikes.h"
#include "battle/units/summoning.h"
#include "battle/units/timed_effects.h"
#include "battle/units/unit_debuffs.h"

namespace game {

/// Effects are made of these (see effects.h). Each kind is a part of TankAI: its source file reaches the
/// whole as static_cast<TankAI&>(*this).
struct UnitEffects : SkillCasts, TimedEffects, Strikes, UnitDebuffs, Bonds, Summoning {};

}  // namespace game
