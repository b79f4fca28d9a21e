// How strong an attribute is beside those of all heroes.
#pragma once

#include "ui/shown_attributes.h"

namespace game {

/// From 0 to 1, on one scale for all levels; 0 for an attribute without a measure.
float shareOfBest(const ShownAttribute& attribute);

}  // namespace game
