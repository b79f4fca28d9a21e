// Which cell the player means.
#pragma once

#include "game.h"

namespace game {

class MapCube;

/// For a unit of this row. A platform covers most of a ground cell behind it, so whoever can't stand on it
/// gets the cell. Absent where there is only the road.
Ref<MapCube> cellUnderPointer(int tankLine);

}  // namespace game
