#include "rules/loop_layers.h"

#include <algorithm>

namespace game {

namespace {

constexpr int kLast = 29;  ///< row; row 0 is the first layer only

}  // namespace

LevelDataClass loopLevel(const LevelDataClassObject& table, int layer) {
  LevelDataClass level = table[layer <= kLast ? layer : (layer - 1) % kLast + 1];
  level._ticketNeed = table[std::min(layer, kLast)]._ticketNeed;
  return level;
}

}  // namespace game
