// What a unit of the player does with a hit, step by step in the order in which a hit passes them. What a
// step sets off is up to the unit. Random numbers are from 0 to below 1, rolls from 1 to 99.
#pragma once

#include "rules/unit_numbers.h"

namespace game {

bool ignoresHit(UnitNumbers& unit, float random);
bool dodgesHit(UnitNumbers& unit, float hitRate, int roll);
bool blocksHit(UnitNumbers& unit, float random);
/// What a blocked hit still does. Blocks don't soften hits with a rate of 100 or more.
float afterBlock(const UnitNumbers& unit, float damage, float hitRate);
/// What the shield lets through; the shield is gone when that is more than 0.
float afterShield(UnitNumbers& unit, float damage);
float afterOffset(UnitNumbers& unit, float damage);

/// An armed last stand leaves the unit with 1 hit point, and nothing hurts it for now.
bool makesLastStand(UnitNumbers& unit);

/// Never above the maximum. Nothing heals the dead.
void heal(UnitNumbers& unit, float amount);

}  // namespace game
