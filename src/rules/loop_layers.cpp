#include "rules/loop_layers.h"

#include "rules/levels.h"

namespace game {

namespace {

constexpr int kLast = 29;  ///< row; row 0 is the first layer only

}  // namespace

LevelDataClass loopLevel(const LevelDataClassObject& table, int layer) {
  if (layer <= kLast) return table[layer];
  LevelDataClass level = table[(layer - 1) % kLast + 1];
  level._ticketNeed = table[kLast]._ticketNeed;
  level.items = table[climbRow(layer)].items;
  return level;
}

}  // namespace game
