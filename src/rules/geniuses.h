// The genius tree: three branches of layers, with one genius from each layer.
#pragma once

#include <vector>

#include "data/records/talents.h"
#include "rules/levels.h"

namespace game {

/// Points that a player of some level can spend.
int GetAllPoint(int userLevel);
/// The same for a player who has cleared these.
int geniusPoints(const ClearedLevels& cleared);
/// 0 to 2.
int geniusBranch(int row);

/// What the player has taken, and how it was when he came to the lobby: the first layer allows another choice
/// then, as long as there are points.
struct GeniusTree {
  std::vector<int> taken;  ///< rows
  std::size_t takenBefore = 0;
  int points = 0;  ///< of all levels

  int GetNowGeniusPoint() const;
};
enum class GeniusState { Taken, Available, Locked };
GeniusState geniusState(const GeniusTree& tree, int row, const GeniusDataClassObject& geniuses);

/// Whether a player can have these at all: each once, no more than there are points, nothing without the
/// layer before it.
bool canHaveGeniuses(const std::vector<int>& rows, int points, const GeniusDataClassObject& geniuses);

}  // namespace game
