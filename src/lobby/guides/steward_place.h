// Where the steward stands while he leads.
#pragma once

#include "game.h"

namespace game {

/// In the world, for the middle of `steward`: near the button that he wants pressed, which stays free, and
/// over as little as can be of what there is to read and to look at.
Vec3 placeOfSteward(const Object& steward, const Object& button);

}  // namespace game
