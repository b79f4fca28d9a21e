#include "rules/loop_layers.h"

namespace game {

namespace {

constexpr int kLast = 29;      ///< row; row 0 is the first layer only
constexpr int kRewarded = 10;  ///< last rows, whose rewards take turns on all further layers

}  // namespace

LevelDataClass loopLevel(const LevelDataClassObject& table, int layer) {
  if (layer <= kLast) return table[layer];
  LevelDataClass level = table[(layer - 1) % kLast + 1];
  level._ticketNeed = table[kLast]._ticketNeed;
  level.items = table[kLast + 1 - kRewarded + layer % kRewarded].items;
  return level;
}

}  // namespace game
