// How strong an attribute is beside those of all heroes.
#pragma once

#include "ui/shown_attributes.h"

namespace game {

/// From 0 to 1; 0 for an attribute without a measure. Heroes for sale are measured by others of level 1.
float shareOfBest(const ShownAttribute& attribute, bool isForSale);

}  // namespace game
