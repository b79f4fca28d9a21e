#include "rules/bonds.h"

#include <algorithm>

namespace game {

int CompareLists(const std::vector<int>& aListA, const std::vector<int>& aListB) {
  std::vector<int> rest = aListA;
  int common = 0;
  for (const int id : aListB) {
    const auto found = std::ranges::find(rest, id);
    if (found == rest.end()) continue;
    rest.erase(found);
    ++common;
  }
  return common;
}

}  // namespace game
