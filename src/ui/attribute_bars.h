// How strong an attribute is beside those of all heroes.
#pragma once

#include "ui/shown_attributes.h"

namespace game {

/// From 0 to 1, or more than that; 0 for an attribute without a measure. The bars of the tavern are fuller:
/// nobody there has been raised.
float shareOfBest(const ShownAttribute& attribute);

}  // namespace game
