// A unit while it is put together; for unit_assembly.cpp.
#pragma once

#include "rules/numbers/unit_numbers.h"
#include "rules/unit_sources.h"

namespace game {

/// The unit, and shares that only its assembly needs.
struct Assembly : UnitNumbers {
  float _allhp = 0;
  float damageP = 0, hp = 0, rateTimeP = 0, critDamageP = 0, critP = 0, cost = 0, defenP = 0, blockP = 0,
        atkMeCount = 0, penetWLP = 0, penetYSP = 0;
};

/// Hit points, damage, defence and everything else that several sources make up together. What geniuses,
/// talents and devices give alone has to be in the unit already.
void addAttributes(Assembly& unit, const UnitSources& from);

}  // namespace game
