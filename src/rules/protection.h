// What a unit of the player does with a hit, in the order in which a hit passes these steps. Random numbers
// are from 0 to below 1, rolls from 1 to 99.
#pragma once

namespace game {

struct UnitNumbers;

bool ignoresHit(UnitNumbers& unit, float random);
bool dodgesHit(UnitNumbers& unit, float hitRate, int roll);
bool blocksHit(UnitNumbers& unit, float random);
/// What a blocked hit still does. Blocks don't soften hits with a rate of 100 or more.
float afterBlock(const UnitNumbers& unit, float damage, float hitRate);
/// What the shield lets through; the shield is gone when that is more than 0.
float afterShield(UnitNumbers& unit, float damage);
float afterOffset(const UnitNumbers& unit, float damage);

}  // namespace game
