/*
 * Decides which geniuses a player can take, from the points that the level gives and those taken
 * already. Each genius has a branch, told by its row, and a layer from the table; a higher layer
 * opens through the one below in the same branch. geniusState answers for one row as the tree
 * grows, while canHaveGeniuses checks a finished set without regard to order.
 */
#include "rules/geniuses.h"

#include <algorithm>

namespace game {

namespace {

int countIn(std::vector<int>::const_iterator first, std::vector<int>::const_iterator last, int branch,
            int layer, const GeniusDataClassObject& geniuses) {
  return int(std::count_if(
      first, last, [&](int row) { return geniusBranch(row) == branch && geniuses[row]._layer == layer; }));
}

}  // namespace

int GetAllPoint(int userLevel) {
  // One point for every two levels: level 5 gives 2.
  return userLevel < 2 ? 0 : userLevel / 2;
}

int geniusPoints(const ClearedLevels& cleared) {
  return GetAllPoint(playerLevel(cleared));
}

int geniusBranch(int row) {
  return row < 19 ? 0 : row < 39 ? 1 : 2;
}

int GeniusTree::GetNowGeniusPoint() const {
  // More can be taken than there are points, and the rest then counts as 0.
  return std::max(points - int(taken.size()), 0);
}

GeniusState geniusState(const GeniusTree& tree, int row, const GeniusDataClassObject& geniuses) {
  if (std::ranges::count(tree.taken, row) > 0) return GeniusState::Taken;
  const int branch = geniusBranch(row), layer = geniuses[row]._layer;
  if (tree.taken.empty() && layer == 0) return GeniusState::Available;  // also before the first point
  if (tree.GetNowGeniusPoint() == 0) return GeniusState::Locked;
  const auto all = tree.taken.begin();
  // Above layer 0, one taken genius closes its layer in the branch. In layer 0 only those after
  // the first takenBefore entries do, and the minimum keeps the iterator within the list.
  const auto closing = layer > 0 ? all : all + std::ptrdiff_t(std::min(tree.takenBefore, tree.taken.size()));
  if (countIn(closing, tree.taken.end(), branch, layer, geniuses) > 0) return GeniusState::Locked;
  const bool isOpen = layer == 0 || countIn(all, tree.taken.end(), branch, layer - 1, geniuses) > 0;
  return isOpen ? GeniusState::Available : GeniusState::Locked;
}

bool canHaveGeniuses(const std::vector<int>& rows, int points, const GeniusDataClassObject& geniuses) {
  if (int(rows.size()) > points) return false;
  return std::ranges::all_of(rows, [&](int row) {
    if (row < 0 || row >= geniuses.Count() || std::ranges::count(rows, row) > 1) return false;
    const int branch = geniusBranch(row), layer = geniuses[row]._layer;
    const auto inLayer = [&](int which) {
      return countIn(rows.begin(), rows.end(), branch, which, geniuses);
    };
    // Since each layer needs the one below, a set can't skip any: layer 2 calls for 1, and 1 for
    // 0. Layer 0 alone can hold several of a branch.
    return layer == 0 || (inLayer(layer) == 1 && inLayer(layer - 1) > 0);
  });
}

}  // namespace game
