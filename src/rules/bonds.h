// Bonds: units of certain classes or camps that are stronger together.
#pragma once

#include <vector>

#include "data/enums.h"

namespace game {

/// How many members of a bond are there; one that is needed twice counts twice only when there are two.
int CompareLists(const std::vector<int>& aListA, const std::vector<int>& aListB);

/// Whether a bond for this group reaches a hero. The ranged groups of bonds hold their whole camp.
bool bondReaches(GroTarget target, Camp camp, Job job);

}  // namespace game
