// Bonds: units of certain classes or camps that are stronger together.
#pragma once

#include <vector>

namespace game {

/// How many members of a bond are there; one that is needed twice counts twice only when there are two.
int CompareLists(const std::vector<int>& aListA, const std::vector<int>& aListB);

}  // namespace game
