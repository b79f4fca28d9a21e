// What a unit is worth when it is built.
#pragma once

#include "rules/unit_sources.h"

namespace game {

struct UnitNumbers;

/// Adds all sources to a new unit. Returns its hit points.
float assembleUnit(UnitNumbers& unit, const UnitSources& from);

/// An interval with the speed that was gained: at most ten times as long.
float RateTimeFormula(float ratetime, float upRatetimeP);
/// Seconds from one attack to the next. Light arms and twin guns strike twice in a `ratetime`.
float GetRateTime(int weaponType, float ratetime, float upRatetimeP);

}  // namespace game
