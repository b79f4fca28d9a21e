#include "rules/chance.h"

#include <algorithm>

#include "engine/base/numbers.h"

namespace game {

bool addUpChance(int& heap, float chance, int roll) {
  heap = std::max(heap + eng::truncated(chance * 100), 0);
  if (heap + roll <= 99) return false;
  heap = 0;
  return true;
}

bool growChance(eng::OrderedMap<std::string, float>& grown, const std::string& effect, float chance,
                float random) {
  if (chance <= 0) return false;
  float& more = grown[effect];
  const bool success = chance > random - more;
  more = success ? 0 : more + chance;
  return success;
}

}  // namespace game
