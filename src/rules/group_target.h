// Whom the effects for groups of units reach.
#pragma once

#include "data/enums.h"

namespace game {

/// Whether an effect for a group applies to a unit of this camp and class.
bool GroTargetFactor(GroTarget target, Camp camp, Job job);

}  // namespace game
