// What the player has paid for changes that the game service doesn't have yet.
#pragma once

namespace game {

/// Pieces of an item.
int unsavedCost(int item);
/// Fragments of a talent's row.
int unsavedFragments(int talentRow);

}  // namespace game
