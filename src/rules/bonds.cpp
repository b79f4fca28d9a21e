/*
 * Counts how many members of a bond are present and decides which heroes its group reaches.
 */
#include "rules/bonds.h"

#include <algorithm>

#include "rules/group_target.h"

namespace game {

int CompareLists(const std::vector<int>& aListA, const std::vector<int>& aListB) {
  std::vector<int> rest = aListA;
  int common = 0;
  for (const int id : aListB) {
    const auto found = std::ranges::find(rest, id);
    if (found == rest.end()) continue;
    // Each match is used up: 3, 3, 5 against 3, 7, 3 gives 2, but 3, 5 against 3, 3 gives 1.
    rest.erase(found);
    ++common;
  }
  return common;
}

bool bondReaches(GroTarget target, Camp camp, Job job) {
  switch (target) {
    case GroTarget::A_yuancheng:
      return camp == Camp::A;
    case GroTarget::B_yuancheng:
      return camp == Camp::B;
    case GroTarget::All_yuancheng:
      return true;
    default:
      return GroTargetFactor(target, camp, job);
  }
}

}  // namespace game
