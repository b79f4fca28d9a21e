// What the layers of the endless loop are.
#pragma once

#include "data/records/levels.h"

namespace game {

/// The level that a layer plays, with its price, waves and rewards. Rows 1 to 29 of the table come again and
/// again, but neither the price nor the rewards fall back to those of the first ones.
LevelDataClass loopLevel(const LevelDataClassObject& table, int layer);

}  // namespace game
